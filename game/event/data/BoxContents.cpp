/*
 * Reads the tables of boxes, prize groups and prizes, and joins them with the player's draws into
 * the state of one box. An event and a box number lead to a gacha id, that id to a group, and the
 * group to its prizes. `CanPlayBoxGachaCount` then limits a draw by what is left.
 */
#include "game/event/data/BoxContents.h"

#include <algorithm>

#include "game/data/player/events/EventBoxGachaInfo.h"

namespace velumen {
namespace {

const RegisterTable<EventGachaTable> boxes;
const RegisterTable<EventGachaGroupTable> box_groups;
const RegisterTable<EventGachaRewardTable> box_prizes;

}  // namespace

void EventGachaTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, [](SingleRow row) { return Info{row[2], row[3]}; });
}

EventGachaTable::Info EventGachaTable::GetInfo(EventId event, int num) const {
  const std::span<const Info> list = rows.Get(event);
  // Boxes are numbered from 1. A number outside the list gives an empty `Info`, not an error.
  return num >= 1 && num <= std::ssize(list) ? list[num - 1] : Info{};
}

void EventGachaGroupTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, [](SingleRow row) { return row[2].As<int>(); });
}

void EventGachaRewardTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, [](SingleRow row) { return Info{row[2], row[4], row[5]}; });
}

BoxContents::BoxContents(int gacha_id) {
  const std::span<const int> groups = DataManager::event_gacha_group_table().GetGachaGroupIdList(gacha_id);
  // An unknown id leaves a box without prizes.
  if (groups.empty()) return;
  for (const auto& row : DataManager::event_gacha_reward_table().GetRewardList(groups.front())) {
    const int drawn =
        DataManager::event_boxgacha_info().GetAcquiredReward(gacha_id, row.reward_group_id).count;
    prizes.push_back({row, row.pack_num - drawn});
    total += row.pack_num;
    remaining += row.pack_num - drawn;
    // One special prize drawn to the last piece is enough. Asking for `drawn > 0` keeps a prize
    // with a pack of zero from counting as drawn out.
    can_reset |= row.special_flag && drawn > 0 && drawn == row.pack_num;
  }
}

int CanPlayBoxGachaCount(int pieces, int required_piece_count, int remaining) {
  constexpr int kMostAtOnce = 10;
  if (required_piece_count < 1) return 0;
  // With 35 pieces at 10 each and 8 prizes left, the least of 3, 10 and 8 allows 3 draws. The
  // outer `max` keeps negative input from giving a negative count.
  return std::max(0, std::min({pieces / required_piece_count, kMostAtOnce, remaining}));
}

}  // namespace velumen
