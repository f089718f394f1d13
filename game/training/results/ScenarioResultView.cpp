/*
 * Leads through the end of a run in two halves that share one canvas group. Show starts the
 * earnings and keeps their tween, which a tap on the screen can bring to its end. OK then fades
 * the group out and swaps its content while it can't be seen. The caller's OK callback has to
 * start AnimateKakusei, which ends by asking for the details and fading the group back in. The
 * button pressed there goes to the finish callback.
 */
#include "game/training/results/ScenarioResultView.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/SharedWindows.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/results/RunEarnings.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/notices/PopupManager.h"

namespace velumen::Ikusei {
namespace {

const Registered<ScenarioResultView> registered;

}  // namespace

void ScenarioResultView::Initialize(Handlers given) { handlers = std::move(given); }

void ScenarioResultView::Show(std::shared_ptr<Texture> miniCharaTexture, MissionCharaId id,
                              const PartResultInfo::FinalInfo& info,
                              const std::vector<DropItemType>& dropItemTypeList, Callback<> ok_pressed,
                              Callback<> cleared, Callback<FinishButtonType> finished) {
  onOK = std::move(ok_pressed);
  onClear = std::move(cleared);
  onFinish = std::move(finished);
  missionCharaId = id;
  miniCharaRowId = info.mini_chara_row_id;
  miniCharaRawImage->SetTexture(std::move(miniCharaTexture));
  const MissionCharacterTable::Info& mini = DataManager::mission_character_table().GetInfo(id);
  // The pictures lie in the order R, SR, SSR, so a rarity other than the upper two falls back to
  // the first.
  litWindow->SetSprite(litWindows[mini.rarity == Rarity::ssr ? 2 : mini.rarity == Rarity::sr ? 1 : 0]);
  // Farewell stays switched off as long as the PreMission tutorial is still needed.
  IkuseiUtil::SetEnabledGrayscaleButton(*kakuseiCharaWindowOwakareButton,
                                        !TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission));

  Node().SetActive(true);
  // Touches are let in once the view has fully appeared, 0.2 s later.
  FadeTo(canvasGroup, 1, 0.2f).Then({this, [this] { canvasGroup->SetInteractable(true); }});
  // The tween is kept for OnTouchScreen. Its last step takes the touch screen away, which frees
  // the OK button beneath, whether the count ran out or was cut short.
  infoSeq = earnings->Show(info, dropItemTypeList, mini.chara_id).Then({this, [this] {
                                                                          touchScreen->SetActive(false);
                                                                          handlers.onFinishedInfoAnimation();
                                                                        }});
}

void ScenarioResultView::OnTouchScreen() { infoSeq.Complete(); }

void ScenarioResultView::OnClickOK() {
  okButton->Find<QxButton>()->SetEnabled(false);  // a tutorial may have lifted it out of the group
  onOK();
  handlers.onClickOKButton();
  // Stops further touches at once, as the group stays visible for another third of a second.
  infoCanvasGroup->SetInteractable(false);
  // The panel and the window change places at the end of the fade, when the group is invisible.
  // The heading is used by both halves, so it gets a new text here.
  FadeTo(infoCanvasGroup, 0, 1 / 3.0f).Then({this, [this] {
                                               onClear();
                                               infoPanel->SetActive(false);
                                               kakuseiCharaWindow->SetActive(true);
                                               heading->FindBelow<Label>()->SetKey(
                                                   "IKUSEI_VIEW_PART_RESULT_VIEW_KAKUSEI_TITLE");
                                             }});
}

// What moves up to the mini character's first step is in the template, on the same clock.
Routine ScenarioResultView::AnimateKakusei() {
  using namespace IkuseiSoundManager;
  // Starts the template's own animation, so the waits below count from this moment. Changing one
  // of them shifts each later sound and move against the picture.
  awakening->SetActive(true);
  co_await Seconds(1.5);
  PlaySE(SENameSdAwakening1);
  co_await Seconds(5 / 6.0);
  PlaySE(SENameSdAwakening2);
  co_await Seconds(4 / 3.0);
  PlaySE(SENameSdAwakening3);
  co_await Seconds(1 / 3.0);
  PlaySE(SENameSdAwakening4);
  co_await Seconds(34 / 30.0);
  // Begins about 5.13 s in and is not waited for. It lasts 1.3 s, so the stage is still moving
  // when the details are asked for at about 5.83 s.
  MoveLocalToY(stage, 236, 1.3f).With(Ease::OutCubic);
  co_await Seconds(11 / 30.0);
  ScaleTo(stage, {1, 1}, 2 / 3.0f);
  co_await Seconds(1 / 3.0);
  ShowDetails();
}

void ScenarioResultView::ShowDetails() {
  PopupManager::Instance()->PushPopup();
  // The details are built elsewhere, below detailParent, and report back through Best3Callback
  // when their own list of three opens or closes.
  DataManager::shared_windows().ShowMiniShousai.Fire(
      {.kind = SharedWindows::MiniRequest::Kind::TrainingResult,
       .row_id = miniCharaRowId,
       .parent = detailParent,
       .show_best_three = {this, &ScenarioResultView::Best3Callback}});
  // Brings back the group that OnClickOK has faded out, now with the window in place of the
  // earnings. Touches, the handler and the voice wait until it is fully visible.
  FadeTo(infoCanvasGroup, 1, 0.2f).Then({this, [this] {
                                           infoCanvasGroup->SetInteractable(true);
                                           handlers.onShownKakuseiCharaWindow();
                                           IkuseiSoundManager::PlayVoice(
                                               IkuseiSoundManager::GetKakuseiSerif(missionCharaId));
                                         }});
}

void ScenarioResultView::OnClickMiniChara() {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameSdTap);
  handlers.onMiniCharaMotion(missionCharaId);
}

void ScenarioResultView::Best3Callback() {
  // Works as a switch, so calls have to come in pairs. The flag starts as true: the first call
  // hides the buttons, the heading and the picture, and the second brings them back.
  isActiveOKButton = !isActiveOKButton;
  for (const Ref<Object>& part : std::initializer_list<Ref<Object>>{
           kakuseiCharaWindowOKButton, &kakuseiCharaWindowOwakareButton->Node(), &miniCharaRawImage->Node(),
           heading, miniCharaMotionButton}) {
    part->SetActive(isActiveOKButton);
  }
}

void ScenarioResultView::SetActiveTutorialWhiteImage(int idx, bool isActive) {
  // An index outside the list is ignored. std::ssize is signed, so it compares with an int without
  // turning a negative one into a huge number.
  if (idx >= 0 && idx < std::ssize(tutorialWhiteImage)) tutorialWhiteImage[idx]->SetActive(isActive);
}

}  // namespace velumen::Ikusei
