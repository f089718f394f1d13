/*
 * Asks the server for the player's spending, then puts the total into the customer address
 * together with the friend id and nickname stored on the device, and hands the result to the
 * browser.
 */
#include "game/core/requests/SupportPage.h"

#include "engine/device/Device.h"
#include "engine/storage/Encodings.h"
#include "engine/values/Format.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/core/start/Identity.h"
#include "game/core/start/ServerListEnv.h"

namespace velumen {
namespace {

struct PaidCostAPI : Endpoint, dont_check_api {
  PaidCostAPI() : Endpoint("game/totalPurchase") {}
  void SetResponse(const Json& answer) override { total = answer.Get<int>("total"); }

  int total = 0;
};

}  // namespace

void OpenSupportPage() {
  Post(PaidCostAPI(), {ApiManager::Instance(), [](const PaidCostAPI& paid) {
                         // The order friend id, nickname, total has to match the placeholders in
                         // CUSTOMER_URL. Both texts are percent-encoded, since a nickname may hold
                         // spaces or "&".
                         Service<Device>().OpenInBrowser(Format(Service<ServerListEnv>().CUSTOMER_URL,
                                                                PercentEncode(Util::FriendId()),
                                                                PercentEncode(Util::NickName()), paid.total));
                       }});
}

}  // namespace velumen
