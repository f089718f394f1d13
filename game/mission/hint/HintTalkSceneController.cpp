/*
 * Leads the player from the stage's hint to the party editor. The steps run as a chain of
 * callbacks: the backdrop is shown, the music stops, the curtain opens, the hint card plays with
 * its stamp, a tutorial follows if one is due, and the screen fades to black while the editor is
 * made. HintTalkWindow knows nothing of the editor; it just calls `read` when it is done. A
 * Disaster already being fought skips the hint and goes straight to the editor.
 */
#include "game/mission/hint/HintTalkSceneController.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/missions/StageNames.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/mission/MiniCharaMissionPartyEditView.h"
#include "game/mission/MissionGuides.h"
#include "game/mission/hint/StageHintView.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<HintTalkSceneController, HintTalkWindow> registered;

}  // namespace

void HintTalkSceneController::OnStart() {
  // The curtain opens on the place, not on the dark behind it.
  const auto go_on = [this] {
    AudioManager::Instance()->StopBgm(AudioManager::kUsualFade, {this, &HintTalkSceneController::Initialize});
  };
  ShowPicture(backdrop, PartyMiniCharaDataManager::Stage().GetBGName(), PictureSize::OfTheImage,
              {this, go_on});
}

void HintTalkSceneController::Initialize() {
  SceneManager::Instance()->FadeCurtainOut();
  const MissionSelectInfo::YakusaiInfo& disaster = DataManager::mission_select_info().GetSingleYakusai();
  // Both tests are needed: the type tells whether this mission is against a Disaster at all, so
  // that one under way doesn't take the hint away from another kind of mission.
  if (DataManager::story_to_read().miss_info.mission_type == MissionStartType::yakusai &&
      disaster.is_figthing())
    return OpenMissionPartyEditView();
  hintTalkWindow->Init({this, &HintTalkSceneController::FadeToEditor});
}

void HintTalkSceneController::FadeToEditor() {
  // Asked once and copied into the callback, so that the length of the fade and the way the editor
  // opens agree.
  const bool isTutorial = TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission);
  FadeTo(blackCurtain, 1, isTutorial ? 0.5f : 0.8f).Then({this, [=, this] {
                                                            if (isTutorial)
                                                              return OpenMissionPartyEditView(
                                                                  {this, [this] {
                                                                     // In the tutorial the screen stays black until the
                                                                     // editor reports that it has opened, and clears over
                                                                     // half a second. Without one, the curtain is lifted
                                                                     // at once after the editor is made.
                                                                     FadeTo(blackCurtain, 0, 0.5f);
                                                                   }});
                                                            OpenMissionPartyEditView();
                                                            blackCurtain->SetAlpha(0);
                                                          }});
}

// The party's data is prepared before the editor is made. `opened` is handed on to the editor's
// Init, and the callers that need no notice leave it out.
void HintTalkSceneController::OpenMissionPartyEditView(Callback<> opened) {
  hintTalkWindow->Node().SetActive(false);
  PartyScreenManager::Instance()->InitPartyKakuseiScreenData();
  MiniCharaData().InitPartyEdit();
  Instantiate<MiniCharaMissionPartyEditView>(miniCharaScreenParent)
      ->Init(PlaceNameOf(PartyMiniCharaDataManager::Stage()),
             DataManager::story_to_read().miss_info.mission_stage_id, std::move(opened));
}

// The card fades in over 0.6 seconds. The stamp is switched on at 1.2, with its sound, just as its
// scaling starts, so those two times have to be changed together.
void HintTalkWindow::Init(Callback<> read) {
  hint->Show();
  const Sequence card(this);
  card.Append(FadeTo(Node().Find<CanvasGroup>(), 1, 0.6f))
      .CallAt(1.2f, {this,
                     [this] {
                       stampImage->SetActive(true);
                       AudioManager::Instance()->PlaySe("mission_stamp_se");
                     }})
      .Insert(1.2f, ScaleTo(stampImage, {1, 1}, 0.7f))
      .Wait(0.8f)
      .Then({this, [=, this] {
               // `read` is called exactly one way: here at once, or by the tutorial's last step.
               TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission) ? TutorialAction(read) : read();
             }});
}

void HintTalkWindow::TutorialAction(Callback<> read) {
  constexpr int kLines = 9, kFirstOnFavours = 5;
  std::vector<MiniTutorialController::Info> steps;
  for (int i = 0; i < kLines; ++i)
    steps.push_back(
        {.serifu = LocalizedGroup("HINT_TALK_TUTORIAL_SERIFU_{0}", i), .show_curtain = i >= kFirstOnFavours});
  steps.front().mini_pos = {-260, -100};
  steps[kFirstOnFavours].highlight_images = {hint->favours};
  // A tenth step without a line closes the tutorial by passing on by itself, and carries `read`.
  // It must stay last, or the editor would open before the lines are through.
  steps.push_back({.end_auto_next_pass = true, .click_callback = std::move(read)});
  DataManager::InitTutorialController(kElderMissionGuide, std::move(steps), Node().Parent());
  // The layer is set after InitTutorialController, which sets up the controller that is raised
  // here.
  MiniTutorialController::Instance()->SetLayerName(Layer::Top);
}

}  // namespace velumen
