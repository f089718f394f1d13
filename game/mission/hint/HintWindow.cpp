/*
 * Fills the stage's notice, opens it in a QxWindow and hands CheckTutorial to that window as its
 * callback. CheckTutorial may then queue a three-step guide. The caller's callback waits in
 * on_close until the close button takes it out and runs it.
 */
#include "game/mission/hint/HintWindow.h"

#include "game/core/tutorial/TutorialUtil.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/mission/hint/StageHintView.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/QxWindow.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<HintWindow> registered;

}  // namespace

void HintWindow::Init(Callback<> tutorialAction) {
  on_close = std::move(tutorialAction);
  hint->Show();
  Node().Find<QxWindow>()->Open({this, &HintWindow::CheckTutorial});
}

void HintWindow::CheckTutorial() {
  const Ref<MiniTutorialController> tutorial = MiniTutorialController::Instance();
  // Without a controller, or when the PreMission guide is not needed, the notice stays as it is
  // and no steps are queued.
  if (!tutorial || !TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission)) return;
  const auto line = [](int index) { return LocalizedGroup("HINT_TALK_CHECK_TUTORIAL_SERIFU_{0}", index); };
  tutorial->AddInfo({{.serifu = line(0),
                      .mini_pos = {-255, 10},
                      .serifu_pos_ref = PosRef::up,
                      .highlight_images = {hint->favours},
                      .return_all_images = true},
                     {.serifu = line(1)},
                     {.arrow_pos = PlaceBeside(Node(), closeButton, {0, -104}),
                      .highlight_images = {closeButton},
                      .return_all_images = true,
                      .restrict_tap_highlight = true}});
  tutorial->SkipToNextPass();
}

void HintWindow::OnCloseButton() {
  // The member is emptied before the call, so a second press cannot run the caller's callback
  // again. It runs before the window is dismissed.
  std::exchange(on_close, {})();
  Node().Find<QxWindow>()->Dismiss();
}

}  // namespace velumen
