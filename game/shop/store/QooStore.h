#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"
#include "game/data/tables/Table.h"
#include "game/shop/store/Store.h"

namespace velumen {

/// What the QooApp store calls each product.
class QooShopTable {
 public:
  static constexpr int kIndex = 166;

  struct Info {
    int id = 0;
    int manaShopId = 0;
    std::string inapp;
  };

  void Read(const CSV& csv);
  const RowList<Info>& GetInfos() const { return rows; }

 private:
  RowList<Info> rows;
};

/// The way to that store's library, which a platform provides. An answer is a JSON object whose "data" is
/// JSON in Base64.
class QooBridge {
 public:
  using Hear = Callback<const std::string&>;
  virtual ~QooBridge() = default;

  virtual void Initialize(Hear success, Hear error) = 0;
  virtual void Login(Hear success, Hear error) = 0;
  virtual void QueryProducts(Hear success, Hear error) = 0;
  virtual void Purchase(const std::string& store_id, const std::string& product_id,
                        const std::string& payload, Hear complete, Hear error, Callback<> cancel) = 0;
  virtual void Consume(const std::string& purchase_id, const std::string& token, Hear success,
                       Hear error) = 0;
  virtual void RestorePurchases(Hear success, Hear error) = 0;
  /// Of the program's command line.
  virtual std::vector<std::string> Arguments() const { return {}; }
};

/// The store of the QooApp edition. It does not report unfinished purchases by itself: `RestorePurchase` asks
/// for them.
class QooStore : public Store {
 public:
  static constexpr char Name[] = "QooStore";
  explicit QooStore(std::shared_ptr<QooBridge> bridge) : sdk(std::move(bridge)) {}

  void Initialize(std::vector<StoreProduct> catalogue, StoreListener listener) override;
  bool IsAvailable(const std::string& product_id) const override;
  void InitiatePurchase(const std::string& product_id, const std::string& payload) override;
  void ConfirmPendingPurchase(const StorePurchase& purchase) override;

  /// If this player has paid for something that is not consumed, `post` gets the store's answer, and what to
  /// call once the server has taken it.
  void RestorePurchase(Callback<const std::string&, Callback<>> post, const std::string& developerPayload);
  void Consume(const std::string& purchase_id, std::string token);

 private:
  QooBridge::Hear Logging(const char* what);
  void TakeProducts(const std::string& response);
  void TakePurchase(const std::string& product_id, const std::string& response);

  std::shared_ptr<QooBridge> sdk;
  StoreListener heard_by;
  std::vector<StoreProduct> products;
  /// The tokens of what is paid and not yet consumed, by purchase id.
  std::map<std::string, std::string> consumePending;
  bool consumes = true;
};

}  // namespace velumen
