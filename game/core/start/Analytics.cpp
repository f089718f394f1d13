/*
 * Passes named events on to the listeners of the Analytics service; purchases take the same path.
 */
#include "game/core/start/Analytics.h"

#include "engine/Engine.h"
#include "engine/values/Format.h"

namespace velumen::Util {

void SendAppsflyerEvent(const std::string& name, const Analytics::Values& values) {
  Service<Analytics>().OnEvent.Fire(name, values);
}

void SendAppsflyerPurchaseEvent(const std::string& shop_id, double price, const std::string& currency) {
  // With shop id "a1" the event is called "manashop_a1", and the bare id goes along as
  // af_content_type.
  SendAppsflyerEvent("manashop_" + shop_id, {{"af_currency", currency},
                                             {"af_revenue", ToText(price)},
                                             {"af_quantity", "1"},
                                             {"af_content_type", shop_id}});
}

}  // namespace velumen::Util
