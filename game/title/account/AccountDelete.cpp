/*
 * Leads from the typed phrase to the last question and from there to the request that deletes the
 * account. Closing the tool destroys it, so the wiping of the device is a free function that needs
 * nothing from it.
 */
#include "game/title/account/AccountDelete.h"

#include "engine/text/InputField.h"
#include "game/core/endpoints/AccountEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/UserData.h"
#include "game/resources/language/Localized.h"
#include "game/title/TitleSceneController.h"
#include "game/title/account/signin/ThirdPartyLoginManager.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

const Registered<AccountDelete> registered;

void TellOfDeletion() {
  ErrorWinInfo info = QuietNotice({}, Localized("TITLE_ACCOUNT_DELETE_TEXT"));
  info.Button1TextColor = WinButtonTextColor::black;
  ErrorManager::Instance()->InstanceWindow(info);
}

// The local data and the outside sign-in go first, so that the title's Refresh finds a device
// without an account. The notice follows the refresh, or comes at once if there is no title.
void WipeDevice() {
  Util::DeleteLocalUserData();
  ThirdPartyLoginManager::Logout();
  const Ref<TitleSceneController> title = TitleSceneController::Instance();
  title ? title->Refresh({title, TellOfDeletion}) : TellOfDeletion();
}

}  // namespace

void AccountDelete::Open(Callback<> closed) {
  closeAction = std::move(closed);
  agreeWindow->Open();
}

bool AccountDelete::IsInputtedAccountDelete() const {
  // Compared exactly: a single space after the phrase is enough to keep the button grey.
  return agreeInputField->Text() == Localized("TITLE_ACCOUNT_DELETE_INPUT_TEXT");
}

void AccountDelete::InputFieldOnValueChanged() { agreeGrayout->SetActive(!IsInputtedAccountDelete()); }

void AccountDelete::DeleteWindow() {
  if (!IsInputtedAccountDelete()) return;
  // Closed without closeAction, because the tool is still in use by the next window.
  agreeWindow->Close();
  deleteWindow->Open();
}

void AccountDelete::DeleteAction() {
  Close();
  // The tool is gone before the answer comes.
  Post(AccountDeleteAPI(), {ApiManager::Instance(), WipeDevice});
}

// Serves both windows: the one that is up is closed, and closeAction goes with it.
void AccountDelete::Close() { (deleteWindow->IsActive() ? deleteWindow : agreeWindow)->Close(closeAction); }

}  // namespace velumen
