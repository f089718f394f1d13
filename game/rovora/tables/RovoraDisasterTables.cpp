/*
 * Loads the tables that describe Disasters and answers lookups in them. They chain by id: a floor
 * and a rank give a disaster group, the group lists its Disasters with their weights, and each
 * disaster id leads to its name and strength. A second chain runs from an event through its ranks
 * to groups of traits, and from those to the traits. No Read compares its ids with another table,
 * so the data has to keep the chains whole.
 */
#include "game/rovora/tables/RovoraDisasterTables.h"

#include "game/data/tables/Search.h"
#include "game/rovora/tables/LenientRow.h"

namespace velumen {
namespace {

// These constants are never used by name; constructing them is their whole effect, so they must
// not be dropped.
const RegisterTable<RovoraDungeonDisasterTable> floor_disasters_registered;
const RegisterTable<RovoraDisasterGroupTable> disaster_groups_registered;
const RegisterTable<RovoraDisasterTable> disasters_registered;
const RegisterTable<RovoraDisasterRankTable> disaster_ranks_registered;
const RegisterTable<RovoraCharacteristicGroupTable> trait_groups_registered;

}  // namespace

void RovoraDungeonDisasterTable::Read(const CSV& csv) {
  // Column 2 decides whether a row is enabled and is not stored, so the group id comes from column
  // 3. In each Read of this file, the column passed to LenientlyEnabled is likewise the one that
  // the fields skip.
  info.Read(LenientlyEnabled(csv, 2), [](LenientRow row) {
    return Info{.dungeon_id = row[0],
                .rank = row[1],
                .disaster_group_id = row[3],
                .drop_min = row[4],
                .drop_max = row[5],
                .event_point = row[6],
                .sympathy_exp = row[7],
                .sage_league_exp = row[8]};
  });
}

const RovoraDungeonDisasterTable::Info& RovoraDungeonDisasterTable::GetInfo(DungeonId dungeon_id,
                                                                            int rank) const {
  // A floor has a row for each rank, so both values are needed to single one out.
  return FirstWhere(info, [&](const Info& row) { return row.dungeon_id == dungeon_id && row.rank == rank; });
}

void RovoraDisasterGroupTable::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 2), [](LenientRow row) {
    return Info{.disaster_group_id = row[0], .disaster_id = row[1], .lottery_rate = row[3]};
  });
}

const RovoraDisasterGroupTable::Info& RovoraDisasterGroupTable::GetInfo(int disaster_group_id,
                                                                        int disaster_id) const {
  return FirstWhere(info, [&](const Info& row) {
    return row.disaster_group_id == disaster_group_id && row.disaster_id == disaster_id;
  });
}

std::vector<RovoraDisasterGroupTable::Info> RovoraDisasterGroupTable::GetInfoList(
    int disaster_group_id) const {
  // Copies the rows out, weights included, so the caller can draw from them without touching the
  // table.
  return Where(info, Is(&Info::disaster_group_id, disaster_group_id));
}

void RovoraDisasterTable::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 1), [](LenientRow row) {
    return Info{.disaster_id = row[0],
                .name = row.Text(2),
                .model_no = row[3],
                .hp = row[4],
                .power_min = row[5],
                .power_max = row[6],
                .evasion_rate = row[7],
                .hit_rate = row[8]};
  });
}

const RovoraDisasterTable::Info& RovoraDisasterTable::GetInfo(int disaster_id) const {
  return FirstWhere(info, Is(&Info::disaster_id, disaster_id));
}

void RovoraDisasterRankTable::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 2), [](LenientRow row) {
    return Info{
        .event_id = row[0], .rank = row[1], .characteristic_group_id = row[3], .characteristic_prob = row[4]};
  });
}

const RovoraDisasterRankTable::Info& RovoraDisasterRankTable::GetInfo(EventId event_id, int rank) const {
  return FirstWhere(info, [&](const Info& row) { return row.event_id == event_id && row.rank == rank; });
}

std::vector<RovoraDisasterRankTable::Info> RovoraDisasterRankTable::GetInfoList(EventId event_id) const {
  return Where(info, Is(&Info::event_id, event_id));
}

std::vector<int> RovoraDisasterRankTable::GetCharacteristicGroupIds(EventId event_id) const {
  // These ids can be handed straight to RovoraCharacteristicGroupTable::GetCharacteristicIds to
  // get the traits of all the event's ranks.
  return FieldWhere(info, &Info::characteristic_group_id, Is(&Info::event_id, event_id));
}

void RovoraCharacteristicGroupTable::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 2), [](LenientRow row) {
    return Info{.characteristic_group_id = row[0], .no = row[1], .characteristic_id = row[3]};
  });
}

const RovoraCharacteristicGroupTable::Info& RovoraCharacteristicGroupTable::GetInfo(
    int characteristic_group_id, int no) const {
  // The number is unique only within its group, so the group id has to be part of the search.
  return FirstWhere(info, [&](const Info& row) {
    return row.characteristic_group_id == characteristic_group_id && row.no == no;
  });
}

std::vector<RovoraCharacteristicGroupTable::Info> RovoraCharacteristicGroupTable::GetInfo(
    int characteristic_group_id) const {
  // Without a number, the same name gives copies of the whole group instead of a reference to one
  // row.
  return Where(info, Is(&Info::characteristic_group_id, characteristic_group_id));
}

std::vector<CharacteristicId> RovoraCharacteristicGroupTable::GetCharacteristicIds(
    const std::vector<int>& group_ids) const {
  return FieldWhere(info, &Info::characteristic_id, [&](const Info& row) {
    // The count serves as a yes or no: any number above 0 selects the row. With groups {3, 3, 5},
    // a row of group 3 is tested once and selected once, so repeated ids in the argument add
    // nothing, nor does their order matter.
    return std::ranges::count(group_ids, row.characteristic_group_id);
  });
}

}  // namespace velumen
