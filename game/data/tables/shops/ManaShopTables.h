#pragma once

#include <string>
#include <vector>

#include "engine/time/Routine.h"
#include "engine/touch/Finger.h"
#include "engine/values/DateTime.h"
#include "engine/values/Json.h"
#include "game/data/Ids.h"
#include "game/data/tables/Table.h"

namespace velumen {

enum class ManaShopProductType : int {
  Nomal,
  BonusPass,
  EventPassYakusaiRateAndPtTokkou,  ///< more Disasters, and more points
  EventPassAll,
  EventPassYakusaiBonus,
  RankUpPack,
  ArchivePack,
  Special,
  None
};
enum class ManaShopLimitTimeType : int { None, Monthly, NewUser, Event };

/// What is sold for money: mana stones, passes and packs. Unlike other tables it also takes the server's
/// word on what this player may buy now.
class ManaShopTable {
 public:
  static constexpr int kIndex = 13;
  static constexpr int kNoLimit = -1;

  struct Info {
    int id = 0;
    int num = 0;  ///< stones in all
    std::string name;
    int price = 0;
    int charge = 0;  ///< paid stones
    int free = 0;
    int limit = kNoLimit;  ///< the purchases left
    DateTime start_date;
    DateTime end_date;
    std::string apple_id;
    std::string google_id;
    RewardGroupId bonus_reward_group_id{};
    int resource_id = 0;
    ManaShopProductType productType = ManaShopProductType::None;
    std::string html_name;
    ManaShopLimitTimeType limitTimeType{};

    bool has_limit_date() const { return end_date != DateTime{}; }
    bool IsEventPass() const { return limitTimeType == ManaShopLimitTimeType::Event; }
    bool IsReleased() const;
  };

  void Read(const CSV& csv);
  /// The server's list of the products on sale, with their limits and dates.
  void SetManaInfo(const std::vector<Json>& products);

  /// Those on sale, in the server's order.
  const std::vector<Info>& GetInfo() const { return on_sale; }
  const std::vector<Info>& GetInfoByCSV() const { return list; }
  bool HasSingleInfo(int id) const;
  Info GetSingleInfo(int id) const;
  Info GetSingleInfoByServer(int id) const;
  bool HasManaInfoByProductType(ManaShopProductType type) const;
  /// The place of this price among the limited (gentei) offers, from 1.
  int GetGenteiPriceNo(int price) const;

 private:
  std::vector<Info> list, on_sale;
};

/// When a pack is offered, for how long, and what is in it.
class ManaShopPackTable {
 public:
  static constexpr int kIndex = 111;

  struct Info {
    int Id = 0;
    int Rank = 0;
    int SalesPeriod = 0;  ///< minutes
    int Interval = 0;
    velumen::RewardGroupId RewardGroupId{};
  };

  void Read(const CSV& csv);
  const Info& GetSingleInfo(int id) const { return rows.Get(id); }

 private:
  RowMap<int, Info> rows;
};

namespace DataManager {
inline ManaShopTable& mana_shop_table() { return Table<ManaShopTable>(); }
inline const ManaShopPackTable& mana_shop_pack_table() { return Table<ManaShopPackTable>(); }
}  // namespace DataManager

}  // namespace velumen
