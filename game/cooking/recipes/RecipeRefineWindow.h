#pragma once

#include "game/data/filters/RecipeShibori.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class QxTabButton;
class WizardRoster;

/// The recipe list's filter: by those who are fond of a dish, and by taste, cookware and day. It edits a
/// copy.
class RecipeRefineWindow : public QxWindow {
 public:
  /// `saved` comes if the player confirms.
  void Init(Callback<> saved);

 private:
  enum Tab { kCharacters, kRecipe };

  void Draw();
  void OnTabButton(Tab tab);
  void SetTaste(int value);
  void SetCookware(int value);
  void SetDay(int value);
  void OnResetButton();
  void OnOkButton();

  Link<WizardRoster> roster{this, "page0"};
  Links<Object> pages{this, "page"};
  Links<QxTabButton> selectTab{this, "selectTab"};
  /// The first of each is "all".
  Links<QxTabButton> tasteButtons{this, "taste"}, cooktoolButtons{this, "cooktool"},
      cooktypeButtons{this, "day"};
  Operation tab_button{this, "OnTabButton", &RecipeRefineWindow::OnTabButton};
  Operation set_taste{this, "SetTaste", &RecipeRefineWindow::SetTaste};
  Operation set_cookware{this, "SetCookware", &RecipeRefineWindow::SetCookware};
  Operation set_day{this, "SetDay", &RecipeRefineWindow::SetDay};
  Operation reset{this, "OnResetButton", &RecipeRefineWindow::OnResetButton};
  Operation ok{this, "OnOkButton", &RecipeRefineWindow::OnOkButton};

  RecipeShibori draft;
  Tab saveTabId = kCharacters;
  Callback<> onOK;
};

}  // namespace velumen
