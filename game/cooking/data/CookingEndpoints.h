/*
 * Declares the requests of the kitchen, for a single cook and for a party. A constructor gives the
 * path and the body, and SetResponse writes the answer into the player's data. Callers therefore
 * send a request, wait for its success and then read the result from DataManager rather than from
 * the request.
 */
#pragma once

#include <map>
#include <span>

#include "game/core/requests/Endpoint.h"
#include "game/data/CharaId.h"
#include "game/data/CookingKinds.h"
#include "game/data/Ids.h"

namespace velumen {

// ---- Cooking for one ----

struct CookingInfoApi : Endpoint {
  CookingInfoApi() : Endpoint("game/cookingInfo") {}
  void SetResponse(const Json& answer) override;
};

/// The mini game is over. Empty slots are left out.
struct CookingEndApi : Endpoint {
  // The ids are copied into the body at once, so the span has to live no longer than this call.
  CookingEndApi(Cooktool cooktool, std::span<const ItemID> item_ids, CookResult result,
                CharaId select_char_id);
  void SetResponse(const Json& answer) override;
};

/// Without a wizard the player eats it.
struct CookEatApi : Endpoint {
  explicit CookEatApi(CharaId eater) : Endpoint("game/eatCookedFood", {{"char_id", eater}}) {}
  void SetResponse(const Json& answer) override;
};

// Declares no SetResponse of its own, so the kitchen's stored data isn't updated by it here.
struct AddCookwareExp : Endpoint {
  AddCookwareExp(int cookwareId, int exp)
      : Endpoint("debug/addCookwareExp", {{"cookware_id", cookwareId}, {"exp", exp}}) {}
};

// ---- Party cooking ----

struct CookingPartyModeInfoApi : Endpoint {
  CookingPartyModeInfoApi() : Endpoint("game/cookingPartyModeInfo") {}
  void SetResponse(const Json& answer) override;
};

struct CookingPartyModeCookwareBuy : Endpoint {
  explicit CookingPartyModeCookwareBuy(ItemID id)
      : Endpoint("game/cookingPartyModeCookwareBuy", {{"item_id", id}}) {}
  void SetResponse(const Json& answer) override;
};

struct CookingPartyModeStart : Endpoint {
  // Maps each item to how many of it go into the pot; an item can therefore appear once.
  explicit CookingPartyModeStart(const std::map<ItemID, int>& ingredients);
  void SetResponse(const Json& answer) override;
};

/// Fetches the dish once its time is over.
struct CookingPartyModeEnd : Endpoint {
  CookingPartyModeEnd() : Endpoint("game/cookingPartyModeEnd") {}
  void SetResponse(const Json& answer) override;
};

struct EatPartyModeCookedFood : Endpoint {
  // The whole list goes out in a single request, so the guests eat together.
  explicit EatPartyModeCookedFood(const std::vector<CharaId>& eaters)
      : Endpoint("game/eatPartyModeCookedFood", {{"char_ids", eaters}}) {}
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
