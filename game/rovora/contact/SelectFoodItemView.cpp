/*
 * Draws the food tray from the model and passes taps on. The tray asks the model for the foods and
 * the state of the choice, gives one food to each cell and shows the hint that fits the state. A
 * tap travels from a cell's OnTapped to the tray's OnSetSelectedFoodItemId. Nothing is marked as
 * chosen here on a tap; that takes another Show.
 */
#include "game/rovora/contact/SelectFoodItemView.h"

#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/RewardDisplay.h"
#include "game/data/player/MyItem.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen {
namespace {

const Registered<SelectFoodItemContent> food_cell;
const Registered<SelectFoodItemView> food_tray;

}  // namespace

void SelectFoodItemContent::Show(ItemID food, bool is_chosen) {
  // The picture is set only when the cell gets another food, while the count and marks below are
  // renewed on every call.
  if (std::exchange(FoodItemId, food) != food)
    ShowPicture(_foodIconImage, DataManager::GetItemSpriteFileName(food));
  const bool usable = SelectFoodItemModel::IsUsable(food);
  _countText->SetText(Format("×{0:#,0}", DataManager::my_item().GetitemCount(food)));
  _selectButton->SetActive(usable);
  _notAvailableImage->SetActive(!usable);
  _selectingObject->SetActive(is_chosen);
}

void SelectFoodItemView::Build() {
  for (const auto& cell : _foodItemContents)
    cell->OnTapped.Add(this, [this](ItemID food) { OnSetSelectedFoodItemId.Fire(food); });
}

void SelectFoodItemView::Show(const SelectFoodItemModel& model) {
  using enum SelectFoodItemModel::SelectFoodItemState;
  const std::vector<ItemID> foods = SelectFoodItemModel::Foods();
  const auto state = model.CheckAvailableSelectFoodCondition();
  for (std::size_t i = 0; i < _foodItemContents.size(); ++i) {
    // With four cells and three foods, the cell at index 3 is hidden. Foods beyond the number of
    // cells are not shown.
    _foodItemContents[i]->Node().SetActive(i < foods.size());
    if (i < foods.size())
      _foodItemContents[i]->Show(foods[i], state != ShortageItem && foods[i] == model.SelectedFoodItemId());
  }
  _canChangeItemTextObj->SetActive(state == CanChangeItem);
  _chooseItemTextObj->SetActive(state == PleaseSelectItem);
  _shortageItemTextObj->SetActive(state == ShortageItem);
  _selectableFrameObj->SetActive(state == CanChangeItem || state == PleaseSelectItem);
}

}  // namespace velumen
