#pragma once

#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/cooking/rules/Ingredients.h"

namespace velumen {

class CanvasGroup;
class Image;
class QxTabButton;
class StuffController;

/// The ingredients (stuffs) under their tastes, and the five slots that a tap puts them into.
class IngredientBox : public Component {
 public:
  /// What the tutorial is at. `TasteChange`: nothing can be put in. `StuffSelect`: nothing else can be done.
  enum class TutorialStatus { None, ShowRecipe, TasteChange, StuffSelect };
  TutorialStatus tutorialStatus = TutorialStatus::None;
  /// The details that a long tap has opened are closing.
  Event<> OnDetailClosed;
  Event<> OnSlotsChanged;

  const IngredientSlots& Slots() const { return slots; }
  void OnTabButton(Taste taste);
  /// Other wizards' birthday ingredients leave the slots.
  void SetGuest(CharaId chara);
  void SetFoodstuffList(const std::vector<ItemID>& ids);
  void ShowNoStuff();

  /// The ingredients fly to that point of their circle, and are gone.
  void ThrowIn(Vec2 target);

  Ref<Object> TabOf(Taste taste) const;
  /// None while the box is empty.
  Ref<Object> FirstCell() const;

 private:
  void SetFoodstuff(ItemID id);
  void OnSetStuff(int slot);
  void OnResetButton();
  void OpenStuffDetail(ItemID id);
  void RefreshStuffList();

  Links<QxTabButton> tasteTab{this, "tasteTab"};
  Links<Image> plates{this, "slot"}, setStuff{this, "setStuff"};
  Link<Object> shelf{this, "shelf"};
  Link<CanvasGroup> notStuffText{this, "notStuffText"};
  TemplateLink stuffController{this, "stuffCell"};
  Operation tab_button{this, "OnTabButton", &IngredientBox::OnTabButton};
  Operation set_stuff{this, "OnSetStuff", &IngredientBox::OnSetStuff};
  Operation reset{this, "OnResetButton", &IngredientBox::OnResetButton};

  IngredientSlots slots;
  IngredientSlots::Items shown{};
  std::vector<Ref<StuffController>> stuffs;
  Taste saveTabId = Taste::All;
  CharaId guest{};
};

}  // namespace velumen
