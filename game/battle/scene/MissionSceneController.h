#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class MissionBaseCampView;
class MissionBattlefieldView;
class MissionCharactersView;
class MissionGaugeView;
class MissionResultScreen;
class ReplayButtons;

/// The scene "Mission": it replays the battle whose answer is stored, and hands over to the result screen.
/// It only starts the views; each of them plans its own part of the replay. docs/battle.md has the order.
class MissionSceneController : public SingletonComponent<MissionSceneController> {
 public:
  void OnStart() override;

  /// From the replay's start until the tap that ends it.
  bool IsReplaying() const { return replaying; }

 private:
  Routine MissionSetUp();
  void Begin();
  void OpenMissionTutorial();
  void PlayAnimation();
  void SkipToResult();
  void OnClickTouchScreen();
  void ShowResult();
  void FinishMissionScene();

  Link<MissionCharactersView> characters{this, "characters"};
  Link<MissionBaseCampView> baseCampView{this, "baseCampView"};
  Link<MissionBattlefieldView> battlefieldView{this, "battlefieldView"};
  Link<MissionGaugeView> gaugeView{this, "gaugeView"};
  Link<ReplayButtons> buttons{this, "buttons"};
  Link<Object> frameCounter{this, "frameCounter"};
  Ref<MissionResultScreen> resultView;
  bool replaying = false;
};

}  // namespace velumen
