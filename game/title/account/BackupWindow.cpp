/*
 * Sets the password for a transfer: the text is checked here, sent to the server and, once that
 * has taken it, shown with the transfer id. TRANSFER_SETTING remembers only that there is a
 * password, and from it Init chooses between the words for setting and for resetting. Init runs
 * again after each success, to renew those words and empty the field.
 */
#include "game/title/account/BackupWindow.h"

#include "engine/text/InputField.h"
#include "engine/values/Strings.h"
#include "game/core/endpoints/TransferEndpoints.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/words/Texts.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/text/WordChecker.h"

namespace velumen {
namespace {

const Registered<BackupWindow, BackupCompleteWindow> registered;

// Both ends are allowed: 8 and 16 pass, 7 and 17 are refused.
constexpr int kShortest = 8, kLongest = 16;

/// Gives true if the text is refused; a dialog says why.
bool CheckWord(const std::string& text, int low, int limit) {
  // Counts UTF-16 units, so a character outside the basic plane counts as two, and four of them
  // already reach the 8. Length is judged before the characters, so a text that fails both is told
  // only of its length.
  const int length = Utf16Length(text);
  const char* reason = length < low || length > limit
                           ? "HOME_GAME_MENU_BACKUP_PASSWORD_LENGTH_INVALID_MESSAGE"
                       : Util::CheckString({&text, 1}) ? "HOME_GAME_MENU_BACKUP_PASSWORD_CHAR_INVALID_MESSAGE"
                                                       : nullptr;
  if (reason) ShowOkNotice(Localized(reason));
  return reason;
}

}  // namespace

void BackupCompleteWindow::Show(const std::string& transfer_id, const std::string& password,
                                Callback<> opened) {
  backupIdText->SetText(transfer_id);
  passwordText->SetText(password);
  Open(std::move(opened));
}

void BackupCompleteWindow::OnOkButton() {
  // Emptied from the callback of Close, so that the password does not vanish while the player
  // still sees the window, nor stay in the label afterwards.
  Close({this, [this] { passwordText->SetText(""); }});
}

void BackupWindow::Init() {
  const bool has_password = Util::LoadInt(PPKeys::TRANSFER_SETTING) == 1;
  backupIdText->SetText(DataManager::main_info().transfer_id);
  passwordInputField->SetText("");
  passwordText->SetKey(has_password ? "HOME_GAME_MENU_BACKUP_RESET_PASSWORD"
                                    : "HOME_GAME_MENU_BACKUP_SET_PASSWORD");
  backupDesc->SetKey(has_password ? "HOME_GAME_MENU_BACKUP_RESET_PASSWORD_DESC"
                                  : "HOME_GAME_MENU_BACKUP_SET_PASSWORD_DESC");
}

void BackupWindow::OkButton() {
  const std::string password = passwordInputField->Text();
  // Both checks give true for a text that is refused, and then nothing is sent.
  if (WordChecker::CheckAlertWords(password, WordChecker::TextType::Password)) return;
  if (CheckWord(password, kShortest, kLongest)) return;
  // The password is copied into the callback, because the local one is gone when the answer comes.
  Post(TransferSetApi(password), {this, [this, password] { EndTransferSetting(password); }});
}

void BackupWindow::EndTransferSetting(const std::string& password) {
  // Saved before the window is shown: Init runs when that has opened, reads the 1 and changes to
  // the words for a reset behind it.
  Util::SaveInt(PPKeys::TRANSFER_SETTING, 1);
  Util::Save();
  backupCompleteWindow->Show(DataManager::main_info().transfer_id, password, {this, [this] { Init(); }});
}

}  // namespace velumen
