#pragma once

#include "engine/objects/Callback.h"
#include "game/core/endpoints/BodyParts.h"
#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/player/cards/ChangedRows.h"

namespace velumen {

struct MyCardParties;
enum class HomeCardStatus : int;

// Partner cards and training parties. Cards are named by their row ids.

/// Buys more room for partner cards, `count` times.
struct TrainingCardSlotAddApi : Endpoint, dont_retry_api {
  explicit TrainingCardSlotAddApi(int count) : Endpoint("game/trainingCardSlotAdd", {{"count", count}}) {}
  void SetResponse(const Json& answer) override;
};

/// Tells the server what the player has changed on the device. That counts as unsent until the answer is
/// here.
class TrainingPartyUpdateApi : public Endpoint, public dont_check_api {
 public:
  /// Locks, hearts, the card at home and the card to lend.
  TrainingPartyUpdateApi();
  /// Those, the parties with these numbers, and the card that leads a run if `scenario_changed`.
  TrainingPartyUpdateApi(const MyCardParties& party, int user_scenario_id,
                         const std::vector<int>& change_party, bool scenario_changed);
  /// Only what stands at home, as far as it differs from these.
  TrainingPartyUpdateApi(int before_home_card_id, SpecialIllustId before_special_illust_id,
                         HomeCardStatus before_home_card_status);

  void SetResponse(const Json& answer) override;

 private:
  ChangedRows::Mark written_at;
  bool tells_all = false;
};

/// `sold` gets the rows that are gone.
class TrainingCardSellApi : public Endpoint, public dont_retry_api {
 public:
  explicit TrainingCardSellApi(const std::vector<int>& sell_ids, Callback<const std::vector<int>&> sold = {})
      : Endpoint("game/trainingCardSell", {{"cards", sell_ids}}), sold(std::move(sold)) {}
  void SetResponse(const Json& answer) override;

 private:
  Callback<const std::vector<int>&> sold;
};

/// A card grows by other cards and by items. `grown` gets the rows that were used up, and whether it was a
/// great success.
class TrainingCardPowerUpApi : public Endpoint, public dont_retry_api, public dont_show_popup_api {
 public:
  TrainingCardPowerUpApi(int target_row_id, const std::vector<int>& sell_ids, const Counts<ItemID>& items,
                         Callback<const std::vector<int>&, bool> grown = {});
  void SetResponse(const Json& answer) override;

 private:
  Callback<const std::vector<int>&, bool> grown;
};

}  // namespace velumen
