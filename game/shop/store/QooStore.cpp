/*
 * Sells through the QooApp library, whose answers come back through callbacks. Start-up is a chain
 * of initialize, log in and query products, and its last answer cuts the catalogue down to what
 * the store offers. A purchase leaves its token in `consumePending` until the store has consumed
 * it, which happens after the game confirms the delivery. Purchases left from earlier runs take
 * another way: `RestorePurchase` fetches them, has them posted, and consumes them with the tokens
 * in the answer.
 */
#include "game/shop/store/QooStore.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/storage/Encodings.h"
#include "engine/values/DateTime.h"
#include "engine/values/Json.h"
#include "game/core/tutorial/TutorialUtil.h"

namespace velumen {
namespace {

const RegisterTable<QooShopTable> registered;

/// Null if it can't be read.
Json DecodedData(const std::string& response) {
  // A failure at any step, be it the outer JSON, the missing "data", the Base64 or the inner JSON,
  // ends in the same null, which callers notice as no array or as an empty status.
  const Json answer = Json::TryParse(response).value_or(Json());
  const Json* data = answer.Find("data");
  const auto bytes = data ? FromBase64(data->ToText()) : std::nullopt;
  return bytes ? Json::TryParse(std::string(bytes->begin(), bytes->end())).value_or(Json()) : Json();
}

// A missing key gives an empty text, so callers can compare without looking first.
std::string QooText(const Json& record, std::string_view key) {
  const Json* value = record.Find(key);
  return value ? value->ToText() : "";
}

bool IsPaid(const Json& purchase) { return QooText(purchase, "status") == "success"; }

}  // namespace

void QooShopTable::Read(const CSV& csv) {
  rows.Read(csv, [](SingleRow row) { return Info{.id = row[0], .manaShopId = row[1], .inapp = row[2]}; });
}

// The pointer itself is kept until an error comes, so `what` must live that long; the callers pass
// string literals.
QooBridge::Hear QooStore::Logging(const char* what) {
  return {this,
          [what](const std::string& error) { log::Warning(std::string("(QooStore) ") + what + error); }};
}

void QooStore::Initialize(std::vector<StoreProduct> catalogue, StoreListener listener) {
  products = std::move(catalogue);
  heard_by = std::move(listener);
  // With this argument on the command line, confirmed purchases are left unconsumed.
  consumes = std::ranges::count(sdk->Arguments(), "-qooMode=noConsume") == 0;
  // The steps are written last to first, since each one is handed over as the success callback of
  // the step before it.
  const auto query = [this](const std::string&) {
    sdk->QueryProducts({this, &QooStore::TakeProducts}, Logging("Plugin Query products error: "));
  };
  const auto log_in = [this, query](const std::string&) {
    sdk->Login({this, query}, Logging("Plugin Login Failed: "));
  };
  sdk->Initialize({this, log_in}, Logging("Plugin Initialize Failed: "));
}

void QooStore::TakeProducts(const std::string& response) {
  const Json offered = DecodedData(response);
  if (!offered.IsArray()) return heard_by.initialize_failed("the list of products can't be read");
  // What the store doesn't offer is removed here, which is why `IsAvailable` need only look into
  // the list. `at` throws for a product without an entry under this store's name.
  std::erase_if(products, [&](const StoreProduct& product) {
    return std::ranges::none_of(offered.Items(), [&](const Json& offer) {
      return QooText(offer, "product_id") == product.store_ids.at(Name);
    });
  });
  heard_by.initialized();
}

bool QooStore::IsAvailable(const std::string& product_id) const {
  return std::ranges::count(products, product_id, &StoreProduct::id) > 0;
}

void QooStore::InitiatePurchase(const std::string& product_id, const std::string& payload) {
  using enum PurchaseFailureReason;
  // The product must be available, as the result of the search is used unchecked. The time is
  // joined to the payload with a comma, "me" becoming "me,1700000000", and `RestorePurchase` cuts
  // at the first comma, so a payload must not contain one itself.
  sdk->Purchase(
      std::ranges::find(products, product_id, &StoreProduct::id)->store_ids.at(Name), product_id,
      payload + "," + std::to_string(DateTime::UtcNow().UnixSeconds()),
      {this, [this, product_id](const std::string& response) { TakePurchase(product_id, response); }},
      {this,
       [this](const std::string& error) { heard_by.failed(Unknown, "(QooStore) Purchase Error: " + error); }},
      {this, [this] { heard_by.failed(UserCancelled, "(QooStore) User Canceled Purchase"); }});
}

void QooStore::TakePurchase(const std::string& product_id, const std::string& response) {
  const Json result = DecodedData(response);
  if (!IsPaid(result)) {
    const std::string status = QooText(result, "status") == "refunded" ? "Refunded" : "Unknown";
    return heard_by.failed(PurchaseFailureReason::Unknown, "(QooStore) The status shouldn't be " + status);
  }
  const std::string purchase_id = QooText(result, "purchase_id");
  // The token is stored before the listener is told, because the listener may confirm at once and
  // `Consume` then looks for it here.
  consumePending[purchase_id] = QooText(result, "token");
  heard_by.paid(
      {product_id, purchase_id, WrapReceipt(Name, purchase_id, response), QooText(result, "currency")});
}

void QooStore::ConfirmPendingPurchase(const StorePurchase& purchase) {
  if (consumes) Consume(purchase.transaction_id, "");
}

void QooStore::Consume(const std::string& purchase_id, std::string token) {
  // A token passed in has precedence; the map helps out when a confirmation brings just the id.
  if (token.empty() && consumePending.contains(purchase_id)) token = consumePending[purchase_id];
  // The token is forgotten on success alone, so a failed attempt can be repeated.
  sdk->Consume(purchase_id, token,
               {this, [this, purchase_id](const std::string&) { consumePending.erase(purchase_id); }},
               Logging("Consume Error: "));
}

void QooStore::RestorePurchase(Callback<const std::string&, Callback<>> post,
                               const std::string& developerPayload) {
  const auto take = [this, post, developerPayload](const std::string& response) {
    Json own = DecodedData(response);
    if (!own.IsArray()) return log::Warning("(QooStore) The restored data must be an array");
    std::erase_if(own.Items(), [&](const Json& purchase) {
      const std::string payload = QooText(purchase, "developerPayload");
      // "me,5" is compared as "me". Without a comma `find` gives `npos` and the whole text is
      // compared.
      return payload.substr(0, payload.find(',')) != developerPayload;
    });
    if (std::ranges::none_of(own.Items(), IsPaid)) return;
    // `post` gets the store's answer as it came, still encoded and with other players' purchases
    // in it; the filtered list serves the consuming afterwards.
    post(response, Callback<>(this, [this, own] {
           for (const Json& purchase : own.Items())
             Consume(QooText(purchase, "purchase_id"), QooText(purchase, "token"));
         }));
  };
  sdk->RestorePurchases({this, take}, Logging("Restore Error: "));
}

}  // namespace velumen
