/*
 * Reads the six tables of the continuous battle from CSV and answers the searches that need more
 * than a key. Each Read first drops the rows not enabled in column 1, then files the rest under a
 * key column. Tables with one row per key let a later row replace an earlier one; rewards and
 * dungeons keep all rows of an event together and are searched by id within it.
 */
#include "game/rovora/tables/DungeonTables.h"

#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<DungeonGlobal> dungeon_numbers;
const RegisterTable<DungeonSpace> dungeon_spaces;
const RegisterTable<DungeonReward> dungeon_rewards;
const RegisterTable<EventDungeon> dungeons;
const RegisterTable<DungeonEnemy> dungeon_enemies;
const RegisterTable<DungeonEffectType> dungeon_effects;

}  // namespace

void DungeonGlobal::Read(const CSV& csv) {
  CSV known = csv.Enabled(1);
  // Only ids 6 to 10 stay; 5 and 11 go. This comes before the reading below, so the value cells of
  // other ids are never read as whole numbers.
  std::erase_if(known, [](SingleRow row) {
    const int id = row[0];
    return id < continueManaIshi || id > PaidItemId;
  });
  rows.Read(known, KeyAt{0}, Repeated::LastWins, [](SingleRow row) { return row[3].As<int>(); });
}

void DungeonSpace::Read(const CSV& csv) {
  // A whole-number division: 1,250 becomes 12, and anything below 100 becomes 0.
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::LastWins,
            [](SingleRow row) { return Info{row[3], row[4], row[5].As<int>() / 100}; });
}

void DungeonReward::Read(const CSV& csv) {
  // The event stands in column 7 here, not in column 0 as in the table of dungeons.
  rows.Read(csv.Enabled(1), KeyAt{7}, [](SingleRow row) {
    return Info{.id = row[0],
                .title = row[2],
                .type = row[3],
                .value = row[4],
                .num = row[5],
                .reward_group_id = row[6]};
  });
}

const DungeonReward::Info& DungeonReward::GetInfo(int id) const {
  return FirstWhere(rows.Get(DataManager::event_info_list().GetEventId()), Is(&Info::id, id));
}

void EventDungeon::Read(const CSV& csv) {
  // The conditions and scenarios may be left empty, but the id, the name and the challenge item
  // may not.
  rows.Read(csv.Enabled(1), KeyAt{0}, [](SingleRow row) {
    return Info{.id = row[2],
                .name = row[3],
                .challenge_item_id = row[4],
                .challenge_item_num = row[5],
                .key_dungeon = row[6].MayBeEmpty(),
                .key_clear_count = row[7].MayBeEmpty(),
                .key_mission_chara_id = row[8].MayBeEmpty(),
                .prologue_scenario_id = row[11].MayBeEmpty(),
                .epilogue_scenario_id = row[12].MayBeEmpty()};
  });
}

const EventDungeon::Info& EventDungeon::GetInfo(EventId event, DungeonId id) const {
  return FirstWhere(rows.Get(event), Is(&Info::id, id));
}

const EventDungeon::Info& EventDungeon::GetInSessionInfo(DungeonId id) const {
  return GetInfo(DataManager::event_info_list().GetEventId(), id);
}

const std::string& EventDungeon::GetPrologueLevelName(EventId event, int scenarioId) const {
  // Should two dungeons of an event share a scenario, the first row gives the name.
  return FirstWhere(rows.Get(event), Is(&Info::prologue_scenario_id, scenarioId)).name;
}

const std::string& EventDungeon::GetEpilogueLevelName(EventId event, int scenarioId) const {
  return FirstWhere(rows.Get(event), Is(&Info::epilogue_scenario_id, scenarioId)).name;
}

void DungeonEnemy::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::LastWins,
            [](SingleRow row) { return Info{.name = row[2], .model_no = row[3]}; });
}

void DungeonEffectType::Read(const CSV& csv) {
  // Keyed by the effect type in column 2, so of several rows for one type the last gives the
  // description.
  rows.Read(csv.Enabled(1), KeyAt{2}, Repeated::LastWins,
            [](SingleRow row) { return row[3].As<std::string>(); });
}

}  // namespace velumen
