/*
 * Posts paid purchases to the server one after another, and confirms each with the store once the
 * server has accepted it. Purchases enter through OnProcessPurchase, and both it and OnRefresh
 * start the same coroutine, unless a transaction is already under way. That transaction's id
 * serves as the lock and also names the entry to remove. The count of rejections lies in the
 * preferences, so it outlasts a restart although the queue does not.
 */
#include "game/shop/purchase/PurchaserProcess.h"

#include <algorithm>
#include <optional>

#include "engine/values/Json.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/Analytics.h"
#include "game/core/start/Environment.h"
#include "game/data/tables/shops/ManaShopTables.h"
#include "game/resources/language/Localized.h"
#include "game/shop/purchase/ManaShopEndpoints.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

/// A receipt that the server has called bad so often is given up at the next time.
constexpr int kMostRejections = 5;
/// The transaction to which the count of rejections belongs.
constexpr char kRejectedKey[] = "PurchaseError200009Transaction";

int Rejections() { return Util::LoadInt(PPKeys::PURCHASER_ERROR_200009_COUNT); }

// Both keys go together, so that no count is left without the transaction it belongs to.
void ForgetRejections() {
  Util::Delete(PPKeys::PURCHASER_ERROR_200009_COUNT);
  Util::Delete(kRejectedKey);
}

// The same transaction keeps its count, while a different one starts over. This must run before
// the count is read for the post.
void CountRejectionsFor(const StorePurchase& purchase) {
  if (Util::LoadString(kRejectedKey) == purchase.transaction_id) return;
  ForgetRejections();
  Util::SaveString(kRejectedKey, purchase.transaction_id);
}

}  // namespace

void PurchaserProcess::Build() {
  // The error's side can thus discard the purchase whose receipt is being answered, while the
  // coroutine is still waiting.
  ErrorManager::Instance()->OnDropPendingPurchase.Add(this, &PurchaserProcess::Dequeue);
}

// The store may report a purchase again, so a transaction already queued is not added twice. If a
// post is under way, its loop finds the new entry by itself.
void PurchaserProcess::OnProcessPurchase(const StorePurchase& purchase) {
  if (std::ranges::count(productQueue, purchase.transaction_id, &StorePurchase::transaction_id) == 0)
    productQueue.push_back(purchase);
  if (!requesting) posting = Start(ProcessProductQueue(false));
}

void PurchaserProcess::OnRefresh(const std::string& receipt) {
  refreshReceipt = receipt;
  if (requesting) return;
  if (productQueue.empty()) {
    return ErrorManager::Instance()->InstanceWindow(QuietNotice(
        Localized("PURCHASER_PROCESS_NOT_FOUND_TITLE"), Localized("PURCHASER_PROCESS_NOT_FOUND_TEXT")));
  }
  posting = Start(ProcessProductQueue(true));
}

// The coroutine is stopped before its queue is emptied. It can then no longer reset the lock
// itself, and a lock left set would keep every later purchase from being posted.
void PurchaserProcess::Forget() {
  posting.Stop();
  productQueue.clear();
  requesting.reset();
}

// Removal goes by id and not by position, so a second call for the same purchase does no harm.
// With nothing under way no id matches.
void PurchaserProcess::Dequeue() {
  std::erase_if(productQueue,
                [&](const StorePurchase& purchase) { return purchase.transaction_id == requesting; });
}

std::string PurchaserProcess::ReceiptOf(const StorePurchase& purchase, bool isRefresh) const {
  std::optional<Json> receipt = Json::TryParse(purchase.receipt);
  // The original receipt is sent unchanged unless this is a refresh with fresh proof and the
  // receipt is a JSON object. Then the payload alone is replaced.
  if (!isRefresh || refreshReceipt.empty() || !receipt || !receipt->IsObject()) return purchase.receipt;
  receipt->Set("Payload", refreshReceipt);
  return receipt->Dump();
}

Task PurchaserProcess::ProcessProductQueue(bool isRefresh) {
  bool bonusFlag = false;
  while (!productQueue.empty()) {
    // A copy, because Dequeue may erase the entry during the wait.
    const StorePurchase head = productQueue.front();
    const std::optional<int> id = TryParseInt(head.product_id);
    const std::string receipt = ReceiptOf(head, isRefresh);
    CountRejectionsFor(head);
    const int rejections = Rejections();

    requesting = head.transaction_id;
    const auto reply = co_await Posted(Util::IsQooApp() ? ReceiptApi(QooPurchaseAPI(receipt))
                                                        : ReceiptApi(ManaBuyApi(id.value_or(0), receipt)));
    // The error's dialog counts: so the count has risen only if this very answer was a rejection.
    if (reply || (Rejections() > rejections && rejections >= kMostRejections)) {
      // A rejection that raises the count from 4 to 5 keeps the purchase, and one that raises it
      // from 5 to 6 gives it up.
      confirm(head);
      Dequeue();
      ForgetRejections();
    }
    // Reset after Dequeue, which finds its entry by this value.
    requesting.reset();
    // One failure ends the whole run without calling finished. What is left stays queued until the
    // next purchase or refresh.
    if (!reply) co_return;

    bonusFlag = reply->bonusFlag;
    if (id) {
      Util::SendAppsflyerPurchaseEvent(
          head.product_id, DataManager::mana_shop_table().GetSingleInfo(*id).price, head.currency);
    }
  }
  finished(isRefresh, bonusFlag);
}

}  // namespace velumen
