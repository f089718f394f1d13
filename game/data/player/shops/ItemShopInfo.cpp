/*
 * Reads the item shop's sales out of an answer and keeps those that are on sale at that moment.
 * Since a kept sale can end later, HasShop asks Exist again, while GetSetList and GetSingleSet
 * give back what is stored.
 */
#include "game/data/player/shops/ItemShopInfo.h"

#include <algorithm>

#include "game/data/AnswerReaders.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/shops/ItemShopTables.h"

namespace velumen {
namespace {

ItemShopInfo::Info ReadSale(const Json& record) {
  const DateTime end = record.Get("end_time", DateTime{});
  const bool ends = end != DateTime{};
  const TimeSpan left = DataManager::GetTimeDifference(end);
  return {
      .id = record.Get<ItemShopSetId>("shop_item_id"),
      .left_num = record.Get("limit", ItemShopInfo::kUnlimited),
      .left_day = ends ? left.Days() : -1,
      .left_hour = ends ? left.Hours() : -1,
      .left_minute = ends ? left.Minutes() : -1,
      .start_date = record.Get("start_time", DateTime{}),
      .end_date = end,
      .multiple_replay_selected_flag = record.Get("multiple_replay_selected_flag", false),
  };
}

}  // namespace

// With a start alone, the sale begins just after that moment. Otherwise the start itself counts
// and the end does not: a sale that ends at 12:00 is gone at 12:00.
bool ItemShopInfo::Info::Exist() const {
  const bool only_starts = start_date != DateTime{} && end_date == DateTime{};
  return only_starts ? HasPassed(start_date) : InPeriod(start_date, OrNever(end_date), Including::Start);
}

ItemShopInfo::ItemShopInfo(const Json& data) {
  for (const Json& record : DataManager::OptionalItems(data, "item_shop")) {
    if (const Info sale = ReadSale(record); sale.Exist()) sales.push_back(sale);
  }
}

void ItemShopInfo::UpdateShopInfo(const Json& data) {
  const Json* record = data.Find("item_shop");
  if (!record) return;
  const Info sale = ReadSale(*record);
  // The whole record is replaced, so members that the answer leaves out fall back to their
  // defaults. An id that is not in the list is ignored, not added.
  if (const auto old = std::ranges::find(sales, sale.id, &Info::id); old != sales.end()) *old = sale;
}

ItemShopInfo::Info ItemShopInfo::GetSingleSet(ItemShopSetId id) const {
  return FirstWhere(sales, Is(&Info::id, id));
}

bool ItemShopInfo::HasShop(int shop_id) const {
  return AnyWhere(sales, [&](const Info& sale) {
    return DataManager::item_shop_table().GetSingleSet(sale.id).shop_id == shop_id && sale.Exist();
  });
}

bool ItemShopInfo::HasSpecialShop() const {
  const int special = DataManager::item_shop_banner_table().GetSpecialShopId();
  // 0 means that there is no special shop, and must not be looked up as a shop id.
  return special != 0 && HasShop(special);
}

}  // namespace velumen
