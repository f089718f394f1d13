#pragma once

#include <memory>

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/Ids.h"

namespace velumen {

enum class GachaButtonId : int;

// The draws (gacha). Their answers fill `gacha_info` for the show that follows. Making a record that leads to
// the show also tells the home scene to come back to that draw.

class GachaRollApi : public Endpoint, public dont_retry_api, public dont_show_popup_api {
 public:
  /// `item_id` pays for it, unless a `priority_cost_item_id` is named.
  GachaRollApi(GachaButtonId button_id, GachaId gacha_id, ItemID item_id,
               ItemID priority_cost_item_id = ItemID::none);
  void SetResponse(const Json& answer) override;

 private:
  GachaButtonId button_id;
  GachaId gacha_id;
};

/// Draws candidates into `select_gacha_info`. The player has none of them yet.
struct SelectGachaRoll : Endpoint {
  SelectGachaRoll(GachaId id, GachaButtonId buttonId);
  void SetResponse(const Json& answer) override;
};

/// Keeps one of them. A choice that was resumed at the title changes nothing here: the home answer follows.
struct SelectGachaRollReflect : Endpoint {
  explicit SelectGachaRollReflect(CardId id);
  void SetResponse(const Json& answer) override;
};

/// The first draw, which the player may repeat. With `return_result` the server tells the last one again.
class TutorialGachaRollApi : public Endpoint {
 public:
  TutorialGachaRollApi(GachaButtonId button_id, GachaId gacha_id, bool return_result);
  void SetResponse(const Json& answer) override;

 private:
  GachaButtonId button_id;
  GachaId gacha_id;
  /// Of its last answer; the next takes them back. Its copies share them, for `Post` works on one.
  std::shared_ptr<std::vector<int>> gachaRowIds = std::make_shared<std::vector<int>>();
};

/// The player is content with it.
struct TutorialGachaReflect : Endpoint {
  TutorialGachaReflect() : Endpoint("game/tutorialGachaReflect") {}
};

}  // namespace velumen
