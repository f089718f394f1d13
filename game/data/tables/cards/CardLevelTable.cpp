/*
 * Turns columns 1 to 4, the totals at which levels begin, into one curve per rarity. Experience is
 * first turned into a level number, then looked up as one, so both ways share the same fatal
 * error.
 */
#include "game/data/tables/cards/CardLevelTable.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/core/requests/ErrorManager.h"

namespace velumen {
namespace {

const RegisterTable<CardLevelTable> registered;

/// Damaged totals may lie further apart than an int can say.
int WrappingDifference(int a, int b) { return static_cast<int>(std::int64_t{a} - b); }

}  // namespace

void CardLevelTable::Read(const CSV& csv) {
  for (int rarity = 1; rarity <= std::ssize(curves); ++rarity) {
    int reached = 0;  // level 1 begins at 0, whatever its row says
    std::size_t next_row = 0;
    curves[rarity - 1].Read(csv, KeyAt{0}, Repeated::Refused, [&](SingleRow row) {
      // The next row's total closes this level: with 100 and 250 in rows 2 and 3, level 2 gets 250
      // and a step of 150. The last row repeats its own and gets 0.
      const int next = ++next_row < csv.size() ? csv[next_row][rarity].As<int>() : reached;
      const LevelInfo info{
          .level = row[0], .next_lv_exp_sum = next, .this_lv_exp_diff = WrappingDifference(next, reached)};
      max_exp = std::max(max_exp, next);
      reached = next;
      return info;
    });
  }
}

const CardLevelTable::LevelInfo& CardLevelTable::GetInfoByRank(int actual_rank, int rarity) const {
  if (const LevelInfo* info = Curve(rarity).Find(actual_rank)) return *info;
  log::Message("GetInfoByRank" + std::to_string(actual_rank));
  ErrorManager::Instance()->FatalError("00221");
  return EmptyRow<LevelInfo>();
}

const CardLevelTable::LevelInfo& CardLevelTable::GetInfoByExp(int actual_exp, int rarity) const {
  int level = 0;
  int begins_at = 0;
  for (const LevelInfo& info : Curve(rarity)) {
    if (actual_exp < begins_at) break;
    // The count is the level only while the rows run 1, 2, 3; a negative total leaves 0.
    ++level;
    begins_at = info.next_lv_exp_sum;
  }
  return GetInfoByRank(level, rarity);
}

float CardLevelTable::GetExpPercentual(int actual_exp, int rarity) const {
  const LevelInfo& info = GetInfoByExp(actual_exp, rarity);
  // A step of one would divide by zero below, where 249 between 100 and 250 gives 1 - 0/149.
  if (info.this_lv_exp_diff <= 1) return 0;
  const auto missing = static_cast<float>(info.next_lv_exp_sum - actual_exp - 1);
  return std::clamp(1 - missing / static_cast<float>(info.this_lv_exp_diff - 1), 0.0f, 1.0f);
}

const CardLevelTable::Levels& CardLevelTable::Curve(int rarity) const {
  return rarity >= 1 && rarity <= std::ssize(curves) ? curves[rarity - 1] : EmptyRow<Levels>();
}

}  // namespace velumen
