#pragma once

#include <span>
#include <utility>

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class Label;
class QxButton;
class Toggle;

/// In a confirmation: the cards and items that will be gone. If a rare card is among them, the OK button
/// waits for a tick.
class UsedUpCards : public Component {
 public:
  /// `ok` has a `ButtonMask` named "mask".
  void Show(std::span<const int> row_ids, std::span<const std::pair<ItemID, int>> items, int selection_limit,
            const Ref<QxButton>& ok);

 private:
  Link<Object> kyara_content{this, "icons"};
  Link<Label> count{this, "usedCount"};
  Link<Toggle> check{this, "rareCheck"};
  TemplateLink item_img_prefab{this, "item"};
};

}  // namespace velumen
