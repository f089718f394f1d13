/*
 * Prepares a stored battle, replays it and leads out of it. A routine loads the files, fills the
 * views over several frames and then begins, either with the replay at once or with a guide whose
 * last step starts it. After that the replay buttons drive the scene: a skip sends all four views
 * to their outcome, and the closing tap leads to the result screen or straight to the next place.
 * HasResultScreen decides this both in the set-up and at the tap, so the two must agree.
 */
#include "game/battle/scene/MissionSceneController.h"

#include "engine/templates/Registered.h"
#include "engine/time/Called.h"
#include "engine/values/Random.h"
#include "game/battle/camp/MissionBaseCampView.h"
#include "game/battle/field/MissionBattlefieldView.h"
#include "game/battle/field/MissionCharactersView.h"
#include "game/battle/field/MissionGaugeView.h"
#include "game/battle/model/MissionData.h"
#include "game/battle/rig/BattleFiles.h"
#include "game/battle/rig/MissionUtil.h"
#include "game/battle/rig/ReplayButtons.h"
#include "game/battle/rig/Timeline.h"
#include "game/battle/scene/MissionResultScreen.h"
#include "game/core/start/Environment.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/loading/LoadingCurtain.h"
#include "game/ui/notices/PopupManager.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<MissionSceneController> registered;

// Own members bring a figure and both kinds of attack, and skill files only if their skill fires.
// On the rival's side the list asks for the leader's figure and the members' attacks in motion.
BattleFiles FilesOf(const MissionData& battle) {
  BattleFiles files;
  files.AddFigure(battle.GetLeaderInfo(CampType::Own));
  for (const MissionCharacterInfo& member : battle.GetMembers(CampType::Own)) {
    files.AddFigure(member);
    if (member.isActivateSkill) files.AddSkill(member);
    files.AddOwnAttack(member, MissionUtil::ResourceType::TeamAttackCharge);
    files.AddOwnAttack(member, MissionUtil::ResourceType::TeamAttackMove);
  }
  files.AddFigure(battle.GetLeaderInfo(CampType::Rival));
  for (const MissionCharacterInfo& member : battle.GetMembers(CampType::Rival)) {
    files.AddOwnAttack(member, MissionUtil::ResourceType::TeamAttackMove);
  }
  if (battle.IsDisaster()) files.AddDisaster(battle.disaster);
  return files;
}

/// A Disaster that still stands gives nothing.
bool HasResultScreen(const MissionData& battle) { return battle.IsTraining() || battle.IsWin; }

}  // namespace

void MissionSceneController::OnStart() {
  MissionData& battle = Battle();
  battle.NeedMissionTutorial = TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission);
  battle.Initialize();
  if (battle.IsDisaster()) buttons->MoveDown();
  buttons->OnSkip.Add(this, &MissionSceneController::SkipToResult);
  buttons->OnTouch.Add(this, &MissionSceneController::OnClickTouchScreen);
  // The listeners are in place before the set-up starts, as the replay that it leads to relies on
  // them.
  Start(MissionSetUp());
}

Routine MissionSceneController::MissionSetUp() {
  MissionData& battle = Battle();
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  // Drawn once and kept, because the same number names the picture to load and later tells the
  // battlefield what to show.
  const int background = Service<Random>().Range(1, MissionBattlefieldView::kBackgrounds + 1);
  std::vector<std::string> pictures{MissionBattlefieldView::BackgroundName(background),
                                    MissionBaseCampView::StagePictureName()};
  std::erase(pictures, "");
  // A download that the player gives up leads to the title.
  if (!co_await Called([&](Callback<> loaded) { resources->LoadSpritesbyList(pictures, loaded); })) co_return;
  if (!co_await Called([&](Callback<> loaded) { FilesOf(battle).Load(loaded); })) co_return;
  if (battle.IsDisaster()) {
    // The cut-in data is set after the first load, and only then are the files of its magic asked
    // for. That is why a Disaster takes a second load.
    battle.SetDisasterCutInData();
    if (!co_await Called([&](Callback<> loaded) { BattleFiles::MagicOf(battle.disaster).Load(loaded); }))
      co_return;
  }

  // The characters come first, since the camp and the battlefield are handed them. The battlefield
  // also gets the gauge view before that one is initialized, so it may keep the link but must not
  // count on its contents yet. The waits spread the work over frames.
  characters->Initialize();
  co_await NextFrame();
  baseCampView->Initialize(characters);
  co_await NextFrame();
  battlefieldView->Initialize(background, characters, gaugeView);
  gaugeView->Initialize();
  if (HasResultScreen(battle)) {
    // Stays empty for a Disaster that still stands. As a child of this node the screen is also
    // within reach of the FetchPictures below.
    resultView = Instantiate<MissionResultScreen>(MissionResultScreen::kTemplate, &Node());
    resultView->Initialize({this, &MissionSceneController::FinishMissionScene});
  }
  MissionUtil::FetchPictures(Node());
  co_await NextFrame();
  co_await Seconds(1);
  Begin();
}

void MissionSceneController::Begin() {
  SceneManager::Instance()->FadeCurtainOut();
  AudioManager::Instance()->PlayBgm(Battle().IsTraining() ? CommonBGM::kunren : CommonBGM::yakusai);
  // With the guide the curtain is already open while IsReplaying still says false.
  Battle().NeedMissionTutorial ? OpenMissionTutorial() : PlayAnimation();
}

// Three steps speak a line each, and a fourth without a line calls PlayAnimation, so the replay
// begins after three taps.
void MissionSceneController::OpenMissionTutorial() {
  const auto line = [](int index) { return LocalizedGroup("MISSION_SCENE_TUTORIAL_SERIFU_{0}", index); };
  DataManager::InitTutorialController(
      MissionCharaId{44},
      {{.serifu = line(0), .mini_pos = {-172, -249}, .serifu_pos_ref = PosRef::down},
       {.serifu = line(1), .serifu_pos_ref = PosRef::down},
       {.serifu = line(2), .serifu_pos_ref = PosRef::down},
       {.end_auto_next_pass = true, .click_callback = {this, &MissionSceneController::PlayAnimation}}},
      &Node());
}

// Two cues of its own close the replay, both fitted to the battle by AfterClosing: 940 frames, or
// 31.33 s, for hiding the buttons and 1025 frames, or 34.17 s, for the tap. A skip drops both, and
// the buttons then plan the wait for the tap themselves.
void MissionSceneController::PlayAnimation() {
  const MissionData& battle = Battle();
  replaying = true;
  // A battle with the guide offers neither speed nor skip.
  buttons->Show(!battle.NeedMissionTutorial, battle.CanSkip() && !battle.NeedMissionTutorial);
  characters->PlayAnimation();
  baseCampView->PlayAnimation();
  battlefieldView->PlayAnimation();
  gaugeView->PlayAnimation();
  const Ref<Object> frame_times = SceneManager::Instance()->fps_visual;
  frameCounter->SetActive(Util::IsDebug() && frame_times && frame_times->IsActive());
  // Before the outcome begins: a skip would play it a second time.
  PlayCues(this,
           {{battle.AfterClosing(940_f), battle.CanSkip(), [this] { buttons->HideSpeedAndSkipButton(); }},
            {battle.AfterClosing(1025_f), [this] { buttons->AwaitTouch(); }}});
}

// Runs inside OnSkip, when the old cues are gone already. What the views plan here has 2.7 s
// before the tap is awaited.
void MissionSceneController::SkipToResult() {
  characters->SkipToResult();
  battlefieldView->SkipToResult();
  gaugeView->SkipToResult();
  baseCampView->SkipToResult();
}

void MissionSceneController::OnClickTouchScreen() {
  // Read once and captured, so that the notices and the last cue follow the same decision.
  const bool has_result = HasResultScreen(Battle());
  const Ref<LoadingCurtain> curtain = SceneManager::Instance()->GetCurtain();
  replaying = false;
  curtain->Show();
  PlayCues(
      this,
      {{0.1f,
        [this] {
          characters->Node().SetActive(false);
          baseCampView->HideBaseCampResult();
        }},
       // Without a result screen the notices wait for the next scene: their windows would end with this one.
       {0.1f, has_result, [] { PopupManager::Instance()->PushPopup(); }},
       {0.3f, [=, this] { has_result ? ShowResult() : FinishMissionScene(); }}});
}

// Needs resultView, so it may be called only where HasResultScreen was true during the set-up.
void MissionSceneController::ShowResult() {
  SceneManager::Instance()->FadeCurtainOut();
  AudioManager::Instance()->PlayBgm(CommonBGM::result);
  resultView->Animate();
}

// Reached from the result screen's last button or directly from the tap. In the second case the
// curtain is still down, because only ShowResult fades it out.
void MissionSceneController::FinishMissionScene() {
  DataManager::story_to_read().miss_info.GetNextPlaceCallback()();
}

}  // namespace velumen
