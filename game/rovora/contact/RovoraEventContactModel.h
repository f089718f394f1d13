#pragma once

#include <optional>

#include "game/rovora/beast/BeastContactEndpoints.h"

namespace velumen {

/// Which of the beast's foods the player gives. The device remembers it for the event.
class SelectFoodItemModel {
 public:
  enum class SelectFoodItemState { CanChangeItem, PleaseSelectItem, ShortageItem, None };
  static constexpr std::size_t MaxFoodItemContentCount = 5;

  /// The remembered one, if there is still enough of it.
  void Restore();
  void Select(ItemID food);
  ItemID SelectedFoodItemId() const { return selected; }
  SelectFoodItemState CheckAvailableSelectFoodCondition() const;

  static std::vector<ItemID> Foods();
  /// The player holds enough for one feeding.
  static bool IsUsable(ItemID food);

 private:
  ItemID selected = kNoFood;
};

/// The rules of the contact screen. The beast's state itself lies in `rovora_info()`.
struct RovoraEventContactModel {
  /// Puts the stored answer to a command into the player's records. `fed`: what was sent with it.
  void SetDoCommandApiResponseData(ItemID fed);
  /// What the stored answer has brought, as the screen tells it.
  static std::string RewardText();

  SelectFoodItemModel food;
};

}  // namespace velumen
