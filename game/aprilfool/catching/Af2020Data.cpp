/*
 * Reads the rows of what may fall and when, and draws from them the list for one game.
 */
#include "game/aprilfool/catching/Af2020Data.h"

namespace velumen {
namespace {

const RegisterTable<AF2020ItemMotionTable> registered_motions;
const RegisterTable<AF2020ResultMessage> registered_messages;

}  // namespace

void AF2020ItemMotionTable::Read(const CSV& csv) {
  rows.Read(csv, [](SingleRow row) {
    return Info{.start_time = row[0], .end_time = row[1], .prob = row[2], .item = row[3]};
  });
}

// A row from 3 to 6 is tried at seconds 3, 4 and 5. The list follows the rows, so it need not be
// in order of time.
std::vector<AF2020ItemMotionTable::Appearance> AF2020ItemMotionTable::GetList(RandomSource& dice) const {
  std::vector<Appearance> list;
  for (const Info& row : rows) {
    for (int second = row.start_time; second < row.end_time; ++second) {
      if (dice.Range(0, 100) < row.prob) list.push_back({second, row.item});
    }
  }
  return list;
}

}  // namespace velumen
