#pragma once

#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;

class MpGauge;
class TeamCard;
class Toggle;

/// The last question before a battle against a rival, on the stage of `story_to_read`.
class TrainingStartConfirmWindow : public QxWindow {
 public:
  /// It stands at once. `cancelcallback` comes as soon as it begins to close.
  void InitTrainingStartConfrirm(int party, int userTotalAttack, int rival_num, std::vector<ItemID> items,
                                 Callback<> cancelcallback);

 private:
  void OnOKButton();
  void GoToMission();
  void OnCancel();
  void OnLongRivalTap();
  void AddPreMissionTutorial();

  Link<TeamCard> user{this, "own"}, rival{this, "rival"};
  Link<MpGauge> gauge{this, "mp"};
  Link<Image> countryImage{this, "banner"};
  Link<Label> useMPText{this, "cost"};
  Link<Object> okButton{this, "fightButton"};
  Link<Toggle> superKakuseiModeToggle{this, "allSkills"};
  Operation ok{this, "OnOKButton", &TrainingStartConfirmWindow::OnOKButton};
  Operation cancel{this, "OnCancel", &TrainingStartConfirmWindow::OnCancel};

  int selected_party_id = 0, rivalNum = 0, useMp = 0;
  std::vector<ItemID> items_ids;
  Callback<> on_cancel;
};

}  // namespace velumen
