#pragma once

#include <climits>

#include "game/data/tables/Rows.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// The levels of the beast's trust (sympathy). They fall into stages, and each new stage opens a small talk.
class RovoraSympathyTable {
 public:
  static constexpr int kIndex = 161;
  /// The experience of a level that there is not.
  static constexpr int kEndless = INT_MAX;

  struct RovoraSympathyInfo {
    int level = 0;
    int nextLevelExp = 0;  ///< from the level below to this one
    int sum_exp = 0;       ///< the total at which it begins
    int sympathy_stage = 0;
    // The beast's help on a climb, in per cent.
    int attack_prob = 0;
    int drop_prob = 0;
    int heal_prob = 0;
    int heal_count_limit = 0;  ///< in one climb
  };

  void Read(const CSV& csv);
  const RovoraSympathyInfo& GetInfo(int level) const { return rows.Get(level); }
  int GetSympathyStage(int level) const { return GetInfo(level).sympathy_stage; }
  /// The level that this total has reached.
  int GetLevelToExp(int sumExp) const;
  int GetExpToNextLevel(int currentLevel) const;
  int GetSumExp(int level) const;
  /// How much of the total was gathered within the level.
  int GetCurrentExp(int level, int userSumExp) const;
  /// These two throw if there is no such level.
  int GetMaxLevel() const;
  int GetSympathyLevelAtFirstChangingSympathyStage(int sympathyStage) const;

 private:
  RowMap<int, RovoraSympathyInfo> rows;
};

namespace DataManager {
inline const RovoraSympathyTable& rovoraSympathyTable() { return Table<RovoraSympathyTable>(); }
}  // namespace DataManager

}  // namespace velumen
