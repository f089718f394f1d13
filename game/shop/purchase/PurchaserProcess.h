#pragma once

#include <deque>
#include <optional>
#include <string>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/shop/store/Store.h"

namespace velumen {

/// The queue of what is paid and not yet credited. It posts one receipt at a time, and lets the store forget
/// a purchase only when the server has taken it. It keeps nothing across starts: the store reports again.
class PurchaserProcess : public Component {
 public:
  void Build() override;

  void OnProcessPurchase(const StorePurchase& purchase);
  /// Posts again what is left. `receipt`: the store's fresh proof, if it has such a thing.
  void OnRefresh(const std::string& receipt);
  /// For another account, or another store.
  void Forget();

  Callback<const StorePurchase&> confirm;
  /// The queue has run empty: whether by a refresh, and whether the last answer brought presents.
  Callback<bool, bool> finished;

 private:
  Task ProcessProductQueue(bool isRefresh);
  std::string ReceiptOf(const StorePurchase& purchase, bool isRefresh) const;
  void Dequeue();

  std::deque<StorePurchase> productQueue;
  /// The transaction whose receipt is under way.
  std::optional<std::string> requesting;
  std::string refreshReceipt;
  Running posting;
};

}  // namespace velumen
