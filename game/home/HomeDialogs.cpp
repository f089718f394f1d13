/*
 * Fills in the records for home's message boxes and passes them to `ErrorManager`, which puts them
 * up. Each form starts from a ready-made notice and changes what differs, so the record can still
 * be altered before `Show`.
 */
#include "game/home/HomeDialogs.h"

#include "game/core/requests/ErrorManager.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {

ErrorWinInfo HomeNotice(std::string text, WinTitleBackColor title, BackKey back_key) {
  ErrorWinInfo dialog = QuietNotice(Localized("CONFIRM_TITLE"), std::move(text));
  dialog.WinTitleColor = title;
  dialog.closeFuncNo = back_key == BackKey::Closes ? 1 : 0;
  return dialog;
}

ErrorWinInfo HomeGoOn(std::string text, Callback<> ok, BackKey back_key) {
  ErrorWinInfo dialog = OkNotice(std::move(text), std::move(ok));
  dialog.closeFuncNo = back_key == BackKey::Closes ? 1 : 0;
  return dialog;
}

void Show(const ErrorWinInfo& dialog) { ErrorManager::Instance()->InstanceWindow(dialog); }

void AskToMakeRoom(std::string_view text_key, std::string_view go_key, Callback<> go, BackKey back_key) {
  ErrorWinInfo dialog = HomeNotice(Localized(text_key), WinTitleBackColor::pink, back_key);
  dialog.Button1Text = Localized("CANCEL_BUTTON");
  dialog.Button1Color = WinButtonColor::blue;
  dialog.Button2Text = Localized(go_key);
  dialog.Button2Color = WinButtonColor::pink;
  // Only going on gets a callback here; the cancel button is just given its text and colour.
  dialog.func2 = std::move(go);
  Show(dialog);
}

}  // namespace velumen
