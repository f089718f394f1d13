/*
 * Takes a player through a take-over on either of two paths. Both ask the server first, show the
 * account that was found in confirmWin, and move it only after a yes. Both end in
 * TransferAPICallback, which refreshes the title before it tells of the success. OnClose, kept
 * since Open, is called when the player leaves or the work is done.
 */
#include "game/title/account/TransferManager.h"

#include "engine/text/InputField.h"
#include "game/core/endpoints/TransferEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Identity.h"
#include "game/resources/language/Localized.h"
#include "game/title/TitleSceneController.h"
#include "game/title/account/FormerAccount.h"
#include "game/title/account/TakeOverQuestions.h"
#include "game/title/account/signin/SignIn.h"
#include "game/title/account/signin/SignInButtons.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<TransferManager> registered;

}  // namespace

void TransferManager::Build() { providers->Offer({this, &TransferManager::Login}); }

void TransferManager::Open(Callback<> closed) {
  OnClose = std::move(closed);
  win->Open();
}

void TransferManager::OnClickInputCancelButton() { win->Close(OnClose); }

void TransferManager::ShowAttention(const char* text_key) {
  // The input window makes room for the notice and opens again after it; its fields are not
  // cleared here.
  win->Close();
  ShowOkNotice(Localized(text_key), {this, [this] { win->Open(); }});
}

// ---- By id and password ----

void TransferManager::OnClickInputOKButton() {
  if (idInput->Text().empty()) return ShowAttention("TITLE_TRANSFER_ID_ATTENTION");
  if (passwordInput->Text().empty()) return ShowAttention("TITLE_TRANSFER_PASSWORD_ATTENTION");
  RequestTransferCheck(idInput->Text(), passwordInput->Text());
}

void TransferManager::RequestTransferCheck(const std::string& id, const std::string& password) {
  // Copies the id and the password, because the answer comes after this method has returned and
  // its references may be gone.
  const auto ask = [this, id, password](const TransferCheckApi& api) {
    const TransferCheckApi::Response& found = api.resBody;
    // The request can succeed and still find no account, which shows as an empty uid.
    if (found.uid.empty()) return ShowAttention("TITLE_TRANSFER_NOT_FOUND_ATTENTION");
    confirmWin->Init(found.nickName, found.rank, found.paidMana, found.freeMana);
    confirmWin->Ask({this, [this, id, password] { RequestTransfer(id, password); }});
  };
  Post(TransferCheckApi(id, password), {this, ask});
}

void TransferManager::RequestTransfer(const std::string& id, const std::string& password) {
  // The cleanup runs before the news, and only the news is bound to this window.
  const auto moved = [tell = Callback<>(this, &TransferManager::TransferAPICallback)] {
    ForgetFormerAccount();
    tell();
  };
  // Not the window's own callback: the account moves even if that is gone by then.
  Post(TransferExecApi(id, password, Util::DIDGenerate()), {ApiManager::Instance(), moved});
}

// ---- By an outside sign-in ----

void TransferManager::Login(Platform platform) {
  SignIn::Begin(platform, {this, &TransferManager::SignInSuccess},
                {this, &TransferManager::OnClickInputCancelButton});
}

void TransferManager::SignInSuccess(const SignIn& sign_in) {
  if (!sign_in.HasAccount()) {
    sign_in.SignOut();
    return ShowAttention("THIRD_PARTY_LOGIN_NO_DATA_DESC");
  }
  const ThirdPartyCheckAPI::Response& found = sign_in.checkResult;
  // Holds a copy of sign_in, since the player confirms later, when the reference may no longer be
  // good.
  const auto log_in = [this, sign_in] {
    sign_in.ExecGameLogin({this, &TransferManager::TransferAPICallback}, OnClose);
  };
  // Here the input window closes before the question, so a refusal has to go to OnClose. On the
  // password path it stays open under the question, and a refusal needs no callback.
  win->Close();
  confirmWin->Init(found.nickName, found.rank, found.paidMana, found.freeMana);
  confirmWin->Ask({this, log_in}, OnClose);
}

// ---- Either way ----

void TransferManager::TransferAPICallback() {
  TitleSceneController::Instance()->Refresh({this, [this] {
                                               win->Close();
                                               // OnClose goes to the notice, not to the window, so
                                               // the caller hears of the end after the notice.
                                               ShowOkNotice(Localized("TITLE_TRANSFER_DONE_TEXT"), OnClose);
                                             }});
}

}  // namespace velumen
