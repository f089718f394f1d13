/*
 * Shows what going on costs and how the stones stand before and after it, then hands the answer to
 * one of two callbacks. It spends nothing itself: whoever gave the callback has to act on true.
 */
#include "game/rovora/windows/HpRecoveryConfirmWindow.h"

#include "engine/text/Label.h"
#include "game/core/words/SharedIds.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/resources/language/Localized.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<HpRecoveryConfirmWindow> registered;

}  // namespace

void HpRecoveryConfirmWindow::init(Callback<bool> callBack, Callback<> cancelCallBack) {
  confirmed = std::move(callBack);
  cancelled = std::move(cancelCallBack);
  const int cost = DataManager::rovora_global_table().GetContinueManaIshiCount();
  // Both balances come from one reading, so the three lines below agree with each other.
  const Stones held = Stones::Held(), left = held.After(cost);
  descriptionText->SetText(Localized("TOWER_CONTINUE_QUESTION", cost));
  stone->Show({RewardType::item, ToInt(Util::mana_ishi_paid), cost});
  total->Show(Localized("TOWER_CONTINUE_STONES"), held.Total(), left.Total());
  paid->Show(Localized("TOWER_CONTINUE_PAID"), held.paid, left.paid);
  free->Show(Localized("TOWER_CONTINUE_FREE"), held.free, left.free);
}

void HpRecoveryConfirmWindow::OnOkButton() {
  // A second tap while the window closes would otherwise confirm, and perhaps pay, twice.
  if (IsDismissed()) return;
  Dismiss();
  confirmed(true);
}

void HpRecoveryConfirmWindow::OnTransactionButton() { OpenLegalNotice(); }

}  // namespace velumen
