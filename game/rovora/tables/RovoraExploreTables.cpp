/*
 * Reads the places for exploring and the lengths of time offered at each. The two tables are
 * joined by the slot id: a slot has one row in the first and may have several in the second, told
 * apart by slot_time_no.
 */
#include "game/rovora/tables/RovoraExploreTables.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<RovoraExploreSlotTable> explore_slots_registered;
const RegisterTable<RovoraExploreSlotTimeTable> explore_times_registered;

}  // namespace

void RovoraExploreSlotTable::Read(const CSV& csv) {
  // An empty limit cell is allowed and becomes kNoLimit, so it stays distinct from a written 0.
  rows.Read(csv.Enabled(1), [](SingleRow row) {
    return SlotDateInfo{.slot_id = row[0],
                        .slot_type = row[2],
                        .slot_name = row[3],
                        .reward_count_limit = row[4].Optional(kNoLimit)};
  });
}

std::vector<RovoraExploreSlotTable::SlotDateInfo> RovoraExploreSlotTable::GetInfoList() const {
  // Leaves out a row only if all its fields are at their defaults: ids 0, name empty, limit 0.
  return Where(rows, [](const SlotDateInfo& slot) { return slot != SlotDateInfo{}; });
}

const RovoraExploreSlotTable::SlotDateInfo& RovoraExploreSlotTable::GetSlotInfo(int slot_id) const {
  return FirstWhere(rows, Is(&SlotDateInfo::slot_id, slot_id));
}

int RovoraExploreSlotTable::GetRewardCountLimit(int slot_id) const {
  // Looks for the row itself because the empty row from GetSlotInfo would give a limit of 0, which
  // is not the same as kNoLimit.
  const SlotDateInfo* slot = FindWhere(rows, Is(&SlotDateInfo::slot_id, slot_id));
  return slot ? slot->reward_count_limit : kNoLimit;
}

void RovoraExploreSlotTimeTable::Read(const CSV& csv) {
  // The boost's cell holds a factor, and the field holds what it adds in per cent: 1.5 becomes 50,
  // and 1 becomes 0.
  rows.Read(csv.Enabled(2), [](SingleRow row) {
    return SlotTimeDateInfo{.id = row[0],
                            .slot_time_no = row[1],
                            .explore_time_minutes = row[3],
                            .consume_tp = row[4],
                            .consume_mp = row[5],
                            .mp_reward_prob = (row[6].As<float>() - 1) * 100,
                            .rovora_key_count = row[7],
                            .user_exp = row[8],
                            .sympathy_exp = row[9],
                            .drop_box_min = row[10],
                            .drop_box_max = row[11]};
  });
}

std::vector<RovoraExploreSlotTimeTable::SlotTimeDateInfo> RovoraExploreSlotTimeTable::GetSlotTimeDateInfoList(
    int slot_id) const {
  return Where(rows, Is(&SlotTimeDateInfo::id, slot_id));
}

const RovoraExploreSlotTimeTable::SlotTimeDateInfo& RovoraExploreSlotTimeTable::GetSlotTimeDateInfo(
    int slot_id, int slot_time_no) const {
  // Both numbers are needed, as slot_time_no only tells apart the rows of one slot. If none fits,
  // the result is the empty row.
  return FirstWhere(rows, [&](const SlotTimeDateInfo& row) {
    return row.id == slot_id && row.slot_time_no == slot_time_no;
  });
}

}  // namespace velumen
