#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/home/frames/MissionGameScreen.h"

namespace velumen {

class CanvasGroup;

class MissionTopController;
class TrainingStageSelectController;
class VisitationStageSelectController;

/// The mission area of home. It shows one of its three parts and notes which in the return record, so that
/// home opens there again after a battle.
class MissionScreenController : public MissionScreenContent {
 public:
  void SetActualScreen(MissionScreenName part) override;
  void InitMissionScreen() override;
  /// The choice of a rival lies in the scene "HintTalk", so there is no window to close.
  void ResetWindows() override {}
  void ResetScreen() override;

  /// Takes no input meanwhile. `fade_action` comes when the new part is switched on, before it fades in.
  void ChangeScreen(MissionScreenName part, Callback<> fade_action = {});
  MissionScreenName ActualScreenName() const { return actualScreen; }

  Link<MissionTopController> missionTop{this, "missionTop"};
  Link<VisitationStageSelectController> visitationStageSelect{this, "visitationStageSelect"};
  Link<TrainingStageSelectController> trainingStageSelect{this, "trainingStageSelect"};

 private:
  Ref<CanvasGroup> PartOf(MissionScreenName part) const;
  void OnBackButton();

  Link<CanvasGroup> parts{this, "parts"};
  Operation back{this, "OnBackButton", &MissionScreenController::OnBackButton};

  MissionScreenName actualScreen = MissionScreenName::MissionTop;
  Tween changing;
};

}  // namespace velumen
