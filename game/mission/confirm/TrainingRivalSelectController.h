#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/minichara/mission/MissionWindows.h"

namespace velumen {

class Image;
class Label;

/// The six rivals of `mission_select_info`. A tap on one leads to the last question, a long press shows the
/// party.
class TrainingRivalSelectController : public MissionRivalWindow {
 public:
  void SetTrainingRivalSelect(int partyId, int attack, MissionStageId stageId, std::vector<ItemID> ids,
                              Callback<> close_callback, Callback<Callback<>> updateRivals) override;

 private:
  void ShowRivals();
  void OnRivalButton(int index);
  void OnLongRivalButton(int index);
  void OnRefreshButton();
  Routine Refresh();
  void OnBackButton();
  void OpenTutorial();
  void ContinueTutorial();

  Link<Object> parentObject{this, "rivals"}, updateRivalButton{this, "refreshButton"}, teamInfo{this, "team"};
  Link<Image> teamRankIconImage{this, "ownRankIcon"}, countryImage{this, "country"};
  Link<Label> teamRankText{this, "ownRankName"}, allAttackText{this, "ownTotal"};
  TemplateLink rivalController{this, "cell"};
  Operation refresh{this, "OnRefreshButton", &TrainingRivalSelectController::OnRefreshButton};
  Operation back{this, "OnBackButton", &TrainingRivalSelectController::OnBackButton};

  std::vector<Ref<Object>> rivalControllerList;
  int savePartyId = 0, totalAttack = 0;
  std::vector<ItemID> useItemId;
  Callback<> on_close;
  Callback<Callback<>> update_rivals;
  /// The guide has come to the choice of the first rival.
  bool tutorialClickFlag = false;
};

}  // namespace velumen
