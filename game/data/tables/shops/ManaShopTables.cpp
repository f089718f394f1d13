/*
 * Keeps what is sold for money in two lists: all enabled rows of the CSV, and copies of those that
 * the server has on sale. Read must come before SetManaInfo, which matches the server's products
 * to the rows by id, writes limits and dates into them and then rebuilds the second list. Lookups
 * differ in which list they search. The packs are a plain map by id.
 */
#include "game/data/tables/shops/ManaShopTables.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<ManaShopTable> registered_mana_shop;
const RegisterTable<ManaShopPackTable> registered_mana_shop_pack;

}  // namespace

bool ManaShopTable::Info::IsReleased() const {
  // Both ends are exclusive: a product is not yet out at the very second of its start, and no
  // longer at that of its end. Without an end date just the start counts.
  const DateTime now = DataManager::GetAcutalServerTime();
  return start_date < now && (!has_limit_date() || now < end_date);
}

void ManaShopTable::Read(const CSV& csv) {
  for (const SingleRow row : csv.Enabled(1)) {
    // The limit is not in the CSV, so it stays at kNoLimit until the server sends one.
    list.push_back({
        .id = row[0],
        .num = row[2],
        .name = row[3],
        .price = row[4],
        .charge = row[5],
        .free = row[6],
        .start_date = row[8].MayBeEmpty(),
        .end_date = row[9].MayBeEmpty(),
        .apple_id = row[10],
        .google_id = row[11],
        .bonus_reward_group_id = row[13].Optional(),
        .resource_id = row[14].Optional(),
        .productType = row[15].Optional(ManaShopProductType::None),
        .html_name = row[16].Optional(),
        .limitTimeType = row[19].Optional(),
    });
  }
}

void ManaShopTable::SetManaInfo(const std::vector<Json>& products) {
  // GetInfo hands out a reference to this list, so its holders see it change here.
  on_sale.clear();
  for (const Json& product : products) {
    const auto row = std::ranges::find(list, product.Get<int>("shop_item_id"), &Info::id);
    // A product that the CSV does not know, or has switched off, is skipped.
    if (row == list.end()) continue;
    // A key that the server leaves out resets the value, so dates from the CSV do not survive. The
    // row is copied after these changes; copied earlier, the list on sale would carry the old
    // values.
    row->limit = product.Get("limit", kNoLimit);
    row->start_date = product.Get("start_time", DateTime{});
    row->end_date = product.Get("end_time", DateTime{});
    on_sale.push_back(*row);
  }
}

bool ManaShopTable::HasSingleInfo(int id) const { return AnyWhere(list, Is(&Info::id, id)); }

ManaShopTable::Info ManaShopTable::GetSingleInfo(int id) const { return FirstWhere(list, Is(&Info::id, id)); }

ManaShopTable::Info ManaShopTable::GetSingleInfoByServer(int id) const {
  return FirstWhere(on_sale, Is(&Info::id, id));
}

bool ManaShopTable::HasManaInfoByProductType(ManaShopProductType type) const {
  return AnyWhere(on_sale, [&](const Info& row) { return row.productType == type && row.IsReleased(); });
}

int ManaShopTable::GetGenteiPriceNo(int price) const {
  // Counts the cheaper limited offers: with offers at 100, 300 and 500, a price of 500 is in place
  // 3. Equal prices share a place.
  return 1 + static_cast<int>(std::ranges::count_if(list, [&](const Info& row) {
           return (row.limit != kNoLimit || row.has_limit_date()) && row.IsReleased() && row.price < price;
         }));
}

void ManaShopPackTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    // The interval cell may hold text that is no number, which counts as 0.
    return Info{.Id = row[0],
                .Rank = row[2],
                .SalesPeriod = row[3],
                .Interval = TryParseInt(row[4].As<std::string>()).value_or(0),
                .RewardGroupId = row[5]};
  });
}

}  // namespace velumen
