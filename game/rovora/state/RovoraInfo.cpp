/*
 * Turns the server's JSON about the tower into plain records and answers questions about them.
 * SetResponse builds a whole RovoraInfo through the Read functions and puts it into the shared
 * record behind `DataManager::rovora_info()`. The getters then look counts and scores up, while
 * TaskUpdate and ReflectCurrentSympathy change parts of it in place. Fields read with plain square
 * brackets are expected in the answer; those read through Find, Has or OptionalLooseInt may be
 * missing.
 */
#include "game/rovora/state/RovoraInfo.h"

#include <algorithm>

#include "game/data/AnswerReaders.h"
#include "game/data/LooseJson.h"
#include "game/data/player/events/TowerMinis.h"
#include "game/rovora/tables/RovoraSympathyTable.h"

namespace velumen {
namespace {

/// Of an object whose keys are numbers. An empty one may come as an empty list.
template <class Key, class Read>
auto ReadNumberedMembers(const Json& object, Read read) {
  std::map<Key, decltype(read(object))> map;
  // Returns before Members() is asked for, because an empty list has none: `"clear_counts":[]`
  // simply gives an empty map.
  if (object.Size() == 0) return map;
  // JSON keys are text, so "2" becomes the number 2 and then the key type, which may be an enum
  // such as RewardType.
  for (const auto& [key, value] : object.Members()) map[static_cast<Key>(LooseInt(key))] = read(value);
  return map;
}

// Looks up with find, so asking for an unknown key neither fails nor adds an entry. The result is
// a copy: 0 for a map of counts, a default record for a map of records.
template <class Map>
typename Map::mapped_type EntryOrEmpty(const Map& map, typename Map::key_type key) {
  const auto found = map.find(key);
  return found == map.end() ? typename Map::mapped_type{} : found->second;
}

// A null stands for "no time"; anything else has to be a readable time.
std::optional<DateTime> TimeOrNone(const Json& value) {
  return value.IsNull() ? std::nullopt : std::optional(value.As<DateTime>());
}

DungeonData ReadDungeonData(const Json& data) {
  // A missing flag counts as false, and a missing number below as 0, so an answer may leave out
  // what does not apply. The maps of clear counts and special items have no such fallback.
  const auto flag = [&](const char* key) { return data.Find(key) && LooseBool(data[key]); };
  const auto number = [&](const char* key) { return OptionalLooseInt(data, key).value_or(0); };
  return {.start_flag = flag("start_flag"),
          .beast_flag = flag("beast_flag"),
          .retry_count = number("retry_count"),
          .beast_blessing_type = RovoraBeastBlessingType{number("beast_blessing_type")},
          .beast_blessing_clear_count = number("beast_blessing_clear_count"),
          .total_clear_counts = ReadNumberedMembers<DungeonId>(data["total_clear_counts"], LooseInt),
          .clear_counts = ReadNumberedMembers<DungeonId>(data["clear_counts"], LooseInt),
          .last_dungeon_id = OptionalLooseInt(data, "last_dungeon_id").value_or(-1),
          .limited_special_items =
              ReadNumberedMembers<RewardType>(data["limited_special_items"], LooseInts<int>)};
}

DungeonHighScore ReadHighScore(const Json& score) {
  const Json& last = score["final_battle_score"];
  DungeonHighScore best{.date = score.Get<DateTime>("date"),
                        .finalBattleScore = {.party_power = LooseInt(last["party_power"]),
                                             .skill_bonus_power = LooseInt(last["skill_bonus_power"]),
                                             .damage_from_party = LooseInt(last["damage_from_party"]),
                                             .char_ids = LooseInts(last["char_ids"]),
                                             .char_hps_max = LooseInts(last["char_hps_max"]),
                                             .char_hps_final = LooseInts(last["char_hps_final"])}};
  // Keeps the order of the answer. The two skill values change their names here:
  // "skill_bonus_power" becomes the attack value and "skill_bonus_damage_down" the defence value.
  // A battle without one of them gets 0 for it.
  for (const Json& battle : score["battle_report"].Items()) {
    best.battleReport.push_back(
        {.disaster_id = LooseInt(battle["disaster_id"]),
         .party_power = LooseInt(battle["party_power"]),
         .damage_from_party = LooseInt(battle["damage_from_party"]),
         .damage_from_disaster = LooseInt(battle["damage_from_disaster"]),
         .attack_skill_value = OptionalLooseInt(battle, "skill_bonus_power").value_or(0),
         .defence_skill_value = OptionalLooseInt(battle, "skill_bonus_damage_down").value_or(0),
         .turn_count = LooseInt(battle["turn_count"])});
  }
  return best;
}

}  // namespace

RovoraCommon RovoraCommon::Read(const Json& common) {
  return {LooseInt(common["sympathy_level"]), LooseInt(common["sympathy_exp"])};
}

// The end time may be absent or null, and both give none. The three optional numbers stay empty
// instead of becoming 0, so that a caller can tell "not told" from a real 0.
UserRovoraTask UserRovoraTask::Read(const Json& task) {
  return {.task_id = LooseInt(task["task_id"]),
          .no = LooseInt(task["no"]),
          .status = LooseInt(task["status"]),
          .progress = LooseInt(task["progress"]),
          .required_progress = LooseInt(task["required_progress"]),
          .achieved_end_time =
              task.Has("achieved_end_time") ? TimeOrNone(task["achieved_end_time"]) : std::nullopt,
          .tab = OptionalLooseInt(task, "tab"),
          .reward_group_id = OptionalLooseInt(task, "reward_group_id"),
          .rovora_scenario_id = OptionalLooseInt(task, "rovora_scenario_id")};
}

BeastInteractionData BeastInteractionData::Read(const Json& data) {
  return {LooseInt(data["interaction_point"]), TimeOrNone(data["interaction_point_next_recover_time"]),
          LooseInt(data["satiety_degree"]), TimeOrNone(data["common_command_next_recover_time"])};
}

// Key and floor start at 1 here, while a RovoraInfo made without an answer has 0 for both. As the
// whole record is replaced by each answer, choices made earlier with SetUseKeyID or
// SetPlayDungeonId are lost and have to be made again.
RovoraInfo::RovoraInfo(const Json& answer)
    : rovora_common(RovoraCommon::Read(answer["rovora_common"])),
      explore_get_reward_count(ReadNumberedMembers<int>(answer["explore_get_reward_count"], LooseInt)),
      beast_interaction_data(BeastInteractionData::Read(answer["beast_interaction_data"])),
      transfer_dialog_flag(LooseBool(answer["transfer_dialog_flag"])),
      prologue_id(OptionalLooseInt(answer, "prologue_id")),
      dungeon_data(ReadDungeonData(answer["dungeon_data"])),
      useKeyId(1),
      playDungeonId{1} {
  for (const Json& task : answer["rovora_tasks"].Items()) rovora_tasks.push_back(UserRovoraTask::Read(task));
  // Without this member the map of high scores stays empty, and GetHighScore gives an empty score
  // for every floor.
  if (const Json* scores = answer.Find("dungeon_high_scores"))
    dungeon_high_scores = ReadNumberedMembers<DungeonId>(*scores, ReadHighScore);
}

int RovoraInfo::GetClearCountPerDay(DungeonId id) const {
  return EntryOrEmpty(dungeon_data.clear_counts, id);
}

int RovoraInfo::GetTotalClearCount(DungeonId id) const {
  return EntryOrEmpty(dungeon_data.total_clear_counts, id);
}

// Sums over all floors, from the lasting counts and not from today's.
int RovoraInfo::GetTotalClearCount() const {
  int sum = 0;
  for (const auto& [id, clears] : dungeon_data.total_clear_counts) sum += clears;
  return sum;
}

DungeonHighScore RovoraInfo::GetHighScore(DungeonId id) const {
  return EntryOrEmpty(dungeon_high_scores, id);
}

int RovoraInfo::GetExploreGetRewardCount(int slot_id) const {
  return EntryOrEmpty(explore_get_reward_count, slot_id);
}

// Level and total are replaced together, so they cannot drift apart. The argument is the new
// total, not the amount gained.
void RovoraInfo::ReflectCurrentSympathy(int total_exp) {
  rovora_common = {DataManager::rovoraSympathyTable().GetLevelToExp(total_exp), total_exp};
}

void RovoraInfo::TaskUpdate(const Json& answer) {
  // The order matters: the received tasks come second, so when both lists tell of the same task,
  // the received state is the one that remains.
  for (const char* key : {"!taskRovora", "!taskRovoraReceived"}) {
    for (const Json& told : DataManager::OptionalItems(answer, key)) {
      const UserRovoraTask task = UserRovoraTask::Read(told);
      // A task is known only if both numbers match; task 1 with no 1 and task 1 with no 2 are
      // separate entries. Unknown ones are appended, which can move the vector's contents, so keep
      // no reference to a task across this call.
      const auto known = std::ranges::find_if(rovora_tasks, [&](const UserRovoraTask& other) {
        return other.task_id == task.task_id && other.no == task.no;
      });
      (known == rovora_tasks.end() ? rovora_tasks.emplace_back() : *known) = task;
    }
  }
}

void RovoraInfoApi::SetResponse(const Json& answer) {
  // The new record is complete before it is assigned. If reading fails on the way, the previous
  // one stays as it was and the flag below is not touched either.
  DataManager::rovora_info() = RovoraInfo(answer);
  // The mini characters' record keeps its own copy of this flag, taken from the fresh data; a
  // later change of start_flag alone does not reach it.
  DataManager::tower_minis().dungeon_started = DataManager::rovora_info().dungeon_data.start_flag;
}

}  // namespace velumen
