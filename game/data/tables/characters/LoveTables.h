#pragma once

#include <optional>

#include "game/data/CharaId.h"
#include "game/data/tables/Table.h"

namespace velumen {

// Love is a character's affection, which cooking raises. Both tables answer from the rows that were released
// at their last refresh, so that levels do not appear in the middle of a meal; before the first, from none.

/// The affection levels.
class LoveLevelTable {
 public:
  static constexpr int kIndex = 64;

  struct Info {
    int level = 0;
    int next_level_love = 0;  ///< from this level to the next
    int sum_love = 0;
    DateTime start;
    int total_love = 0;  ///< the love at which the next level is reached; at the top, this level's own
  };

  void Read(const CSV& csv);

  void RefreshStartedList();

  std::span<const Info> GetLoveLevelRewardList() const { return started_list; }
  /// Beyond the released levels both give the highest of them.
  const Info& GetInfoByLove(int actual_love) const;
  const Info& GetInfoByLevel(int level) const;
  /// The share of the level's way that lies behind; 1 at the highest level.
  float GetLovePercentual(int actual_love) const;

 private:
  const Info& OrHighest(const Info* found) const;

  RowList<Info> list;
  std::vector<Info> started_list;
};

/// What each character gives at each affection level.
class LoveRewardTable {
 public:
  static constexpr int kIndex = 65;

  struct Info {
    CharaId character_id{};
    int level = 0;
    RewardGroupId reward_group_id{};
    int story_id = 0;
    DateTime start;
    PhonographId phonographId{};
  };

  void Read(const CSV& csv);

  void RefreshStartedDict();

  /// The rewards of a rise from one level to another, by level.
  std::vector<Info> GetInfoList(CharaId chara_id, int before_level, int after_level) const;
  /// By level.
  std::vector<Info> GetInfoListByChara(CharaId chara_id) const;

 private:
  RowGroups<CharaId, Info> rows;
  std::optional<DateTime> refreshed_at;
};

namespace DataManager {
inline LoveLevelTable& loveLevelTable() { return Table<LoveLevelTable>(); }
inline LoveRewardTable& love_reward_tabel() { return Table<LoveRewardTable>(); }
}  // namespace DataManager

}  // namespace velumen
