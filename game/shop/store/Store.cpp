/*
 * Packs a store's name, transaction id and proof into one JSON text, the receipt.
 */
#include "game/shop/store/Store.h"

#include "engine/values/Json.h"

namespace velumen {

std::string WrapReceipt(std::string_view store, std::string_view transaction_id, std::string_view payload) {
  return Json::Object({{"Store", store}, {"TransactionID", transaction_id}, {"Payload", payload}}).Dump();
}

}  // namespace velumen
