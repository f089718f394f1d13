#pragma once

#include <string>
#include <vector>

#include "engine/time/Routine.h"
#include "game/shop/store/Store.h"

namespace velumen {

class Json;

/// The sample world's store. It asks in a dialog and takes no money; like a real one it remembers, across
/// starts, what was paid and not confirmed.
class PaperStore : public Store {
 public:
  void Initialize(std::vector<StoreProduct> catalogue, StoreListener listener) override;
  bool IsAvailable(const std::string& product_id) const override;
  void InitiatePurchase(const std::string& product_id, const std::string& payload) override;
  void ConfirmPendingPurchase(const StorePurchase& purchase) override;

 private:
  Task Open();
  Task Sell(std::string product_id, std::string payer);
  void Report(const Json& sale) const;

  std::vector<StoreProduct> products;
  StoreListener heard_by;
};

}  // namespace velumen
