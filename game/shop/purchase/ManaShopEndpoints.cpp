/*
 * Writes the answers of the stone shop's requests into the player's data. ManaBuyApi and
 * QooPurchaseAPI differ in what they send and share ReceiptApi's reading of the answer. That
 * reading and MyCardUpdateAPI's fire OnOffersChanged as their last step, so listeners find the
 * items and passes already updated. ManaBuyHistoryApi only fills its own list.
 */
#include "game/shop/purchase/ManaShopEndpoints.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/device/DeviceTime.h"
#include "engine/values/Json.h"
#include "engine/values/Random.h"
#include "game/core/endpoints/Gains.h"
#include "game/core/start/Environment.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/daily/PresentInfo.h"
#include "game/data/player/shops/ManaShopPackInfo.h"
#include "game/data/player/shops/PurchaseAllowance.h"
#include "game/data/player/shops/ValidPassesInfo.h"
#include "game/data/tables/shops/ManaShopTables.h"

namespace velumen {

void ManaShopInfo::SetResponse(const Json& answer) {
  DataManager::ReadManaShop(answer["mana_shop"]);
  DataManager::passPresentsInfo() = PassPresentsInfo(answer["mana_shop"]);
}

void ReceiptApi::SetResponse(const Json& answer) {
  using namespace DataManager;
  my_item().UpdateItemInfo(answer);
  purchase_allowance().UpdateCredit(answer);
  mana_shop_table().SetManaInfo(answer["shop_items"].Items());
  // An answer without packs leaves the stored pack info untouched.
  if (const Json* packs = answer.Find("shop_packs")) mana_shop_pack_info() = ManaShopPackInfo(*packs);
  const auto gifts = {"bonus_presents", "pack_presents", "pass_presents"};
  Gains::TakePresents(answer, gifts);
  // One non-empty list is enough; a list that the answer lacks counts as empty.
  bonusFlag =
      std::ranges::any_of(gifts, [&](const char* key) { return !OptionalItems(answer, key).empty(); });
  valid_passes_info() = ValidPassesInfo(answer);
  passPresentsInfo() = PassPresentsInfo(answer);
  Service<ManaShopEvents>().OnOffersChanged.Fire();
}

ManaBuyApi::ManaBuyApi(int shop_item_id, const std::string& receipt)
    : ReceiptApi("game/manaBuy", {{"shop_item_id", shop_item_id}, {"receipt", receipt}}) {
  if (!Util::IsDebug()) return;
  // The random number keeps two purchases within one second apart, since a transaction that
  // repeats an earlier one would not count as new.
  const std::string transaction = DeviceTime().ToString("MM/dd/yyyy HH:mm:ss") + "a" +
                                  std::to_string(Service<Random>().Range(0, 374839274));
  // Replaces the receipt that the base constructor has already put into the request.
  senddata.Set("receipt",
               Json::Object({{"product_id", shop_item_id}, {"transaction_id", transaction}}).Dump());
}

void ManaBuyHistoryApi::SetResponse(const Json& answer) {
  for (const Json& entry : answer["history"].Items()) {
    history.push_back({entry.Get<DateTime>("purchase_time"), entry.Get<std::string>("product_name"),
                       entry.Get<int>("charge_mana"), entry.Get<int>("free_mana")});
  }
}

void MyCardUpdateAPI::SetResponse(const Json& answer) {
  const Json& box = answer["present_box"];
  // Cleared first, so that presents missing from the new box don't linger.
  DataManager::present_info().ClearInfo();
  DataManager::present_info().UpdatePresent(box);
  DataManager::my_item().UpdateItemInfo(answer);
  DataManager::valid_passes_info() = ValidPassesInfo(answer);
  Service<ManaShopEvents>().OnOffersChanged.Fire();
}

}  // namespace velumen
