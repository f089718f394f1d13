#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The shops that sell the things of past events.
class ArchiveShopTable {
 public:
  static constexpr int kIndex = 114;

  struct Info {
    ArchiveShopId archiveShopId{};
    DateTime startTime;
    DateTime endTime;
    std::string thumbnail;
    int order = 0;  ///< of its banner
  };

  void Read(const CSV& csv);

  const Info& GetShopInfo(ArchiveShopId id) const;

 private:
  RowList<Info> rows;
};

/// What they sell: a reward group, or an event story.
class ArchiveShopItemTable {
 public:
  static constexpr int kIndex = 115;

  struct Info {
    velumen::ArchiveShopItemId ArchiveShopItemId{};
    velumen::ArchiveShopId ArchiveShopId{};
    velumen::RewardGroupId RewardGroupId{};
    ItemID ConsumeItemId{};  ///< what it is paid with
    int Price = 0;
    std::string Name;
    std::string MiniDescription;
    std::string Description;
    int Limit = 0;
    int EventScenarioChapterId = 0;
    int EventScenarioId = 0;  ///< 0 if it is no story
  };

  void Read(const CSV& csv);

  const Info& GetArchiveShopItemInfo(ArchiveShopItemId id) const;
  std::vector<Info> GetArchiveShopItemInfos(ArchiveShopId shop) const;
  /// What the shop's first product is paid with; `none` if it has no products.
  ItemID GetConsumeItemId(ArchiveShopId shop) const;
  ArchiveShopId GetArchiveShopIdByEventScenarioChapterId(int chapter_id) const;
  /// The products that sell the chapter's stories.
  std::vector<Info> GetScenarioListByEventScenarioChapterId(int chapter_id) const;

 private:
  RowMap<ArchiveShopItemId, Info> rows;
};

namespace DataManager {
inline const ArchiveShopTable& archive_shop_table() { return Table<ArchiveShopTable>(); }
inline const ArchiveShopItemTable& archive_shop_item_table() { return Table<ArchiveShopItemTable>(); }
}  // namespace DataManager

}  // namespace velumen
