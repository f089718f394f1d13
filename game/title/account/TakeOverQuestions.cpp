/*
 * Fills the labels of the two questions and runs the player's answer. Ask stores both callbacks
 * and then opens the window; Confirm uses its callback up, while a refusal hands the other one to
 * Close.
 */
#include "game/title/account/TakeOverQuestions.h"

#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<AccountLoginConfirmWindow, ThirdPartyLoginConfirmWindow> registered;

// A count of 3260 gives "3,260" followed by the unit's text.
std::string Stones(int count) { return Format("{0:#,0}", count) + Localized("ITEM_UNIT_NORMAL"); }

}  // namespace

void TakeOverQuestion::Ask(Callback<> confirm, Callback<> cancel) {
  confirmAction = std::move(confirm);
  cancelAction = std::move(cancel);
  Open();
}

void TakeOverQuestion::Confirm() {
  Close();
  // The callback is moved out before it runs, so it may call Ask again and set a new one.
  std::exchange(confirmAction, {})();
}

void AccountLoginConfirmWindow::Init(const std::string& nickName, int rank, int paidMana, int freeMana) {
  nickNameText->SetText(nickName);
  rankText->SetText(std::to_string(rank));
  paidManaText->SetText(Stones(paidMana));
  freeManaText->SetText(Stones(freeMana));
}

void ThirdPartyLoginConfirmWindow::Init(const std::string& address, const std::string& name) {
  email->SetText(address);
  nickName->SetText(name);
}

}  // namespace velumen
