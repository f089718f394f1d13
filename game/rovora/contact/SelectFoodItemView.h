/*
 * Declares the tray of foods and its cells, both drawn from outside through Show. They report taps
 * by events and hold no choice of their own, so the owner must update the model and call Show
 * again.
 */
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "game/rovora/contact/RovoraEventContactModel.h"

namespace velumen {

class Image;
class Label;

/// One food on the tray.
class SelectFoodItemContent : public Component {
 public:
  void Show(ItemID food, bool is_chosen);
  Event<ItemID> OnTapped;

 private:
  // Sends the food of the latest Show, so a cell that is reused for another food reports the new
  // one.
  void Tapped() { OnTapped.Fire(FoodItemId); }

  Link<Image> _foodIconImage{this, "icon"};
  Link<Label> _countText{this, "count"};
  Link<Object> _selectButton{this, "foodButton"}, _selectingObject{this, "chosen"},
      _notAvailableImage{this, "tooFew"};
  Operation tapped{this, "Tapped", &SelectFoodItemContent::Tapped};
  // Starts as kNoFood, so the first real food counts as a change and its picture gets set.
  ItemID FoodItemId = kNoFood;
};

/// The tray with the beast's foods.
class SelectFoodItemView : public Component {
 public:
  void Build() override;
  void Show(const SelectFoodItemModel& model);
  Event<ItemID> OnSetSelectedFoodItemId;

 private:
  Links<SelectFoodItemContent> _foodItemContents{this, "food"};
  Link<Object> _canChangeItemTextObj{this, "canChange"}, _chooseItemTextObj{this, "choose"},
      _shortageItemTextObj{this, "shortage"};
  Link<Object> _selectableFrameObj{this, "selectable"};
};

}  // namespace velumen
