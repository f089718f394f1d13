// What the testers' panel on the title grants. It shows with the next home answer.

#include <algorithm>

#include "engine/values/Strings.h"
#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"
#include "sample/tables/SampleTables.h"

namespace velumen::sample {
namespace {

/// A table's index, and the columns that are read here. The id is always the first.
struct Ranks {
  static constexpr int kTable = 1, kExpSoFar = 3;
};
struct Items {
  static constexpr int kTable = 4, kMost = 9;
};
struct Cards {
  static constexpr int kTable = 7, kMaxLevel = 8;
};
constexpr int kMinis = 10, kBackgrounds = 47;
constexpr int kMainStories = 19, kCardStories = 21, kEventStories = 24, kEpisodes = 33, kLoveStories = 60,
              kLoginStories = 90;

constexpr int kOfEveryItem = 2000;
constexpr int kMostSlots = 999;
constexpr int kHouseTutorialOver = 30;

using Cells = std::vector<std::string>;

std::vector<int> IdsOf(int table) {
  std::vector<int> ids;
  for (const Cells& row : ReadTable(table)) ids.push_back(ParseInt(row.at(0)));
  return ids;
}

Cells RowOf(const CsvTable& table, std::string_view id) {
  const auto found = std::ranges::find(table, id, [](const Cells& row) { return row.at(0); });
  if (found == table.end()) throw Refusal{Status::BadRequest};
  return *found;
}

bool AddOnce(Json& list, int id) {
  if (std::ranges::count(list.Items(), Json(id)) > 0) return false;
  list.Add(id);
  return true;
}

int NextRowId(const Json& rows) {
  int last = 0;
  for (const Json& row : rows.Items()) last = std::max(last, row.Get<int>("row_id"));
  return last + 1;
}

void GiveItem(Json& held, const Cells& item, std::int64_t count) {
  const std::int64_t most = ParseInt(item.at(Items::kMost));
  held.Set(item[0], static_cast<int>(std::clamp<std::int64_t>(held.Get(item[0], 0) + count, 0, most)));
}

void AddAllItems(Call& call) {
  for (const Cells& item : ReadTable(Items::kTable))
    GiveItem(call.Player().User()["items"], item, kOfEveryItem);
}

void AddItems(Call& call) {
  const CsvTable items = ReadTable(Items::kTable);
  for (const auto& [id, count] : call.body["items"].Members()) {
    GiveItem(call.Player().User()["items"], RowOf(items, id), count.As<int>());
  }
}

void AddBackgrounds(Call& call) {
  const Json* one = call.body.Find("background_id");
  if (one) RowOf(ReadTable(kBackgrounds), one->ToText());
  for (const int id : one ? std::vector{one->As<int>()} : IdsOf(kBackgrounds))
    AddOnce(call.Player().User()["background_ids"], id);
}

void AddCards(Call& call) {
  const CsvTable table = ReadTable(Cards::kTable);
  Json& user = call.Player().User();
  for (const Json& id : call.body["cards"].Items()) {
    Json& cards = user["character_cards"]["cards"];
    cards.Add(Json::Object({{"row_id", NextRowId(cards)},
                            {"card_id", id},
                            {"exp", 0},
                            {"level", 1},
                            {"max_level", ParseInt(RowOf(table, id.ToText()).at(Cards::kMaxLevel))},
                            {"limit_break_count", 0},
                            {"commu_bonus_rates", std::vector(5, 0)},
                            {"lock", false},
                            {"favorite", false},
                            {"get_time", call.now.ToString()}}));
    Json& album = user["character_card_album"];
    if (std::ranges::none_of(album.Items(), [&](const Json& page) { return page["card_id"] == id; })) {
      album.Add(Json::Object({{"card_id", id}, {"created_time", call.now.ToString()}}));
    }
  }
}

/// What a wish leaves open is as it is for the mini character of a first run.
void AddMinis(Call& call) {
  const CsvTable table = ReadTable(kMinis);
  const Json first = SampleAnswer("tutorialTrainingEnd", call.now).value()["mission_character"];
  Json& user = call.Player().User();
  for (const Json& wish : call.body["mission_chars"].Items()) {
    const std::string id = wish["mission_char_id"].ToText();
    // "One of each" counts through all numbers, and the table has gaps.
    if (std::ranges::none_of(table, [&](const Cells& row) { return row.at(0) == id; })) continue;
    Json mini = first;
    for (const auto& [key, value] : wish.Members()) {
      if (mini.Has(key) && !value.IsNull()) mini.Set(key, value);
    }
    mini.Set("row_id", NextRowId(user["mission_characters"]));
    mini.Set("get_time", call.now.ToString());
    user["mission_characters"].Add(mini);
    if (Json& album = user["mission_characters_album"]; !album.Has(id)) {
      album.Set(id, Json::Object({{"kakusei_count", 1}, {"created_time", call.now.ToString()}}));
    }
  }
}

void AddRankExp(Call& call) {
  const CsvTable ranks = ReadTable(Ranks::kTable);
  Json& params = call.Player().User()["params"];
  const std::int64_t exp =
      std::clamp<std::int64_t>(params.Get<std::int64_t>("rank_exp") + call.body.Get<int>("exp"), 0,
                               ParseInt(ranks.back().at(Ranks::kExpSoFar)));
  const auto rank = std::ranges::count_if(
      ranks, [&](const Cells& row) { return ParseInt(row.at(Ranks::kExpSoFar)) <= exp; });
  params.Set("rank_exp", static_cast<int>(exp));
  params.Set("rank", static_cast<int>(rank));
  params.Set("previous_rank", static_cast<int>(rank));
}

void MaximizeSlots(Call& call) {
  for (const char* key : {"max_character_cards", "max_mission_characters"})
    call.Player().User()["params"].Set(key, kMostSlots);
}

void Unlock(const Call& call, const char* kind, int table) {
  Json& all = call.Player().User()["scenario_status"];
  if (!all.Has(kind))
    all.Set(kind, Json::Object({{"unlocked_ids", Json::Array()}, {"unread_ids", Json::Array()}}));
  Json& stories = all[kind];
  for (const int id : IdsOf(table)) {
    if (AddOnce(stories["unlocked_ids"], id) && stories.Has("unread_ids")) AddOnce(stories["unread_ids"], id);
  }
}

void UnlockStories(Call& call) {
  Unlock(call, "main", kMainStories);
  Unlock(call, "card", kCardStories);
  Unlock(call, "event", kEventStories);
  Unlock(call, "login", kLoginStories);
}

void FinishBeginnersTasks(Call& call) {
  constexpr int kTasks = 45, kTab = 5, kGoal = 8;
  constexpr std::string_view kBeginners = "6";
  constexpr int kDone = 1;
  for (const Cells& row : ReadTable(kTasks)) {
    if (row.at(kTab) != kBeginners) continue;
    for (Json& task : call.Player().User()["tasks"].Items()) {
      if (task["task_id"].ToText() != row[0] || task.Get<int>("status") >= kDone) continue;
      task.Set("status", kDone);
      task.Set("progress", ParseInt(row.at(kGoal)));
    }
  }
}

}  // namespace

void AddDebugRules(Rules& rules) {
  rules["debug/addAllItem"] = {AddAllItems};
  rules["debug/addItem"] = {AddItems};
  rules["debug/addBackground"] = {AddBackgrounds};
  rules["debug/addCharacterCards"] = {AddCards};
  rules["debug/addMissionChar"] = {AddMinis};
  rules["debug/addRankExp"] = {AddRankExp};
  rules["debug/maximizeCardAndCharSlot"] = {MaximizeSlots};
  rules["debug/scenarioDebug"] = {UnlockStories};
  rules["debug/openAffectionScenario"] = {[](Call& call) { Unlock(call, "affection", kLoveStories); }};
  rules["debug/openCharEpiAll"] = {[](Call& call) { Unlock(call, "resin", kEpisodes); }};
  rules["debug/finishNewComerTasks"] = {FinishBeginnersTasks};
  rules["debug/finishWizardsHouseTutorial"] = {
      [](Call& call) { call.Player().User().Set("wizards_house_tutorial_status", kHouseTutorialOver); }};
}

}  // namespace velumen::sample
