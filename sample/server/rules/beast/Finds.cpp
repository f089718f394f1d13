/*
 * Draws a find in two weighted steps, first a box from the group of the tower's row, then an item
 * in that box.
 */
#include "sample/server/rules/beast/Finds.h"

#include "engine/values/Random.h"
#include "sample/server/Refusal.h"
#include "sample/server/rules/rovora/Tower.h"

namespace velumen::sample {

const Row& DrawByRate(Call& call, std::span<const Row* const> rows) {
  int total = 0;
  for (const Row* row : rows) total += row->Int("lottery_rate");
  // With rates of 50, 30 and 20, a lot of 60 falls to 10 and then to -20, so the second row wins.
  int lot = call.dice.Range(0, total);
  for (const Row* row : rows) {
    if ((lot -= row->Int("lottery_rate")) < 0) return *row;
  }
  throw Refusal{};
}

Reward DrawFind(Call& call, std::string_view group_column) {
  const Row& box =
      DrawByRate(call, RowsOf("RovoraDropGroup").Where("rovora_drop_group_id", TowerRow().Int(group_column)));
  const Row& find =
      DrawByRate(call, RowsOf("RovoraDropItemTable").Where("drop_group_id", box.Int("drop_group_id")));
  return {RewardType::item, find.Int("item_id"),
          call.dice.Range(find.Int("drop_num_min"), find.Int("drop_num_max") + 1)};
}

}  // namespace velumen::sample
