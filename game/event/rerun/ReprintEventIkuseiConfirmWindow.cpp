/*
 * Takes the player back into the training run or ends it. Going on loads the training scene if the
 * run's data passes a check. Giving up asks once more, tells the server, and deletes the local
 * save last.
 */
#include "game/event/rerun/ReprintEventIkuseiConfirmWindow.h"

#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/training/RunFiles.h"
#include "game/home/HomeEntry.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

const Registered<ReprintEventIkuseiConfirmWindow> registered;

// Takes its two outcomes as callbacks so that StopRun can await it through Called. The back key
// counts as the first button, which cancels.
void AskToStop(Callback<> stop, Callback<> cancelled) {
  ErrorManager::Instance()->InstanceWindow(
      {.func1 = std::move(cancelled),
       .func2 = std::move(stop),
       .Button1Text = LocalizeTextDic::CANCEL_BUTTON(),
       .Button2Text = Localized("HOME_GAME_EVENT_IKUSEI_STOP_BUTTON"),
       .Button2Color = WinButtonColor::orange,
       .wintext = Localized("HOME_GAME_EVENT_IKUSEI_STOP_CONFIRM_MESSAGE"),
       .titleText = Localized("HOME_GAME_EVENT_IKUSEI_STOP_CONFIRM_TITLE"),
       .closeFuncNo = 1});
}

}  // namespace

void ReprintEventIkuseiConfirmWindow::OnIkuseiButton() {
  Dismiss();
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  // Without usable run data the scene is not loaded and the player gets a fatal error instead.
  if (home->entry->CheckIkuseiData()) return home->LoadOtherScene("Ikusei");
  ErrorManager::Instance()->FatalError("7426");
}

Task ReprintEventIkuseiConfirmWindow::StopRun() {
  Close();
  // The request goes out only after a yes, and the save file is deleted only if the request
  // succeeds; otherwise the run could still be open on the server with its file gone.
  if (co_await Called(AskToStop) && co_await Posted(TrainingStopApi())) {
    Ikusei::IkuseiUtil::DeleteSaveFile();
    ShowNotice(Localized("HOME_GAME_EVENT_IKUSEI_STOPPED_MESSAGE"));
  }
  // Reached on a cancel too. The object has to last until here, as the routine belongs to it.
  Node().Destroy();
}

}  // namespace velumen
