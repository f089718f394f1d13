#pragma once

#include <string>

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/tables/shops/ManaShopTables.h"
#include "game/shop/store/Store.h"

namespace velumen {

class PurchaserProcess;

/// The game's one front to the store. It starts a purchase, hands what is paid to the `PurchaserProcess`, and
/// tells the player how it went.
class PurchaserManager : public ManagerComponent<PurchaserManager> {
 public:
  void Build() override;

  /// After each home answer, and when the shop opens. It does no harm to ask again.
  void InitPurcharser();
  bool IsInitialized() const { return store && is_initialized; }

  /// The loading sign is up until the store or the server has answered. `callback` hears whether the goods
  /// have come; it does not come if the server refuses a paid receipt. `buttonCallback`: the player has
  /// closed the dialog that says they have.
  void BuyMana(int id, Callback<bool> callback, Callback<> buttonCallback = {});
  /// Looks for what is paid and not delivered.
  void Refresh();

  /// While it is there, the player needs no hint where to look a purchase up.
  Ref<Object> open_shop;

 private:
  void DropStore();
  void OnInitialized();
  void OnInitializeFailed(const std::string& reason);
  void Purchase(const std::string& product_id);
  Task BuyWithoutStore(ManaShopTable::Info product);
  void OnPaid(const StorePurchase& purchase);
  void OnPurchaseFailed(PurchaseFailureReason reason, const std::string& message);
  void OnDeferred(const std::string& product_id);
  void FinishAllPayment(bool isRefresh, bool bonusFlag);
  void EndUnbought();
  void QooStoreRestore();

  Ref<Store> store;
  Ref<PurchaserProcess> process;
  std::string account;  ///< for which the store was opened
  bool is_initialized = false;
  bool is_ordering = false;  ///< the store has not answered the last order
  /// In real seconds: until then the store is waited for, and not opened a second time.
  double patient_until = 0;
  int retry = 0;
  Callback<bool> OnFinishedCallback;
  Callback<> OnButtonCallback;
};

}  // namespace velumen
