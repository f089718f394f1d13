/*
 * Switches the mission area between its top, the rival stages and the Disaster list. The return
 * record says which part to open: SetActualScreen checks it and copies it to actualScreen, and
 * InitMissionScreen then opens that part. ChangeScreen fades from one part to the next, runs the
 * given action between the two fades, and at the end brings record and actualScreen up to date.
 * OnBackButton uses the same path to return to the top.
 */
#include "game/mission/top/MissionScreenController.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/home/HomeSceneController.h"
#include "game/mission/stages/TrainingStageSelectController.h"
#include "game/mission/stages/VisitationStageSelectController.h"
#include "game/mission/top/MissionTopController.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<MissionScreenController> registered;

constexpr float kPartFade = 0.3f;

}  // namespace

Ref<CanvasGroup> MissionScreenController::PartOf(MissionScreenName part) const {
  if (part == MissionScreenName::TrainingStageSelect) return trainingStageSelect->Node().Find<CanvasGroup>();
  if (part == MissionScreenName::VisitationStageSelect)
    return visitationStageSelect->Node().Find<CanvasGroup>();
  // Whatever is neither of the two stage parts counts as the top, so a group is looked up for any
  // value.
  return missionTop->Node().Find<CanvasGroup>();
}

void MissionScreenController::SetActualScreen(MissionScreenName part) {
  using enum MissionScreenName;
  HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  // Tab and stage are handed back unchanged, so that noting the part does not lose where in it to
  // reopen.
  record.SetMissionScreenName(part, record.mission_actual_tab, record.save_mission_id);
  if (part == VisitationStageSelect) {
    // The guide to the first battle begins at the top.
    if (!DataManager::mission_select_info().HaveYakusaiEventCurrentTime() ||
        TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission))
      record.ResetMissionScreen();
  } else if (part != MissionTop && part != TrainingStageSelect) {
    record.ResetInfo();
    record.ResetMissionScreen();
  }
  // Read back from the record instead of taken from part, because a reset above may have changed
  // it. Asked for the Disaster list while no Disaster is current, it ends up with what the reset
  // put there.
  actualScreen = record.mission_screen_name;
}

void MissionScreenController::InitMissionScreen() {
  using enum MissionScreenName;
  for (const MissionScreenName part : {MissionTop, VisitationStageSelect, TrainingStageSelect}) {
    // The part to open starts at full alpha but switched off. ChangeScreen then finds the same
    // part as old and new, and skips the fade out.
    PartOf(part)->SetAlpha(part == actualScreen ? 1 : 0);
    PartOf(part)->Node().SetActive(false);
  }
  if (actualScreen == TrainingStageSelect) {
    // The chance stage has to come from the server first, and until then the three parts stay
    // switched off. The pages are built before the change begins.
    GetRivalChanceStage({this, [this](MissionStageId chance) {
                           trainingStageSelect->InitTrainingStageSelect(chance);
                           ChangeScreen(TrainingStageSelect);
                         }});
  } else if (actualScreen == VisitationStageSelect) {
    ChangeScreen(actualScreen,
                 {visitationStageSelect, &VisitationStageSelectController::InitVisitationStageSelect});
  } else {
    ChangeScreen(actualScreen, {missionTop, &MissionTopController::InitMissionTop});
    // Old and new part are the same here, so ChangeScreen has already run InitMissionTop when the
    // tutorial opens.
    if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission)) missionTop->OpenTutorial(Node().Parent());
  }
}

void MissionScreenController::ChangeScreen(MissionScreenName part, Callback<> fade_action) {
  // actualScreen still names the old part until the fades are over, which is why both groups are
  // looked up now and captured.
  const Ref<CanvasGroup> shown = PartOf(actualScreen), next = PartOf(part);
  const Callback<> switch_over(this, [=] {
    if (shown != next) shown->Node().SetActive(false);
    next->Node().SetActive(true);
    fade_action();
  });
  // A change still under way is dropped, so that its last step cannot report the earlier part as
  // shown. The new change gives input back at its own end.
  changing.Kill();
  parts->SetInteractable(false);
  const Sequence steps(this);
  if (shown == next) {
    switch_over();
  } else {
    // The switch waits until the old part has faded out. Between two parts this takes 0.3 + 0.3 =
    // 0.6 seconds, and 0.3 when the part stays the same.
    steps.Append(FadeTo(shown, 0, kPartFade)).Call(switch_over);
  }
  changing = steps.Append(FadeTo(next, 1, kPartFade)).Then({this, [=, this] {
                                                              parts->SetInteractable(true);
                                                              SetActualScreen(part);
                                                              // This is shown, also where the record now
                                                              // leads back to the top.
                                                              actualScreen = part;
                                                            }});
}

void MissionScreenController::OnBackButton() {
  if (actualScreen == MissionScreenName::MissionTop)
    return HomeSceneController::Instance()->ChangeScreen("Home");
  const bool leaves_stages = actualScreen == MissionScreenName::TrainingStageSelect;
  // The chance marks go at once, while the pages are destroyed in the callback below, after the
  // fade out. Destroying them here would empty the screen while it is still in view.
  if (leaves_stages) trainingStageSelect->ResetChanceStage();
  ChangeScreen(MissionScreenName::MissionTop, {this, [=, this] {
                                                 leaves_stages
                                                     ? trainingStageSelect->ResetTrainingStage()
                                                     : visitationStageSelect->ResetVisitationStageSelect();
                                                 missionTop->InitMissionTop();
                                                 // The Disaster list started music of its own when it
                                                 // opened, so leaving it has to start the other piece
                                                 // again. The rival stages do not change the music.
                                                 if (!leaves_stages)
                                                   AudioManager::Instance()->PlayBgm(CommonBGM::kunren);
                                               }});
}

void MissionScreenController::ResetScreen() {
  // Killed before the resets, since the last step of a running change would write its part into
  // the record after they had cleared it.
  changing.Kill();
  missionTop->StopAnimations();
  visitationStageSelect->ResetVisitationStageSelect();
  trainingStageSelect->ResetTrainingStage();
  // Read after both resets, so that actualScreen agrees with the record they leave behind.
  actualScreen = DataManager::homeScreenDisplayInfo().mission_screen_name;
}

}  // namespace velumen
