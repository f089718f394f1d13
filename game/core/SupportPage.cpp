/*
 * Asks the server for the player's purchase total and, once the answer is there, opens the
 * customer page in the browser with the friend id, the name and that total in its address.
 */
#include "game/core/SupportPage.h"

#include "engine/device/Device.h"
#include "engine/storage/Encodings.h"
#include "engine/values/Format.h"
#include "game/core/ApiManager.h"
#include "game/core/Endpoint.h"
#include "game/core/Identity.h"
#include "game/core/ServerListEnv.h"

namespace velumen {
namespace {

struct PaidCostAPI : Endpoint {
  PaidCostAPI() : Endpoint("game/totalPurchase") {}
  void SetResponse(const Json& answer) override { total = answer.Get<int>("total"); }

  int total = 0;
};

}  // namespace

void OpenSupportPage() {
  Post(PaidCostAPI(), {ApiManager::Instance(), [](const PaidCostAPI& paid) {
                         // Names can hold characters such as `&` that would break the address, so
                         // both texts are percent-encoded; the total is a plain number.
                         Service<Device>().OpenInBrowser(Format(Service<ServerListEnv>().CUSTOMER_URL,
                                                                PercentEncode(Util::FriendId()),
                                                                PercentEncode(Util::NickName()), paid.total));
                       }});
}

}  // namespace velumen
