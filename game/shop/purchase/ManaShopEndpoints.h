#pragma once

#include <string>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/time/Routine.h"
#include "engine/values/DateTime.h"
#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"

namespace velumen {

class Json;

/// What the stone shop's answers tell its screen: `Service<ManaShopEvents>()`.
struct ManaShopEvents {
  Event<> OnOffersChanged;
};

/// Before the shop opens: what it has for this player.
struct ManaShopInfo : Endpoint {
  ManaShopInfo() : Endpoint("game/manaShopInfo") {}
  void SetResponse(const Json& answer) override;
};

/// A receipt, for which the server gives the goods.
struct ReceiptApi : Endpoint, dont_check_api {
  void SetResponse(const Json& answer) override;

  bool bonusFlag = false;  ///< something went to the present box

 protected:
  using Endpoint::Endpoint;
};

struct ManaBuyApi : ReceiptApi {
  /// A developer's client makes its receipt up.
  ManaBuyApi(int shop_item_id, const std::string& receipt);
};

struct QooPurchaseAPI : ReceiptApi {
  explicit QooPurchaseAPI(const std::string& receipt)
      : ReceiptApi("game/qooManaBuy", {{"receipt", receipt}}) {}
};

struct ManaBuyHistoryApi : Endpoint {
  struct History {
    DateTime purchase_time;
    std::string name;
    int charge_mana = 0;
    int free_mana = 0;
  };

  ManaBuyHistoryApi() : Endpoint("game/manaBuyHistory") {}
  void SetResponse(const Json& answer) override;

  std::vector<History> history;
};

/// Fetches what was bought on the top-up page.
struct MyCardUpdateAPI : Endpoint {
  MyCardUpdateAPI() : Endpoint("game/mycardBuyUpdate") {}
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
