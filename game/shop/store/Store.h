#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

/// One thing that a store can sell. All are used up by buying them.
struct StoreProduct {
  std::string id;
  /// What each store calls it, by the store's name.
  std::map<std::string, std::string> store_ids;
};

/// Money has been paid. The store reports it at every start until it is confirmed.
struct StorePurchase {
  std::string product_id;
  std::string transaction_id;
  /// A JSON object: "Store", "TransactionID", and the store's own proof as "Payload".
  std::string receipt;
  std::string currency;
};
std::string WrapReceipt(std::string_view store, std::string_view transaction_id, std::string_view payload);

enum class PurchaseFailureReason { UserCancelled, ProductUnavailable, NoStore, Unknown };

/// Who hears a store. Any of these may come minutes later, or never.
struct StoreListener {
  Callback<> initialized;
  Callback<const std::string&> initialize_failed;
  Callback<const StorePurchase&> paid;
  Callback<PurchaseFailureReason, const std::string&> failed;
  /// The product's purchase waits for somebody's approval.
  Callback<const std::string&> deferred;
};

/// A service that takes the player's money. It lives as a component of the `PurchaserManager`.
class Store : public Component {
 public:
  virtual void Initialize(std::vector<StoreProduct> catalogue, StoreListener listener) = 0;
  virtual bool IsAvailable(const std::string& product_id) const = 0;
  /// `payload` comes back inside the receipt.
  virtual void InitiatePurchase(const std::string& product_id, const std::string& payload) = 0;
  /// The goods are delivered: the store may forget it.
  virtual void ConfirmPendingPurchase(const StorePurchase& purchase) = 0;
  /// A store that keeps one proof for all purchases fetches it anew; the others give an empty text.
  virtual void RefreshReceipt(Callback<const std::string&> refreshed, Callback<> /*failed*/) {
    refreshed("");
  }
};

/// How a platform brings in its store: `Service<StoreModule>().add_store = …`. Without one the sample world
/// has the `PaperStore`, and any other none.
struct StoreModule {
  std::function<Ref<Store>(Object& to)> add_store;
};

}  // namespace velumen
