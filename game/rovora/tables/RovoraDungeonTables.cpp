/*
 * Loads the tables that describe the tower's floors and their maps, and answers lookups in them. A
 * floor leads by its map group id to candidate maps with weights, and each map consists of cells
 * placed by phase and space. A floor also carries a list of key rate ids, which the key rate table
 * resolves into rows sorted by rate. Floors can be asked for by id or by position, and the daily
 * floor is recognised by its clear limit.
 */
#include "game/rovora/tables/RovoraDungeonTables.h"

#include <stdexcept>

#include "game/data/tables/Search.h"
#include "game/rovora/tables/LenientRow.h"

namespace velumen {
namespace {

// These constants are not used by name; their construction is what counts.
const RegisterTable<RovoraDungeonData> floors_registered;
const RegisterTable<RovoraDungeonKeyRateTable> key_rates_registered;
const RegisterTable<RovoraDungeonMap> maps_registered;
const RegisterTable<RovoraDungeonQuestTable> room_kinds_registered;
const RegisterTable<RovoraDungeonMapGroupTable> map_groups_registered;
const RegisterTable<RovoraQuestSkillTable> quest_skills_registered;

}  // namespace

void RovoraDungeonData::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 1), [](LenientRow row) {
    // The key rates are checked and read through the strict row, unlike the other columns. The
    // check comes first, so a floor with an empty list is refused before its row is built.
    if (row.strict[17].Text().empty()) row.strict[17].Refuse("no key rates");
    return Info{.dungeon_id = row[0],
                .name = row.Text(2),
                .key_cost = row[3],
                .key_dungeon = row[4],
                .key_clear_count = row[5],
                .map_group_id = row[6],
                .event_point = row[7],
                .sympathy_exp = row[8],
                .sage_league_exp = row[9],
                .clear_count_limit_per_day = row[10],
                .special_drop_prob = row[11],
                .trap_damage_min = row[12],
                .trap_damage_max = row[13],
                .floor_count = row[14],
                .recommend_min_param = row[15],
                .boss_disaster_id = row[16],
                .key_rate_ids = row.strict[17]};
  });
}

const RovoraDungeonData::Info& RovoraDungeonData::GetInfo(DungeonId dungeon_id) const {
  return FirstWhere(info, Is(&Info::dungeon_id, dungeon_id));
}

const RovoraDungeonData::Info& RovoraDungeonData::GetInfo(int index) const {
  // An int means a position here, while the overload above takes an id. With three floors, 0 to 2
  // are valid and 3 throws. The check has to come first, because indexing from begin() has no
  // bounds check of its own.
  if (index < 0 || index >= info.size())
    throw std::out_of_range("there is no floor at " + std::to_string(index));
  return info.begin()[index];
}

// A view of the table's own rows, not a copy, so it must not outlive them.
std::span<const RovoraDungeonData::Info> RovoraDungeonData::GetAllInfos() const { return info; }

const RovoraDungeonData::Info& RovoraDungeonData::GetDailyInfo() const {
  // The limit itself is the condition: with limits 0, 0 and 3, the third floor is the daily one.
  return FirstWhere(info, &Info::clear_count_limit_per_day);
}

int RovoraDungeonData::GetDailyIndex() const {
  // The lower bound keeps the index from becoming negative: a number of 3 gives 2, while 1 and 0
  // both give 0. A result of 0 therefore does not prove that a daily floor exists.
  return std::max(NumberWhere(info, &Info::clear_count_limit_per_day) - 1, 0);
}

int RovoraDungeonData::GetRoomCount() const { return info.size(); }

int RovoraDungeonData::GetKeyClearCount(DungeonId dungeon_id) const {
  return GetInfo(dungeon_id).key_clear_count;
}

void RovoraDungeonKeyRateTable::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 1), [](LenientRow row) {
    // Only exactly 1 sets the flag; 0 and 2 both leave it false.
    return Info{.id = row[0], .key_rate = row[2], .timed_open_flag = row[3].value == 1};
  });
}

const RovoraDungeonKeyRateTable::Info& RovoraDungeonKeyRateTable::GetInfo(int id) const {
  return FirstWhere(info, Is(&Info::id, id));
}

std::vector<RovoraDungeonKeyRateTable::Info> RovoraDungeonKeyRateTable::GetInfo(
    const std::vector<int>& keyRateIds) const {
  std::vector<Info> rates =
      Where(info, [&](const Info& row) { return std::ranges::count(keyRateIds, row.id); });
  // Sorts the copies from the lowest rate up, so rates 50, 10, 50 come out as 10, 50, 50, with the
  // two equal rows in their former order. Ids without a row are simply missing from the result.
  std::ranges::stable_sort(rates, {}, &Info::key_rate);
  return rates;
}

void RovoraDungeonMap::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 3), [](LenientRow row) {
    return Info{.map_id = row[0],
                .phase_id = row[1],
                .space_no = row[2],
                .quest_type = row[4],
                .boss_flag = row[5],
                .disaster_ranks = row.List(6)};
  });
}

std::vector<RovoraDungeonMap::Info> RovoraDungeonMap::GetMap(MapId map_id) const {
  return Where(info, Is(&Info::map_id, map_id));
}

RovoraDungeonMap::Info RovoraDungeonMap::GetInfo(MapId map_id, int phase_id, int space_no) const {
  const Info* cell = FindWhere(info, [&](const Info& row) {
    return row.map_id == map_id && row.phase_id == phase_id && row.space_no == space_no;
  });
  // A cell absent from the data is no error: the caller gets one with the requested position and
  // default values elsewhere. That is why this method returns by value, as a reference to the
  // made-up cell would dangle.
  return cell ? *cell : Info{.map_id = map_id, .phase_id = phase_id, .space_no = space_no};
}

void RovoraDungeonQuestTable::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 1),
            [](LenientRow row) { return Info{.id = row[0], .name = row.Text(2), .icon = row.Text(3)}; });
}

const RovoraDungeonQuestTable::Info& RovoraDungeonQuestTable::GetInfo(int id) const {
  return FirstWhere(info, Is(&Info::id, id));
}

void RovoraDungeonMapGroupTable::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 2), [](LenientRow row) {
    return Info{.map_group_id = row[0], .map_id = row[1], .lottery_rate = row[3]};
  });
}

const RovoraDungeonMapGroupTable::Info& RovoraDungeonMapGroupTable::GetInfo(int map_group_id,
                                                                            int map_id) const {
  // A map can belong to several groups with a different weight in each, so both ids are compared.
  return FirstWhere(
      info, [&](const Info& row) { return row.map_group_id == map_group_id && row.map_id == map_id; });
}

void RovoraQuestSkillTable::Read(const CSV& csv) {
  // Column 2 is the enabling flag, so the value comes from column 3.
  info.Read(LenientlyEnabled(csv, 2),
            [](LenientRow row) { return Info{.dungeon_id = row[0], .type = row[1], .value = row[3]}; });
}

const RovoraQuestSkillTable::Info& RovoraQuestSkillTable::GetInfo(DungeonId dungeon_id,
                                                                  RovoraSkillType type) const {
  // A floor can have a row for each skill type, and the pair selects one.
  return FirstWhere(info, [&](const Info& row) { return row.dungeon_id == dungeon_id && row.type == type; });
}

}  // namespace velumen
