// The player's state in the tower, its tasks, the party that climbs, and the exchange of keys.

#include "sample/server/rules/rovora/Tower.h"

#include <algorithm>
#include <set>

#include "sample/server/Calendar.h"
#include "sample/server/Questions.h"
#include "sample/server/rules/event/Events.h"

namespace velumen::sample {
namespace {

constexpr int kDailyTowerTab = 1, kTowerTaskReceived = 2;
constexpr Status kTowerIsClosed{10051};

Json* RunningTower(Call& call) {
  Json& event = EventOnStage(call);
  return KindOf(event) == EventKind::tower && !HasEventEnded(call) ? &event : nullptr;
}

int TowerId(Call& call) { return TowerEvent(call).Get<int>("event_id"); }

Json FirstTowerState(Call& call, int event_id) {
  // The sample account is in the middle of its first tower, with a party.
  if (event_id == kTowerEvent && IsSampleAccount(call) && TowerEvent(call).Has("rovora_dungeon_party")) {
    Json state = SampleAnswer("rovoraInfo", call.now).value();
    state.Remove("status");
    return state;
  }
  return Json::Object(
      {{"rovora_common", Json::Object({{"sympathy_level", 1}, {"sympathy_exp", 0}})},
       {"rovora_tasks", Json::Array()},
       {"explore_get_reward_count", Json::Object()},
       {"beast_interaction_data", Json::Object({{"interaction_point", TowerNumber(2)},
                                                {"interaction_point_next_recover_time", nullptr},
                                                {"satiety_degree", TowerNumber(3)},
                                                {"common_command_next_recover_time", nullptr}})},
       {"transfer_dialog_flag", false},
       {"dungeon_data", Json::Object({{"start_flag", false},
                                      {"beast_flag", false},
                                      {"retry_count", 0},
                                      {"beast_blessing_type", 0},
                                      {"beast_blessing_clear_count", 0},
                                      {"total_clear_counts", Json::Object()},
                                      {"clear_counts", Json::Object()},
                                      {"limited_special_items", Json::Object()}})},
       {"dungeon_high_scores", Json::Object()}});
}

Json* FindTowerTask(Json& state, const Row& row) {
  for (Json& task : state["rovora_tasks"].Items()) {
    if (task.Get<int>("task_id") == row.Id() && task.Get<int>("no") == row.Int("no")) return &task;
  }
  return nullptr;
}

/// Adds the tasks that the player lacks, and begins the daily ones whose day is over anew.
void RenewTowerTasks(Json& state, int event_id, DateTime now) {
  for (const Row* row : RowsOf("RovoraTaskTable").Where("event_id", event_id)) {
    Json* task = FindTowerTask(state, *row);
    if (task && now < task->Get("achieved_end_time", DateTime::Max())) continue;
    Json fresh = Json::Object({{"task_id", row->Id()},
                               {"no", row->Int("no")},
                               {"status", 0},
                               {"progress", 0},
                               {"required_progress", row->Int("num")},
                               {"tab", row->Int("tab")},
                               {"reward_group_id", row->Int("reward_group_id")}});
    if (row->Int("tab") == kDailyTowerTab)
      fresh.Set("achieved_end_time", GameDay(now).AddHours(28).ToString());
    if (const int story = row->Int("rovora_scenario_id")) fresh.Set("rovora_scenario_id", story);
    (task ? *task : state["rovora_tasks"].Add({})) = fresh;
  }
}

/// `progress` gives a task's new progress by its row and its old one.
template <class Progress>
void MoveTowerTasks(Call& call, Progress progress) {
  for (const Row* row : RowsOf("RovoraTaskTable").Where("event_id", TowerId(call))) {
    Json& task = *FindTowerTask(TowerOf(call), *row);
    const int before = task.Get<int>("progress"), now = std::min(progress(*row, before), row->Int("num"));
    if (task.Get<int>("status") != 0 || now <= before) continue;
    task.Set("progress", now);
    const bool is_done = now == row->Int("num");
    if (is_done) task.Set("status", kTowerTaskReceived);
    ListAt(call.answer, is_done ? "!taskRovoraReceived" : "!taskRovora").Add(task);
    if (!is_done) continue;
    const Json presents = call.ledger.SendGroup(row->Int("reward_group_id"), "摺塔任務的獎勵");
    for (const Json& present : presents.Items()) ListAt(call.answer, "box_presents").Add(present);
    if (const int story = row->Int("rovora_scenario_id")) OpenTowerStory(call, "rovora", story);
  }
}

bool IsAboutTrust(const Row& task) { return task.Int("type") == 3 && task.Int("value_1") == 1; }

bool TowerTaskCounts(const Row& task, TowerDeed deed, int floor) {
  switch (task.Int("type")) {
    case 1:
      return deed == TowerDeed::Climb;
    case 2:
      return deed == TowerDeed::Climb && floor == task.Int("value_1");
    case 3:
      return deed == TowerDeed::Contact && !IsAboutTrust(task);
    case 4:
      return deed == TowerDeed::Explore;
    case 6:
      return deed == TowerDeed::Training;
    case 7:
      return deed == TowerDeed::Mission;
    case 14:
      return deed == TowerDeed::Boss;
    default:
      return false;
  }
}

/// Runs and fights count for the tower from the player's first visit on.
void HearDeedInTower(Call& call, const Deed& deed) {
  if (deed.kind != IraiType::ikusei && deed.kind != IraiType::training_play) return;
  const bool has_visited = call.Player().Kept("tower").Size() > 0;
  if (!has_visited || !RunningTower(call)) return;
  CountTowerTask(call, deed.kind == IraiType::ikusei ? TowerDeed::Training : TowerDeed::Mission, 0,
                 deed.times);
}

/// A climb is saved on its device alone, so it ends when the account moves to another.
bool EndClimbOfOtherDevice(Call& call) {
  const Account account = call.Player();
  if (account.HasSecret("tower device", call.device_id)) return false;
  const bool is_first_visit = account.FirstTime("tower visit");
  account.SetSecret("tower device", call.device_id);
  Json& climbs = TowerOf(call)["dungeon_data"];
  if (is_first_visit || !climbs.Get("start_flag", false)) return false;
  climbs.Set("start_flag", false);
  return true;
}

void TellTower(Call& call) {
  const bool has_ended_climb = EndClimbOfOtherDevice(call);
  for (const auto& [key, value] : TowerOf(call).Members()) call.answer.Set(key, value);
  call.answer.Set("transfer_dialog_flag", has_ended_climb);
  const int prologue = TowerRow().Int("prologue_id");
  if (Lists(OpenTowerStory(call, "rovora", prologue)["unread_ids"], prologue))
    call.answer.Set("prologue_id", prologue);
}

void ChangeClimbingParty(Call& call) {
  const auto party = call.body.Get<std::vector<int>>("dungeon_party");
  RefuseUnless(party.size() == 3 && !TowerOf(call)["dungeon_data"].Get("start_flag", false));
  std::set<int> characters;
  for (const int row_id : party) {
    if (row_id == -1) continue;
    const Row& mini = RowOf("MissionCharacterTable", call.ledger.Mini(row_id).Get<int>("mission_char_id"));
    RefuseUnless(characters.insert(mini.Int("chara_id")).second);
  }
  TowerEvent(call).Set("rovora_dungeon_party", party);
  const bool beast_follows = characters.contains(TowerRow().Int("character_id"));
  TowerOf(call)["dungeon_data"].Set("beast_flag", beast_follows);
  call.answer.Set("beast_flag", beast_follows);
}

void ExchangeTowerKeys(Call& call) {
  const int old_key = TowerNumber(kOldKey), count = call.body.Get<int>("exchange_key_count");
  const int key = RowOf("RovoraEventDataTable", TowerId(call)).Int("rovora_key_id");
  // The count that the player saw tells a request that is sent again from the next one.
  const int seen = call.body.Get<int>("original_key_count"), held = call.ledger.Held(old_key);
  RefuseUnless(count > 0 && (held == seen || held + std::int64_t{count} == seen));
  if (held == seen) {
    call.ledger.Pay(old_key, count);
    const Reward keys{RewardType::item, key, count * TowerNumber(kKeysForAnOldOne)};
    RefuseUnless(keys.count <= call.ledger.RoomFor(keys));
    call.ledger.Give(keys);
  }
  call.answer.Set("items", Json::Object({{std::to_string(old_key), call.ledger.Held(old_key)},
                                         {std::to_string(key), call.ledger.Held(key)}}));
}

/// While another event is on stage nothing keeps a player from parting with the tower's minis.
void ForgetPartedClimbers(Call& call) {
  Json* tower = RunningTower(call);
  if (!tower || !tower->Has("rovora_dungeon_party")) return;
  const Json::ItemList& minis = call.User()["mission_characters"].Items();
  for (Json& row_id : (*tower)["rovora_dungeon_party"].Items()) {
    if (std::ranges::none_of(minis, [&](const Json& mini) { return mini["row_id"] == row_id; })) row_id = -1;
  }
}

const Rules registered{{"game/rovoraInfo", TellTower, Rule::kOwnAnswer},
                       {"game/rovoraDungeonPartyUpdate", ChangeClimbingParty},
                       {"game/rovoraKeyExchange", ExchangeTowerKeys},
                       Before("game/home", ForgetPartedClimbers),
                       OnDeed(HearDeedInTower)};

}  // namespace

int TowerNumber(int id) { return RowOf("RovoraGlobalTable", id).Int("value"); }

const Row& TowerRow() { return RowOf("RovoraEventDataTable", kTowerEvent); }

Json& TowerEvent(Call& call) {
  Json* event = RunningTower(call);
  RefuseUnless(event, kTowerIsClosed);
  return *event;
}

bool IsTowerOver(Call& call) { return EventPeriod::Of(kTowerEvent, call.now).last < call.now; }

Json& TowerOf(Call& call) {
  const int event_id = TowerId(call);
  const std::string key = std::to_string(event_id), today = GameDay(call.now).ToString();
  Json& towers = call.Player().Kept("tower");
  if (!towers.Has(key))
    towers.Set(key, Json::Object({{"day", today}, {"state", FirstTowerState(call, event_id)}}));
  Json& state = towers[key]["state"];
  if (std::exchange(towers[key]["day"], today) != Json(today))
    state["dungeon_data"].Set("clear_counts", Json::Object());
  RenewTowerTasks(state, event_id, call.now);
  return state;
}

Json& OpenTowerStory(Call& call, const char* kind, int id) {
  Json& stories = call.User()["scenario_status"][kind];
  if (AddOnce(stories["unlocked_ids"], id)) AddOnce(stories["unread_ids"], id);
  return stories;
}

Json& ListAt(Json& holder, const char* key) {
  return holder.Has(key) ? holder[key] : holder.Set(key, Json::Array());
}

void AddSympathy(Call& call, int exp) {
  const Rows& levels = RowsOf("RovoraSympathyTable");
  Json& trust = TowerOf(call)["rovora_common"];
  const int total = std::min(trust.Get<int>("sympathy_exp") + exp, levels.back().Int("sum_exp"));
  const Row* reached = &*levels.begin();
  for (const Row& level : levels) {
    if (level.Int("sum_exp") <= total) reached = &level;
  }
  trust = Json::Object({{"sympathy_level", reached->Id()}, {"sympathy_exp", total}});
  for (const Row* talk : RowsOf("RovoraMiniTalkTable").Where("event_id", TowerId(call))) {
    if (talk->Int("sympathy_stage") <= reached->Int("sympathy_stage"))
      OpenTowerStory(call, "mini_talk", talk->Id());
  }
  MoveTowerTasks(call,
                 [&](const Row& task, int before) { return IsAboutTrust(task) ? reached->Id() : before; });
}

void CountTowerTask(Call& call, TowerDeed deed, int floor, int times) {
  MoveTowerTasks(call, [&](const Row& task, int before) {
    return TowerTaskCounts(task, deed, floor) ? before + times : before;
  });
}

}  // namespace velumen::sample
