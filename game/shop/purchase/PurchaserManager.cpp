/*
 * Opens the platform's store for the signed-in account, sends orders to it and tells the player
 * how they ended. A home answer leads to InitPurcharser, which builds the store and hands it the
 * callbacks by which it reports back. An order runs from BuyMana through Purchase to the store,
 * and returns as paid, failed or deferred. Paid receipts go to the PurchaserProcess, which posts
 * them to the server and calls back twice: to confirm a purchase with the store, and to announce
 * that the queue is empty. The order flag and the two stored callbacks belong to one order at a
 * time, so they are emptied before the callbacks run.
 */
#include "game/shop/purchase/PurchaserManager.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/objects/Component.h"
#include "engine/time/Tween.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/Analytics.h"
#include "game/core/start/Environment.h"
#include "game/core/start/Identity.h"
#include "game/core/start/ServerListEnv.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerEvents.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/shop/common/ShopWords.h"
#include "game/shop/purchase/ManaShopEndpoints.h"
#include "game/shop/purchase/PurchaserProcess.h"
#include "game/shop/purchase/SaleWindow.h"
#include "game/shop/store/PaperStore.h"
#include "game/shop/store/QooStore.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

constexpr int kMostRetries = 5;
constexpr float kRetryPause = 2;
constexpr double kPatience = 30;

// Because each home answer asks again, a store that has used up its retries still gets another
// chance.
const PlayerEvents::Listener at_home([](PlayerEvents& events) {
  events.OnHomeAnswer.Add(&events, [] { PurchaserManager::Instance()->InitPurcharser(); });
});

// In such a build no store is opened at all, and BuyMana posts to the server with an empty
// receipt.
bool BuysWithoutStore() { return Util::IsDebug() && !Util::IsQooApp(); }

// A store supplied by the StoreModule goes first, and the PaperStore stands in for a sample world.
// Null is a valid result: InitPurcharser then stops, and a later purchase is answered with
// NoStore.
Ref<Store> AddStore(Object& to) {
  if (const auto& add_store = Service<StoreModule>().add_store) return add_store(to);
  if (Service<ServerListEnv>().is_sample_world) return to.Add<PaperStore>();
  return nullptr;
}

// The first field is the row id of the mana shop table as text, the same key that BuyMana later
// passes to Purchase. The names under which the stores know the product stand beside it.
std::vector<StoreProduct> Catalogue() {
  const ManaShopTable& table = DataManager::mana_shop_table();
  std::vector<StoreProduct> products;
  if (Util::IsQooApp()) {
    for (const QooShopTable::Info& row : Table<QooShopTable>().GetInfos()) {
      // A Qoo row that points to no mana shop row is left out, as BuyMana would have no product to
      // look up for it.
      if (table.HasSingleInfo(row.manaShopId))
        products.push_back({std::to_string(row.manaShopId), {{QooStore::Name, row.inapp}}});
    }
    return products;
  }
  for (const ManaShopTable::Info& row : table.GetInfoByCSV())
    products.push_back(
        {std::to_string(row.id), {{"AppleAppStore", row.apple_id}, {"GooglePlay", row.google_id}}});
  return products;
}

void ShowLoading(bool on) { SceneManager::Instance()->ShowConnecting(on); }

}  // namespace

void PurchaserManager::Build() {
  process = Node().Add<PurchaserProcess>();
  // The store is looked up when the confirmation comes, not now, since it may have been dropped or
  // replaced while a receipt was with the server.
  process->confirm = {this, [this](const StorePurchase& purchase) {
                        if (store) store->ConfirmPendingPurchase(purchase);
                      }};
  process->finished = {this, &PurchaserManager::FinishAllPayment};
  ErrorManager::Instance()->OnRestorePurchases.Add(this, &PurchaserManager::Refresh);
}

// ---- Opening the store ----

void PurchaserManager::InitPurcharser() {
  if (BuysWithoutStore()) return;
  // The exchange stores the new account and yields the old one. On a change both the queue and the
  // store go, so that purchases queued for one player are not posted for the next.
  if (std::exchange(account, Util::Uid()) != Util::Uid()) {
    process->Forget();
    DropStore();
  }
  if (IsInitialized()) return QooStoreRestore();
  // While an opening is under way, further calls do nothing. Opened at second 100, the store is
  // left alone by a call at 120, but a call at 131 drops it and begins anew.
  if (store && Engine::Get().time.real < patient_until) return;

  DropStore();
  store = AddStore(Node());
  if (!store) return;
  // Set before Initialize, so that a failure reported from within that call can still clear it.
  patient_until = Engine::Get().time.real + kPatience;
  store->Initialize(Catalogue(), {.initialized = {this, &PurchaserManager::OnInitialized},
                                  .initialize_failed = {this, &PurchaserManager::OnInitializeFailed},
                                  .paid = {this, &PurchaserManager::OnPaid},
                                  .failed = {this, &PurchaserManager::OnPurchaseFailed},
                                  .deferred = {this, &PurchaserManager::OnDeferred}});
}

// The order flag falls with the store. Left set, it would make BuyMana return early at each later
// attempt.
void PurchaserManager::DropStore() {
  if (store) store->Destroy();
  is_ordering = false;
  is_initialized = false;
}

void PurchaserManager::OnInitialized() {
  is_initialized = true;
  QooStoreRestore();
}

void PurchaserManager::OnInitializeFailed(const std::string& reason) {
  log::Warning("the store did not open: " + reason);
  // Without this the retry, two seconds later, would still fall within the patience of the failed
  // opening and return.
  patient_until = 0;
  // The first failure finds 0 and retries, the sixth finds 5 and stops.
  if (retry >= kMostRetries) return;
  log::Warning(Format("retry initialize purchaser - {0}", ++retry));
  After(kRetryPause, {this, &PurchaserManager::InitPurcharser}).InRealTime();
}

// ---- Buying ----

void PurchaserManager::BuyMana(int id, Callback<bool> callback, Callback<> buttonCallback) {
  // Some other request has taken the sign away with its end. A second order would be paid, too.
  if (is_ordering) return ShowLoading(true);

  const ManaShopTable::Info product = DataManager::mana_shop_table().GetSingleInfo(id);
  // The server's clock decides, so setting the device's clock does not open a sale.
  if (!SaleWindowOf(product).Holds(DataManager::GetAcutalServerTime())) {
    // The callback is captured by the notice instead of being stored, and hears false once the
    // notice is closed.
    return ShowNotice(Localized("DATA_MANAGER_MANA_SHOP_INFO_CANT_BUY_TEXT"),
                      {this, [callback] { callback(false); }},
                      Localized("DATA_MANAGER_MANA_SHOP_INFO_CANT_BUY_TITLE"));
  }
  // Both are stored before the order starts, because Purchase can fail at once and EndUnbought
  // then needs them.
  OnFinishedCallback = std::move(callback);
  OnButtonCallback = std::move(buttonCallback);
  if (BuysWithoutStore()) {
    Start(BuyWithoutStore(product));
  } else {
    Purchase(std::to_string(id));
  }
}

// The product is taken by value: the coroutine outlives the local variable of BuyMana that it was
// started with.
Task PurchaserManager::BuyWithoutStore(ManaShopTable::Info product) {
  if (!co_await Posted(ManaBuyApi(product.id, ""))) co_return;
  Util::SendAppsflyerPurchaseEvent(std::to_string(product.id), product.price, "");
  FinishAllPayment(false, false);
}

void PurchaserManager::Purchase(const std::string& product_id) {
  ShowLoading(true);
  // Set before the store is called, so that an answer from within InitiatePurchase is not
  // overwritten.
  is_ordering = true;
  try {
    // A successful start leaves here. A store that is not open, an unavailable product and an
    // exception all fall through to the one failure below.
    if (IsInitialized() && store->IsAvailable(product_id))
      return store->InitiatePurchase(product_id, Util::Uid());
  } catch (const std::exception& error) {
    log::Warning(std::string("InitiatePurchaseException : ") + error.what());
  }
  OnPurchaseFailed(store ? PurchaseFailureReason::ProductUnavailable : PurchaseFailureReason::NoStore,
                   "Product is invalid or the purchaser has not been initialized.");
}

// Neither the sign nor the callbacks are touched here: the order is paid but not credited, and
// FinishAllPayment answers the callbacks when the queue is empty.
void PurchaserManager::OnPaid(const StorePurchase& purchase) {
  is_ordering = false;
  process->OnProcessPurchase(purchase);
}

// The callback is taken out of its member before it is called. It may thus start a new order,
// whose callbacks would otherwise be wiped, and it cannot be called twice.
void PurchaserManager::EndUnbought() {
  is_ordering = false;
  ShowLoading(false);
  OnButtonCallback = {};
  std::exchange(OnFinishedCallback, {})(false);
}

void PurchaserManager::OnPurchaseFailed(PurchaseFailureReason reason, const std::string& message) {
  log::Warning("not bought: " + message);
  EndUnbought();
  const char* text = reason == PurchaseFailureReason::UserCancelled
                         ? "PURCHASER_MANAGER_PURCHASE_FAILED_TEXT_1"
                     : reason == PurchaseFailureReason::NoStore ? "SHOP_STONES_NO_STORE"
                                                                : "PURCHASER_MANAGER_PURCHASE_FAILED_TEXT_2";
  ErrorWinInfo info = QuietNotice(Localized("PURCHASER_MANAGER_PURCHASE_FAILED_TITLE"), Localized(text));
  info.closeFuncNo = 0;
  ErrorManager::Instance()->InstanceWindow(info);
}

// The order flag is cleared so that the player can buy something else meanwhile.
// OnFinishedCallback is kept, and hears true if the payment is credited later, unless another
// order has replaced it by then.
void PurchaserManager::OnDeferred(const std::string& product_id) {
  is_ordering = false;
  ErrorWinInfo info = OkNotice(Localized("PURCHASER_MANAGER_DEFERRED_TEXT_1"));
  info.titleText = Localized("PURCHASER_MANAGER_DEFERRED_TITLE");
  info.closeFuncNo = 0;
  // An id that is not a number is looked up as 0. If the name is empty, the dialog keeps its first
  // sentence alone.
  const std::string name =
      DataManager::mana_shop_table().GetSingleInfo(TryParseInt(product_id).value_or(0)).name;
  if (!name.empty()) info.wintext += Localized("PURCHASER_MANAGER_DEFERRED_TEXT_2", WithLineBreaks(name));
  ErrorManager::Instance()->InstanceWindow(info);
  ShowLoading(false);
}

// Reached from the process when its queue is empty, and from BuyWithoutStore, which has neither a
// refresh nor a bonus to report.
void PurchaserManager::FinishAllPayment(bool isRefresh, bool bonusFlag) {
  std::string text =
      Localized("PURCHASER_MANAGER_FINISH_ALL_PAYMENT_TEXT_1",
                isRefresh ? Localized("PURCHASER_MANAGER_FINISH_ALL_PAYMENT_REFRESH_PREFIX") : "");
  if (!open_shop) text += Localized("PURCHASER_MANAGER_FINISH_ALL_PAYMENT_TEXT_2");
  if (bonusFlag) text += Localized("PURCHASER_MANAGER_FINISH_ALL_PAYMENT_BONUS_TEXT");
  // The button callback moves into the dialog, so the next purchase cannot inherit it.
  ErrorWinInfo info = OkNotice(text, std::exchange(OnButtonCallback, {}));
  info.titleText = Localized("PURCHASER_MANAGER_FINISH_ALL_PAYMENT_TITLE");
  ErrorManager::Instance()->InstanceWindow(info);
  std::exchange(OnFinishedCallback, {})(true);
}

// ---- What was left over ----

void PurchaserManager::Refresh() {
  if (!IsInitialized()) return;
  // The Qoo store has its own way to restore, which posts to the server directly and does not pass
  // through the process.
  if (Node().Find<QooStore>()) return QooStoreRestore();
  ShowLoading(true);
  store->RefreshReceipt({this,
                         [this](const std::string& receipt) {
                           // The sign goes first, since OnRefresh may open a dialog or start a
                           // post of its own.
                           ShowLoading(false);
                           process->OnRefresh(receipt);
                         }},
                        {this, [] { ShowLoading(false); }});
}

void PurchaserManager::QooStoreRestore() {
  const Ref<QooStore> qoo = Node().Find<QooStore>();
  if (!qoo) return;
  // On success the store's finish callback runs. Otherwise DropStore closes the store, so that the
  // next InitPurcharser builds a new one instead of returning at IsInitialized.
  const auto post = [this](const std::string& response, Callback<> finish) {
    Post(QooPurchaseAPI(WrapReceipt(QooStore::Name, "Restore", response)), finish,
         {this, &PurchaserManager::DropStore});
  };
  qoo->RestorePurchase({this, post}, Util::Uid());
}

}  // namespace velumen
