#pragma once

#include <map>

#include "game/data/tables/Table.h"

namespace velumen {

/// The cards of the stamp rally: a page for each part of the main story.
class StampRallyCardTable {
 public:
  static constexpr int kIndex = 99;

  struct Info {
    int page_id = 0;
    std::vector<int> stamp_ids;
    DateTime start_time, end_time;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(int page_id) const { return rows.Get(page_id); }
  std::vector<Info> GetActivePageList() const;
  /// 0 if no page has that stamp.
  int GetPageId(int stamp_id) const;

 private:
  RowMap<int, Info> rows;
};

/// What each stamp stands for, and gives.
class StampRallyRewardTable {
 public:
  static constexpr int kIndex = 100;

  struct Info {
    int stamp_id = 0;
    float part_id = 0;
    std::vector<MainScenarioChapterId> chapter_ids;  ///< none for the stamp of the whole part
    RewardGroupId reward_group_id{};
  };

  void Read(const CSV& csv);
  const Info& GetInfo(int stamp_id) const { return rows.Get(stamp_id); }
  /// 0 if the part has none.
  int GetPartClearStampId(float part_id) const;

 private:
  RowMap<int, Info> rows;
  std::map<float, int> partClearIdDic;
};

namespace DataManager {
inline const StampRallyCardTable& stampRallyCardTable() { return Table<StampRallyCardTable>(); }
inline const StampRallyRewardTable& stampRallyRewardTable() { return Table<StampRallyRewardTable>(); }
}  // namespace DataManager

/// The player's stamps, page by page.
namespace StampRally {
/// Those of the page that are still to be pressed on it, in its order.
std::vector<int> GetNewStampIds(int page_id);
bool IsPageAllClear(float part_id);
}  // namespace StampRally

}  // namespace velumen
