/*
 * Reads the passes that the player holds, sorts them by expiry and sums up their event kinds in a
 * single product type. The presents that passes delivered are read separately.
 */
#include "game/data/player/shops/ValidPassesInfo.h"

#include <algorithm>

#include "engine/values/Json.h"
#include "game/data/AnswerReaders.h"

namespace velumen {

ValidPassesInfo::ValidPassesInfo(const Json& data) {
  using enum ManaShopProductType;
  for (const Json& pass : DataManager::OptionalItems(data, "valid_passes")) {
    infoList.push_back({pass.Get<int>("shop_item_id"), pass.Get<DateTime>("expiration_date")});
    const ManaShopProductType kind =
        DataManager::mana_shop_table().GetSingleInfo(infoList.back().id).productType;
    // Compares by enum order, so the event pass types must stay next to each other between these
    // two.
    if (kind < EventPassYakusaiRateAndPtTokkou || kind > EventPassYakusaiBonus) continue;
    // The first event pass sets the kind and another of the same kind keeps it. A different one
    // makes it EventPassAll, which later passes cannot change.
    eventPassProductType = eventPassProductType == None || eventPassProductType == kind ? kind : EventPassAll;
  }
  // Sorting waits until the loop is done, as back() there has to be the pass just added.
  std::ranges::stable_sort(infoList, {}, &Info::time);
}

ValidPassesInfo::Info ValidPassesInfo::GetInfo(int id) const {
  const auto pass = std::ranges::find(infoList, id, &Info::id);
  return pass == infoList.end() ? Info{} : *pass;
}

bool ValidPassesInfo::IsEventLimitedPass() const {
  return eventPassProductType == ManaShopProductType::EventPassYakusaiRateAndPtTokkou ||
         eventPassProductType == ManaShopProductType::EventPassAll;
}

PassPresentsInfo::PassPresentsInfo(const Json& data) {
  for (const Json& present : DataManager::OptionalItems(data, "pass_presents"))
    pass_presents_info.push_back(DataManager::ParseRewardInfo(present["item"]));
}

}  // namespace velumen
