// A climb of the tower. The device plays it; the server hands out the map, sells continues, and believes the
// report from the top as far as the map allows.

#include <algorithm>

#include "engine/values/Random.h"
#include "sample/server/Refusal.h"
#include "sample/server/Rules.h"
#include "sample/server/books/Rows.h"
#include "sample/server/rules/event/Events.h"
#include "sample/server/rules/mission/Missions.h"
#include "sample/server/rules/rovora/Tower.h"

namespace velumen::sample {
namespace {

constexpr int kContinuePrice = 15, kMostContinues = 16;  // rows of "RovoraGlobalTable"
constexpr int kBattleRoom = 3, kBossRank = 4, kNormalChest = 1, kRareChest = 2, kMostChestsInARoom = 10;
enum Blessing { kMorePoints = 1, kMoreTrust, kKeysBack };

using RowList = std::vector<const Row*>;

RowList Narrowed(RowList rows, std::string_view column, int value) {
  std::erase_if(rows, [&](const Row* row) { return row->Int(column) != value; });
  return rows;
}

const Row& FirstOf(const RowList& rows) {
  RefuseUnless(!rows.empty());
  return *rows.front();
}

const Row& DrawOf(Call& call, const RowList& rows) {
  int sum = 0;
  for (const Row* row : rows) sum += row->Int("lottery_rate");
  int drawn = call.dice.Range(0, sum);
  for (const Row* row : rows) {
    if ((drawn -= row->Int("lottery_rate")) < 0) return *row;
  }
  return FirstOf(rows);
}

Json& Progress(Call& call) { return TowerOf(call)["dungeon_data"]; }
bool IsClimbing(Call& call) { return Progress(call).Get("start_flag", false); }
/// "dungeon_id", "map_id" and "key_rate" of the last climb that was begun, and its result once it has one.
Json& KeptClimb(Call& call) { return call.Player().Kept("climb"); }
int ClimbedEventId(Call& call) { return TowerEvent(call).Get<int>("event_id"); }
const Row& ClimbedEvent(Call& call) { return RowOf("RovoraEventDataTable", ClimbedEventId(call)); }
int Clears(Call& call, const char* kind, int floor) {
  return Progress(call)[kind].Get(std::to_string(floor), 0);
}

int AllClears(Call& call) {
  int clears = 0;
  for (const auto& [floor, count] : Progress(call)["total_clear_counts"].Members()) clears += count.As<int>();
  return clears;
}

std::vector<Json> Climbers(Call& call) {
  std::vector<Json> minis;
  for (const int row_id : TowerEvent(call).Get<std::vector<int>>("rovora_dungeon_party"))
    minis.push_back(call.ledger.Mini(row_id));
  return minis;
}

void StartClimb(Call& call) {
  const Row& floor = RowOf("RovoraDungeonData", call.body.Get<int>("dungeon_id"));
  const Row& rate = RowOf("RovoraDungeonKeyRateTable", call.body.Get<int>("key_rate_id"));
  const int daily_limit = floor.Int("clear_count_limit_per_day");
  RefuseUnless(std::ranges::count(floor.Ints("key_rate_ids"), rate.Id()) > 0 && Climbers(call).size() == 3);
  RefuseUnless(rate.Int("timed_open_flag") != 1 || call.now >= ClimbedEvent(call).Date("key_rate_open_time"));
  RefuseUnless(Clears(call, "total_clear_counts", floor.Int("key_dungeon")) >= floor.Int("key_clear_count"));
  RefuseUnless(daily_limit == 0 || Clears(call, "clear_counts", floor.Id()) < daily_limit);
  RefuseUnless(call.ledger.Held(ClimbedEvent(call).Int("rovora_key_id")) >=
               floor.Int("key_cost") * rate.Int("key_rate"));

  // Nothing has been paid, so a start that is sent again simply takes the place of the first.
  const int map_id =
      DrawOf(call, RowsOf("RovoraDungeonMapGroupTable").Where("map_group_id", floor.Int("map_group_id")))
          .Int("map_id");
  KeptClimb(call) =
      Json::Object({{"dungeon_id", floor.Id()}, {"map_id", map_id}, {"key_rate", rate.Int("key_rate")}});
  Progress(call).Set("start_flag", true);
  Progress(call).Set("retry_count", 0);
  Progress(call).Set("last_dungeon_id", floor.Id());
  call.answer.Set("rovora_common", TowerOf(call)["rovora_common"]);
  call.answer.Set("map_ids", Json::Array({map_id}));
  call.answer.Set("clear_count", Clears(call, "total_clear_counts", floor.Id()));
}

void StopClimb(Call& call) {
  Progress(call).Set("start_flag", false);
  Progress(call).Set("retry_count", 0);
  call.answer.Set("rovora_common", TowerOf(call)["rovora_common"]);
  call.answer.Set("dungeon_id", KeptClimb(call).Get("dungeon_id", 0));
}

void ContinueClimb(Call& call) {
  const int told = call.body.Get<int>("retry_count"), counted = Progress(call).Get("retry_count", 0);
  RefuseUnless(IsClimbing(call) && call.body.Get<int>("item_id") == kFreeStones &&
               (told == counted || told == counted - 1));
  // One less than the server's count: its last answer was lost, and this one is paid for.
  if (told == counted) {
    RefuseUnless(counted < RowOf("RovoraGlobalTable", kMostContinues).Int("value"));
    call.ledger.Pay(kFreeStones, RowOf("RovoraGlobalTable", kContinuePrice).Int("value"));
    Progress(call).Set("retry_count", counted + 1);
  }
  call.answer.Set("rovora_common", TowerOf(call)["rovora_common"]);
  call.answer.Set("items", Json::Object({{std::to_string(kFreeStones), call.ledger.Held(kFreeStones)},
                                         {std::to_string(kPaidStones), call.ledger.Held(kPaidStones)}}));
  call.answer.Set("retry_count", Progress(call)["retry_count"]);
  call.answer.Set("dungeon_id", KeptClimb(call).Get("dungeon_id", 0));
}

/// Goes through the reported rooms, sums up what they bring, and gives what their chests hold.
class Harvest {
 public:
  explicit Harvest(Call& call) : call(call) {
    for (const char* list : {"normal_items", "rare_items", "special_items", "box_presents"})
      call.answer.Set(list, Json::Array());
    Earn(floor);
    const RowList map = RowsOf("RovoraDungeonMap").Where("map_id", KeptClimb(call).Get<int>("map_id"));
    const Json& rooms = call.body["rovora_dungeon_result_data"]["1"];
    for (int phase = 1; phase <= map.back()->Int("phase_id"); ++phase) {
      const Json& room = rooms[std::to_string(phase)];
      TakeRoom(room,
               FirstOf(Narrowed(Narrowed(map, "phase_id", phase), "space_no", room.Get<int>("space_no"))));
    }
    if (call.dice.Range(0, 100) < floor.Int("special_drop_prob"))
      OpenChest("special_items",
                RowsOf("RovoraDropGroup")
                    .Where("rovora_drop_group_id", chests.Int("rovora_drop_group_id_special")));
  }

  Call& call;
  const Row& floor = RowOf("RovoraDungeonData", KeptClimb(call).Get<int>("dungeon_id"));
  const int key_rate = KeptClimb(call).Get<int>("key_rate");
  int points = 0, trust = 0, league = 0;

 private:
  void Earn(const Row& row) {
    points += row.Int("event_point") * key_rate;
    trust += row.Int("sympathy_exp") * key_rate;
    league += row.Int("sage_league_exp") * key_rate;
  }

  void TakeRoom(const Json& room, const Row& cell) {
    int group = ClimbedEvent(call).Int("rovora_drop_group_id_dungeon");
    if (cell.Int("quest_type") == kBattleRoom) {
      const int rank = room.Get<int>("disaster_rank");
      RefuseUnless(std::ranges::count(cell.Ints("disaster_ranks"), rank) > 0 && rank <= kBossRank);
      Earn(FirstOf(
          Narrowed(RowsOf("RovoraDungeonDisasterTable").Where("dungeon_id", floor.Id()), "rank", rank)));
      group = chests.Int("rovora_drop_group_id_disaster_" + std::to_string(rank));
    }
    if (const Json* meeting = room.Find("beast_interaction_no")) {
      const RowList meetings =
          RowsOf("RovoraQuestBeastInteractionTable").Where("event_id", ClimbedEventId(call));
      trust += FirstOf(Narrowed(meetings, "no", meeting->As<int>())).Int("sympathy_exp") * key_rate;
    }
    const int found = room.Get("drop_rarity_beast_skill", 0);
    for (const auto& [rarity, key, list] :
         {std::tuple{kNormalChest, "drop_n", "normal_items"}, {kRareChest, "drop_r", "rare_items"}}) {
      RefuseUnless(room.Get(key, 0) <= kMostChestsInARoom);
      for (int left = room.Get(key, 0) + (found == rarity); left > 0; --left)
        OpenChest(list,
                  Narrowed(RowsOf("RovoraDropGroup").Where("rovora_drop_group_id", group), "rarity", rarity));
    }
  }

  void OpenChest(const char* list, const RowList& kinds) {
    const Row& thing = DrawOf(
        call, RowsOf("RovoraDropItemTable").Where("drop_group_id", DrawOf(call, kinds).Int("drop_group_id")));
    // Of its four ids only the one of its type is not 0.
    Reward reward{RewardType{thing.Int("reward_type")},
                  thing.Int("item_id") + thing.Int("character_card_id") + thing.Int("mission_character_id") +
                      thing.Int("background_id"),
                  call.dice.Range(thing.Int("drop_num_min"), thing.Int("drop_num_max") + 1)};
    const Row* limit = LimitOf(reward);
    if (limit && !CountLimited(reward, *limit)) return;
    // The answer has no place for new cards and backgrounds but the present box.
    if (reward.type == RewardType::item) {
      if (!limit) reward.count *= key_rate;
      call.ledger.Give(reward);
    } else {
      call.answer["box_presents"].Add(call.ledger.SendPresent(reward, "登塔找到的寶物"));
    }
    call.answer[list].Add(reward.ToJson());
  }

  const Row* LimitOf(const Reward& reward) const {
    const RowList limits =
        Narrowed(Narrowed(RowsOf("RovoraSpeciapDropItemLimitTable").Where("event_id", ClimbedEventId(call)),
                          "type", static_cast<int>(reward.type)),
                 "item_id", reward.id);
    return limits.empty() ? nullptr : limits.front();
  }

  /// False if it has dropped as often as it may.
  bool CountLimited(const Reward& reward, const Row& limit) {
    Json& counts = call.Player().Kept("climb drops");
    const std::string key = limit.Text("event_id") + "/" + limit.Text("no");
    const int count = counts.Get(key, 0) + 1;
    if (count > limit.Int("drop_limit_num")) return false;
    counts.Set(key, count);
    if (count == limit.Int("drop_limit_num")) {
      Json& used_up = Progress(call)["limited_special_items"];
      (used_up.Has(limit.Text("type")) ? used_up[limit.Text("type")]
                                       : used_up.Set(limit.Text("type"), Json::Array()))
          .Add(reward.id);
    }
    return true;
  }

  const Row& chests =
      FirstOf(Narrowed(RowsOf("RovoraEventDungeonDropGroupTable").Where("event_id", ClimbedEventId(call)),
                       "dungeon_id", floor.Id()));
};

/// The share of an amount that the player's blessing adds, if it is of this type. Rounded up.
int Blessed(Call& call, Blessing type, int amount) {
  const Json& progress = Progress(call);
  if (!progress.Get("beast_flag", false) || progress.Get("beast_blessing_type", 0) != type) return 0;
  const RowList levels = RowsOf("RovoraBeastBlessingBonusTable").Where("type", type);
  const int level = std::min(progress.Get("beast_blessing_clear_count", 0) + 1, levels.back()->Int("level"));
  constexpr std::int64_t kWhole = 1'000'000;
  const std::int64_t share = std::int64_t{amount} * FirstOf(Narrowed(levels, "level", level)).Int("value");
  // Keys are few, so their share is a chance.
  return static_cast<int>((share + (type == kKeysBack ? call.dice.Range(0, kWhole) : kWhole - 1)) / kWhole);
}

void NoteHighScore(Call& call, int floor) {
  Json score = call.body["final_battle_score"];
  Json& scores = TowerOf(call)["dungeon_high_scores"];
  const Json* best = scores.Find(std::to_string(floor));
  if (best &&
      (*best)["final_battle_score"].Get<int>("damage_from_party") >= score.Get<int>("damage_from_party"))
    return;
  std::vector<int> minis, hps;
  for (const Json& mini : Climbers(call)) {
    minis.push_back(mini.Get<int>("mission_char_id"));
    int& hp = hps.emplace_back();
    for (const int param : mini.Get<std::vector<int>>("basic_params")) hp += param;
  }
  score.Set("char_ids", minis);
  score.Set("char_hps_max", hps);
  score.Set("char_hps_final", call.body["last_party_hps"]);
  scores.Set(std::to_string(floor), Json::Object({{"date", call.now.ToString()},
                                                  {"final_battle_score", score},
                                                  {"battle_report", call.body["battle_report"]}}));
}

void GiveClimbPoints(Call& call, int points) {
  int bonus_percent = 0;
  for (const Json& mini : Climbers(call))
    bonus_percent = std::max(bonus_percent, EventBonusPercent(call, mini));
  const int blessed = Blessed(call, kMorePoints, points), bonus = points * bonus_percent / 100;
  GiveEventPoints(call, points + blessed + bonus);
  call.answer.Set("event_point_data", Json::Object({{"get_event_pt", points},
                                                    {"beast_blessing_event_pt", blessed},
                                                    {"special_bonus_event_pt", bonus},
                                                    {"total_event_pt", points + blessed + bonus}}));
}

void GiveClimbTrust(Call& call, int trust) {
  if (!Progress(call).Get("beast_flag", false)) trust = 0;
  const int blessed = Blessed(call, kMoreTrust, trust);
  call.answer.Set("sympathy_data",
                  Json::Object({{"before_sympathy_exp", TowerOf(call)["rovora_common"]["sympathy_exp"]},
                                {"get_sympathy_exp", trust},
                                {"beast_blessing_sympathy_exp", blessed}}));
  AddSympathy(call, trust + blessed);
  call.answer.Set("rovora_common", TowerOf(call)["rovora_common"]);
}

void FinishClimb(Call& call) {
  if (!IsClimbing(call)) {
    // The answer was lost on its way: it is told again, and nothing is given.
    RefuseUnless(KeptClimb(call).Has("report") && KeptClimb(call)["report"] == call.body);
    call.answer = KeptClimb(call)["answer"];
    return;
  }
  if (const int blessing = call.body.Get("beast_blessing_type", 0)) {
    RefuseUnless(blessing >= kMorePoints && blessing <= kKeysBack);
    Progress(call).Set("beast_blessing_type", blessing);
    Progress(call).Set("beast_blessing_clear_count", AllClears(call));
  }
  const Harvest harvest(call);
  const int floor = harvest.floor.Id(), keys = harvest.floor.Int("key_cost") * harvest.key_rate;
  const int keys_back = Blessed(call, kKeysBack, keys);
  call.ledger.Pay(ClimbedEvent(call).Int("rovora_key_id"), keys - keys_back);
  call.answer.Set("return_key_count", keys_back);
  GiveClimbPoints(call, harvest.points);
  GiveClimbTrust(call, harvest.trust);
  AddLeaguePoints(call, harvest.league, std::nullopt);

  NoteHighScore(call, floor);
  for (const char* kind : {"total_clear_counts", "clear_counts"}) {
    const int clears = Clears(call, kind, floor) + 1;
    Progress(call)[kind].Set(std::to_string(floor), clears);
  }
  Progress(call).Set("start_flag", false);
  Progress(call).Set("retry_count", 0);
  CountTowerTask(call, TowerDeed::Climb, floor);
  CountTowerTask(call, TowerDeed::Boss, floor);
  call.ledger.Write(call.answer);
  KeptClimb(call).Set("report", call.body);
  KeptClimb(call).Set("answer", call.answer);
}

const Rules registered{{"game/rovoraDungeonStart", StartClimb, Rule::kOwnAnswer},
                       {"game/rovoraDungeonStop", StopClimb, Rule::kOwnAnswer},
                       {"game/rovoraDungeonContinue", ContinueClimb, Rule::kOwnAnswer},
                       {"game/rovoraDungeonResult", FinishClimb, Rule::kOwnAnswer}};

}  // namespace
}  // namespace velumen::sample
