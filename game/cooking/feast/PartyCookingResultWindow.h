#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "game/data/CharaId.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;
class WizardRoster;

/// Who eats the party's dish: one wizard for each serving, and five at most.
class PartyCookingCharacterSelectWindow : public QxWindow {
 public:
  using Guests = std::vector<CharaId>;

  void Init(Guests chosen, Callback<Guests> confirmed);

 private:
  void OnCharaIcon(CharaId chara);
  void MarkChosen();
  void OnOkButton();

  Link<WizardRoster> roster{this, "roster"};
  Operation ok{this, "OnOkButton", &PartyCookingCharacterSelectWindow::OnOkButton};

  Guests saveCharaIdList;
  Callback<Guests> on_confirmed;
};

/// The party's dish. The only way on is to serve (behave) it.
class PartyCookingResultWindow : public QxWindow {
 public:
  /// `served` comes when it has closed.
  void Init(Callback<> served);

 private:
  void UpdateUi(std::vector<CharaId> guests);
  void OnCharaSelectButton();
  void OnBehaveButton();
  Routine Serve();

  Link<Image> foodstuffImage{this, "dish"}, iconBgImage{this, "tasteFrame"};
  Links<Image> charaIconImage{this, "guest"};
  Link<Label> nameText{this, "recipeName"}, infoText{this, "descriptionText"},
      foodCountText{this, "foodCountText"};
  Link<Label> charaSelectButtonText{this, "charaSelectButton/label"};
  Link<Object> behaveButtonMask{this, "behaveButtonMask"}, charaSelectText{this, "charaSelectText"};
  Operation chara_select{this, "OnCharaSelectButton", &PartyCookingResultWindow::OnCharaSelectButton};
  Operation behave{this, "OnBehaveButton", &PartyCookingResultWindow::OnBehaveButton};

  std::vector<CharaId> saveCharaIdList;
  bool was_refused = false;
};

}  // namespace velumen
