/*
 * Converts between the total experience of trust, its levels and their stages. Each row gives the
 * total at which its level begins, and the level look-ups compare against that. For a level
 * without a row the experience getters answer kEndless, which callers must not add to.
 */
#include "game/rovora/tables/RovoraSympathyTable.h"

#include <algorithm>
#include <stdexcept>

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<RovoraSympathyTable> registered;

}  // namespace

void RovoraSympathyTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return RovoraSympathyInfo{.level = row[0],
                              .nextLevelExp = row[2],
                              .sum_exp = row[3],
                              .sympathy_stage = row[4],
                              .attack_prob = row[5],
                              .drop_prob = row[6],
                              .heal_prob = row[7],
                              .heal_count_limit = row[8]};
  });
}

int RovoraSympathyTable::GetLevelToExp(int sumExp) const {
  int reached = 0;
  // Relies on rows that come with rising totals and levels without gaps. If levels 1, 2 and 3
  // begin at 0, 100 and 250, a total of 120 stops at the third row and gives 2; 250 or more runs
  // through and gives 3.
  for (const RovoraSympathyInfo& row : rows) {
    if (row.sum_exp > sumExp) return row.level - 1;
    reached = row.level;
  }
  return reached;
}

int RovoraSympathyTable::GetExpToNextLevel(int currentLevel) const {
  // The cost of a rise stands in the row of the higher level. The comparison keeps the + 1 from
  // overflowing when the level is kEndless.
  const RovoraSympathyInfo* next = currentLevel < kEndless ? rows.Find(currentLevel + 1) : nullptr;
  return next ? next->nextLevelExp : kEndless;
}

int RovoraSympathyTable::GetSumExp(int level) const {
  const RovoraSympathyInfo* row = rows.Find(level);
  return row ? row->sum_exp : kEndless;
}

int RovoraSympathyTable::GetCurrentExp(int level, int userSumExp) const {
  const RovoraSympathyInfo* row = rows.Find(level);
  // A level that begins at 100 and a total of 120 give 20. A total below the level's beginning
  // gives a negative number.
  return row ? userSumExp - row->sum_exp : kEndless;
}

int RovoraSympathyTable::GetMaxLevel() const {
  // The maximum of an empty range is undefined, so this check must come first.
  if (rows.empty()) throw std::out_of_range("there are no levels of trust");
  return std::ranges::max(rows.Keys());
}

int RovoraSympathyTable::GetSympathyLevelAtFirstChangingSympathyStage(int sympathyStage) const {
  const std::vector<int> levels =
      FieldWhere(rows, &RovoraSympathyInfo::level, Is(&RovoraSympathyInfo::sympathy_stage, sympathyStage));
  if (levels.empty()) throw std::out_of_range("there is no stage of trust " + std::to_string(sympathyStage));
  // The lowest level wins whatever the order of the rows: for a stage that covers levels 5 to 7
  // this is 5.
  return std::ranges::min(levels);
}

}  // namespace velumen
