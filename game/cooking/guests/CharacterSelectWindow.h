#pragma once

#include "game/data/CharaId.h"
#include "game/data/CookingKinds.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class FaceRow;
class WizardRoster;

/// Whom to cook for; or, once the dish is done, whom to serve it to.
class CharacterSelectWindow : public QxWindow {
 public:
  /// It stays open after `chosen`, until its opener has the wizard on stage and dismisses it.
  void Init(CharaId chara, Callback<CharaId> chosen);
  /// With those who are fond of the dish. It closes by itself; `closing` comes also without a choice.
  void ReInit(CharaId chara, FoodId food, Taste taste, Callback<CharaId> chosen, Callback<> closing);

 private:
  void Fill(CharaId chara, Callback<CharaId> chosen);
  void SetCharaid(CharaId chara);
  void OnOkButton();
  void OpenTutorial();

  Link<WizardRoster> roster{this, "roster"};
  Link<Object> reSelectView{this, "reSelectView"}, okButton{this, "okButton"};
  Link<FaceRow> fans{this, "fans"};
  Operation ok{this, "OnOkButton", &CharacterSelectWindow::OnOkButton};

  Callback<CharaId> executeCallback;
  CharaId saveCharaId{};
  bool isReInit = false;
};

}  // namespace velumen
