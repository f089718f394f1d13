/*
 * Builds the descriptions of message boxes and opens them on the canvas that lies over the scene.
 * The methods that make a dialog differ in texts, colours and button actions, and end in `Open`,
 * some by way of `InstanceWindow`, which also logs. `Open` either hands the description to a
 * window that already shows the same code or makes a new one above the rest. The order counter it
 * uses is shared by these dialogs and starts again at a scene change. Going to the title after a
 * failed request is left to a routine that first waits for the dialogs to close.
 */
#include "game/core/requests/ErrorManager.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/device/Device.h"
#include "engine/templates/Template.h"
#include "game/core/start/Environment.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/windows/ErrorLog.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/dialogs/ErrorWindow.h"

namespace velumen {
namespace {

constexpr float kToastStep = 60;

}  // namespace

void ErrorManager::InstanceWindow(const ErrorWinInfo& info) {
  log::Message("InstanceWindow : " + info.titleText + "\n" + info.wintext);
  Open(info);
}

void ErrorManager::Open(const ErrorWinInfo& info) {
  // A second failure with the same code joins the window on show, so it neither makes a window nor
  // uses up an order number.
  if (const Ref<ErrorWindow> showing = ErrorWindow::Showing(info.errorNum)) return showing->Join(info);
  const Ref<ErrorWindow> window = Instantiate<ErrorWindow>(SceneManager::Instance()->OverSceneCanvas());
  window->Initialize();
  // The counter is not lowered when a window closes: after 4000 and 4001 the next gets 4002, even
  // if 4000 is gone.
  window->SetSortingOrder(errorWinOrderBase + errorWinOrder++);
  window->SetWindow(info);
}

void ErrorManager::FatalError(const std::string& errNum, const std::string& description, bool home) {
  log::Error("Fatal Error" + description + "   " + errNum);
  ErrorWinInfo info = ErrorWinInfo::Standard();
  info.errorNum = errNum;
  info.wintext = description.empty() ? Localized("ERROR_MANAGER_FATAL_ERROR_DESCRIPTION") : description;
  info.Button1Text = home ? "OK" : Localized("ERROR_MANAGER_FATAL_ERROR_BUTTON_1");
  info.Button1Color = home ? WinButtonColor::pink : WinButtonColor::blue;
  info.func1 = Loading(home ? "Home" : "Title");
  Open(info);
}

void ErrorManager::UnaspectedError(Callback<> retry_func, const std::string& errNum,
                                   const std::string& description, const std::string& win_title,
                                   Callback<> cancel_func) {
  log::Warning("UnaspectedError " + errNum + " " + description);
  ErrorWinInfo info = ErrorWinInfo::Standard();
  info.errorNum = errNum;
  info.wintext = description;
  if (!win_title.empty()) info.titleText = win_title;
  info.Button1Text = LocalizeTextDic::CANCEL_BUTTON();
  // The caller's own cleanup runs before the scene change. `cancel_func` is captured by value
  // because the button is pressed long after this call has returned.
  info.func1 = {this, [this, cancel_func] {
                  cancel_func();
                  GoToTitle();
                }};
  info.Button2Text = Localized("ERROR_MANAGER_UNASPECTED_ERROR_BUTTON_2");
  info.func2 = std::move(retry_func);
  // A tap beside the window counts as button 1, so it cancels and leads to the title too.
  info.closeFuncNo = 1;
  Open(info);
}

void ErrorManager::OpenDownloadWin() {
  // No window opens yet: the size is known only when the list has been loaded, and `OfferDownload`
  // then gets it.
  ResourceManager::Instance()->LoadFileList({this, &ErrorManager::OfferDownload});
}

void ErrorManager::OfferDownload(float megabytes) {
  SceneManager::Instance()->ShowConnecting(false);  // a change of language shows it while the list is fetched
  ErrorWinInfo info = ErrorWinInfo::Standard();
  // A tutorial value equal to `flag_download` still gets the title for the first download.
  info.titleText = TutorialUtil::TutorialValue() > TutorialUtil::flag_download
                       ? LocalizeTextDic::CONFIRM_TITLE()
                       : Localized("ERROR_MANAGER_DOWNLOAD_WIN_FIRST_TITLE");
  info.WinTitleColor = WinTitleBackColor::blue;
  // After a kill near a download's end hardly anything is left, but its scene has still to finish it.
  info.wintext = Localized("ERROR_MANAGER_DOWNLOAD_WIN_TEXT", ToText(std::max(megabytes, 0.01f), "0.00"));
  info.Button1Text = Localized("ERROR_MANAGER_DOWNLOAD_WIN_BUTTON_1");
  info.func1 = Loading("Title");
  info.Button2Text = "OK";
  info.func2 = Loading("Download");
  info.closeFuncNo = 1;
  InstanceWindow(info);
}

void ErrorManager::DataUpdateWin() {
  InstanceWindow({.func1 = Loading("Home"),
                  .Button1Text = "OK",
                  .Button1Color = WinButtonColor::pink,
                  .wintext = Localized("ERROR_MANAGER_DATA_UPDATE_WIN_TEXT"),
                  .titleText = LocalizeTextDic::CONFIRM_TITLE(),
                  .closeFuncNo = 1});
}

Callback<> ErrorManager::Loading(const char* scene) {
  // Only the pointer is captured, so `scene` must outlive the window. String literals do.
  return {this, [scene] { SceneManager::Instance()->LoadScene(scene); }};
}

void ErrorManager::OpenInquiryInBrowser(const std::string& url, Object&) {
  Service<Device>().OpenInBrowser(url);
}

void ErrorManager::GoToTitle() { SceneManager::Instance()->LoadScene("Title"); }

Callback<> ErrorManager::OrBackToTitle() {
  // The scene is noted when the callback is made, not when the request fails, so call this while
  // the scene that needs the answer is current.
  return {this, [this, scene = Engine::Get().scenes.Current()] { Start(LeaveAfterDialogs(scene)); }};
}

Routine ErrorManager::LeaveAfterDialogs(Ref<Object> scene) {
  co_await NextFrame();
  if (ErrorWindow::All().empty()) co_return;  // maintenance and the like have windows that lead to the title
  co_await Until([] { return ErrorWindow::All().empty(); });
  // If a button has led elsewhere meanwhile, the noted scene is gone or a change is under way, and
  // a second change would override the player's way out.
  if (scene && SceneManager::Instance()->state == SceneManager::Fasing::Ready) GoToTitle();
}

void ErrorManager::CloseAllErrorWin() {
  for (const Ref<ErrorWindow>& window : ErrorWindow::All()) {
    if (window) window->StrictClose();
  }
}

void ErrorManager::DisplayLog(const std::string& description, float displayTime) {
  if (!Util::IsDebug() || description.empty()) return;
  // Toasts that have ended leave empty references, which must go before `Rise` is called on the
  // rest.
  std::erase(logList, nullptr);
  for (const Ref<ErrorLog>& older : logList) older->Rise(kToastStep);
  logList.push_back(Instantiate<ErrorLog>(SceneManager::Instance()->OverSceneCanvas()));
  logList.back()->SetWindow(description, displayTime);
}

}  // namespace velumen
