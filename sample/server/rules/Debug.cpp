// What the testers' panel on the title grants. It shows with the next home answer.

#include <algorithm>

#include "engine/values/Strings.h"
#include "sample/server/Rules.h"
#include "sample/server/books/Tasks.h"

namespace velumen::sample {
namespace {

constexpr int kOfEveryItem = 2000;
constexpr int kMostSlots = 999;
constexpr int kHouseTutorialOver = 30;

/// As many as fit: a tester does not want the rest in the present box. A negative count takes away.
void Grant(Ledger& ledger, int item_id, int count) {
  const int room = ledger.RoomFor({RewardType::item, item_id});
  if (count < 0) return ledger.Pay(item_id, -std::max(count, -ledger.Held(item_id)));
  ledger.GiveItem(item_id, std::min(count, room));
}

void GrantAllItems(Call& call) {
  for (const Row& item : RowsOf("ItemTable")) Grant(call.ledger, item.Id(), kOfEveryItem);
}

void GrantItems(Call& call) {
  for (const auto& [id, count] : call.body["items"].Members())
    Grant(call.ledger, TryParseInt(id).value_or(0), count.As<int>());
}

void GrantBackgrounds(Call& call) {
  if (const Json* one = call.body.Find("background_id"))
    return call.ledger.Give({RewardType::background, one->As<int>()});
  for (const Row& background : RowsOf("BackgroundTable"))
    call.ledger.Give({RewardType::background, background.Id()});
}

void GrantCards(Call& call) {
  for (const int id : call.body.Get<std::vector<int>>("cards")) call.ledger.AddCard(id);
}

void GrantMinis(Call& call) {
  for (const Json& wish : call.body["mission_chars"].Items()) {
    // "One of each" counts through all numbers, and the table has gaps.
    const int id = wish.Get<int>("mission_char_id");
    if (RowsOf("MissionCharacterTable").Find(id)) call.ledger.AddMini(id, wish);
  }
}

void MaximizeSlots(Call& call) {
  for (const char* key : {"max_character_cards", "max_mission_characters"})
    call.ledger.Params().Set(key, kMostSlots);
}

void UnlockAllOf(const Call& call, const char* kind, const char* table) {
  Json& all = call.User()["scenario_status"];
  if (!all.Has(kind))
    all.Set(kind, Json::Object({{"unlocked_ids", Json::Array()}, {"unread_ids", Json::Array()}}));
  Json& stories = all[kind];
  for (const Row& story : RowsOf(table)) {
    if (AddOnce(stories["unlocked_ids"], story.Id()) && stories.Has("unread_ids"))
      AddOnce(stories["unread_ids"], story.Id());
  }
}

void UnlockStories(Call& call) {
  UnlockAllOf(call, "main", "MainScenarioTable");
  UnlockAllOf(call, "card", "CharaScenarioTable");
  UnlockAllOf(call, "event", "EventScenarioTable");
  UnlockAllOf(call, "login", "LoginStoryTable");
}

void FinishBeginnersTasks(Call& call) {
  constexpr int kBeginnersTab = 6;
  for (Json& task : call.User()["tasks"].Items()) {
    const Row* row = Tasks::RowOfTask(task);
    if (!row || row->Int("tab") != kBeginnersTab || task.Get<TaskStatus>("status") != TaskStatus::Doing)
      continue;
    task.Set("status", TaskStatus::Done);
    task.Set("progress", row->Int("complete_count"));
  }
}

const Rules registered{
    {"debug/numbersAsTexts", [](Call& call) { call.caller->Set("numbers_as_texts", true); }},
    {"debug/addAllItem", GrantAllItems},
    {"debug/addItem", GrantItems},
    {"debug/addBackground", GrantBackgrounds},
    {"debug/addCharacterCards", GrantCards},
    {"debug/addMissionChar", GrantMinis},
    {"debug/addRankExp", [](Call& call) { call.ledger.AddRankExp(call.body.Get<int>("exp")); }},
    {"debug/maximizeCardAndCharSlot", MaximizeSlots},
    {"debug/scenarioDebug", UnlockStories},
    {"debug/openAffectionScenario", [](Call& call) { UnlockAllOf(call, "affection", "LoveScenarioTable"); }},
    {"debug/openCharEpiAll", [](Call& call) { UnlockAllOf(call, "resin", "IkuEpiTable"); }},
    {"debug/finishNewComerTasks", FinishBeginnersTasks},
    {"debug/finishWizardsHouseTutorial",
     [](Call& call) { call.User().Set("wizards_house_tutorial_status", kHouseTutorialOver); }},
};

}  // namespace
}  // namespace velumen::sample
