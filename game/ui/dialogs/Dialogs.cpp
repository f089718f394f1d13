/*
 * Builds the usual message boxes as ErrorWinInfo records. WithFirstButton makes the base with
 * text, title and one button; the other functions recolour it or add a second button, and return
 * it or pass it to ErrorManager to open.
 */
#include "game/ui/dialogs/Dialogs.h"

#include "game/core/requests/ErrorManager.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

ErrorWinInfo WithFirstButton(std::string text, std::string title, const char* button_key,
                             Callback<> pressed) {
  // The fields must be named in the order in which ErrorWinInfo declares them. With closeFuncNo 1
  // the back key presses the first button, so `pressed` runs then too.
  return {.func1 = std::move(pressed),
          .Button1Text = Localized(button_key),
          .wintext = std::move(text),
          .titleText = title.empty() ? Localized("CONFIRM_TITLE") : std::move(title),
          .closeFuncNo = 1};
}

}  // namespace

void ShowNotice(std::string text, Callback<> closed, std::string title) {
  ErrorManager::Instance()->InstanceWindow(
      WithFirstButton(std::move(text), std::move(title), "CLOSE_BUTTON", std::move(closed)));
}

void ShowOkNotice(std::string text, Callback<> closed) {
  ErrorManager::Instance()->InstanceWindow(OkNotice(std::move(text), std::move(closed)));
}

ErrorWinInfo OkNotice(std::string text, Callback<> closed) {
  ErrorWinInfo info = WithFirstButton(std::move(text), {}, "CLOSE_BUTTON", std::move(closed));
  // Replaces the text just looked up; this one is the same in every language.
  info.Button1Text = "OK";
  info.Button1Color = WinButtonColor::pink;
  return info;
}

ErrorWinInfo QuietNotice(std::string title, std::string text, Callback<> closed) {
  ErrorWinInfo info = WithFirstButton(std::move(text), std::move(title), "CLOSE_BUTTON", std::move(closed));
  info.WinTitleColor = WinTitleBackColor::blue;
  info.Button1Color = WinButtonColor::white;
  return info;
}

void AskOkCancel(std::string text, Callback<> ok, Callback<> cancelled, std::string title) {
  // Cancel is made the first button, so the back key runs `cancelled` and never `ok`.
  ErrorWinInfo info =
      WithFirstButton(std::move(text), std::move(title), "CANCEL_BUTTON", std::move(cancelled));
  info.Button2Text = "OK";
  info.Button2Color = WinButtonColor::pink;
  info.func2 = std::move(ok);
  ErrorManager::Instance()->InstanceWindow(info);
}

}  // namespace velumen
