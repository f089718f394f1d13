/*
 * Fills the run's tables from CSV rows and turns a score into a rank. The global table goes by row
 * number alone, so a row added or moved in the data shifts the meaning of those after it.
 */
#include "game/aprilfool/bike/Af2021Data.h"

#include <algorithm>

namespace velumen {
namespace {

const RegisterTable<AF2021Global> registered_global;
const RegisterTable<AF2021ItemMotionTable> registered_motions;
const RegisterTable<AF2021ResultMessage> registered_messages;

}  // namespace

void AF2021Global::Read(const CSV& csv) {
  for (std::size_t row = 0; row < csv.size(); ++row) {
    const Cell cell = csv[row][1];
    if (row < 7) {
      occurrence.push_back(cell.As<int>());
    } else if (row < 14) {
      occurrenceProb.push_back(cell.As<float>());
    } else if (row < 18) {
      rankPoint.push_back(cell.As<int>());
    } else {
      (row == 18 ? heartPoint : row == 19 ? scoreIncrease : staminaSpeed) = cell.As<int>();
    }
  }
}

// With limits 400, 300, 200, 100 a score of 250 gives 2. One below them all gives their count,
// here 4.
int AF2021Global::GetRankIndex(int score) const {
  const auto reached = std::ranges::find_if(rankPoint, [score](int limit) { return limit <= score; });
  return static_cast<int>(reached - rankPoint.begin());
}

void AF2021ItemMotionTable::Read(const CSV& csv) {
  for (const SingleRow row : csv) infos.push_back({.start_time = row[0], .prob = row[1], .item = row[2]});
}

}  // namespace velumen
