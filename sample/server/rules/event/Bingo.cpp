// Bingo. The player's card is kept as the answers write it, with the numbers that are still in the drum.

#include <algorithm>
#include <numeric>

#include "game/event/bingo/rules/BingoRules.h"
#include "sample/server/Calendar.h"
#include "sample/server/rules/event/Events.h"

namespace velumen::sample {
namespace {

constexpr int kEndlessStage = 10, kLinesForMainReward = 3;

const Row& BingoRow(const char* table, std::initializer_list<std::pair<const char*, int>> cells) {
  for (const Row& row : RowsOf(table)) {
    if (std::ranges::all_of(cells, [&](const auto& cell) { return row.Int(cell.first) == cell.second; }))
      return row;
  }
  throw Refusal{};
}

const Row& StageRow(int stage) { return BingoRow("EventBingoTable", {{"bingo_stage", stage}}); }

DateTime OpeningOf(const Row& stage, DateTime now) {
  return stage.Date("bingo_open_date").AddYears(YearsSinceTables(now));
}

const Row& CardRow(const Json& card) {
  return BingoRow("EventBingoCardTable", {{"bingo_stage", card.Get<int>("bingo_stage")},
                                          {"bingo_card_id", card.Get<int>("bingo_card_id")}});
}

void Deal(Call& call, Json& card, int stage, int card_id) {
  card.Set("bingo_stage", stage);
  card.Set("bingo_card_id", card_id);
  const Row& row = CardRow(card);
  std::vector<int> numbers(row.Int("card_max_value"));
  std::iota(numbers.begin(), numbers.end(), 1);
  card.Set("drum", numbers);
  call.dice.Shuffle(numbers);
  Json panels = Json::Array();
  for (int panel = 1; panel <= row.Int("card_size") * row.Int("card_size"); ++panel) {
    const bool is_free = std::ranges::count(row.Ints("free_panel_pos"), panel) > 0;
    panels.Add(Json::Object({{"panel_id", panel},
                             {"panel_num", is_free ? Json() : Json(numbers.at(panel - 1))},
                             {"selected_flag", is_free}}));
  }
  card.Set("bingo_card_data", panels);
  card.Set("remaining_panel_choose_count", StageRow(stage).Int("panel_choose_limit"));
  card.Set("acquired_special_reward_id", Json());
  card.Set("acquired_line_rewards", Json::Object());
  EventOnStage(call).Set("bingo_stage_id", stage);
}

/// The sample account is in the middle of the sample answer's card.
Json& CardOf(Call& call) {
  const int stage = RunningEventOfKind(call, EventKind::bingo).Get("bingo_stage_id", 1);
  Json& card = call.Player().Kept("bingo");
  if (card.Has("drum")) return card;
  card = SampleAnswer("eventBingoInfo", call.now).value();
  card.Set("cleared_card_count", 0);
  Json drum = Json::Array();
  for (const Json& panel : card["bingo_card_data"].Items()) {
    if (!panel.Get<bool>("selected_flag")) drum.Add(panel["panel_num"]);
  }
  card.Set("drum", drum);
  if (stage != card.Get<int>("bingo_stage")) {
    card.Set("played_bingo_card_history", Json::Array());
    Deal(call, card, stage, 1);
  }
  return card;
}

void TellCard(Call& call, const Json& card) {
  call.answer = card;
  call.answer.Remove("drum");
  call.answer.Remove("looked_at");
  call.answer.Set("not_selected_num_count", card["drum"].Size());
}

bool IsFull(const Json& card) {
  return std::ranges::all_of(card["bingo_card_data"].Items(),
                             [](const Json& panel) { return panel.Get<bool>("selected_flag"); });
}

void LookAtCard(Call& call) {
  Json& card = CardOf(call);
  TellCard(call, card);
  Json& opened = call.answer.Set("time_opened_bingo_stage_ids", Json::Array());
  for (const Row& stage : RowsOf("EventBingoTable")) {
    const DateTime opens = OpeningOf(stage, call.now);
    if (card.Get("looked_at", call.now) < opens && opens <= call.now) opened.Add(stage.Int("bingo_stage"));
  }
  card.Set("looked_at", call.now.ToString());
}

void ChangeCard(Call& call) {
  Json& card = CardOf(call);
  const int stage = call.body.Get<int>("bingo_stage"), card_id = call.body.Get<int>("bingo_card_id");
  const int current = card.Get<int>("bingo_stage");
  const auto entry = [](int of_stage, int id) {
    return Json::Object({{"bingo_stage", of_stage}, {"bingo_card_id", id}});
  };
  const bool is_same = stage == current && card_id == card.Get<int>("bingo_card_id");
  if (is_same && current == kEndlessStage && IsFull(card)) {
    card.Set("cleared_card_count", card.Get<int>("cleared_card_count") + 1);
    Deal(call, card, stage, card_id);
  } else if (!is_same) {  // the same one is asked for again when its answer was lost
    Json::ItemList& played = card["played_bingo_card_history"].Items();
    RefuseUnless(card.Find("acquired_special_reward_id") &&
                 std::ranges::count(played, entry(stage, card_id)) == 0);
    played.push_back(entry(current, card.Get<int>("bingo_card_id")));
    const int cleared =
        std::ranges::count(played, current, [](const Json& each) { return each.Get<int>("bingo_stage"); });
    RefuseUnless(stage == current ||
                 (stage == current + 1 && cleared >= StageRow(current).Int("next_stage_card_count") &&
                  OpeningOf(StageRow(stage), call.now) <= call.now));
    Deal(call, card, stage, card_id);
  }
  TellCard(call, card);
}

void ForceCard(Call& call) {
  Json& card = CardOf(call);
  Deal(call, card, call.body.Get<int>("bingo_stage"), call.body.Get<int>("bingo_card_id"));
  TellCard(call, card);
}

/// Pays for them, and takes them out of the drum.
std::vector<int> TakeNumbers(Call& call, Json& card) {
  constexpr int kMostAtOnce = 5;
  const Row& stage = StageRow(card.Get<int>("bingo_stage"));
  std::vector<int> drum = card.Get<std::vector<int>>("drum"), taken;
  if (const Json* chosen = call.body.Find("user_selected_num")) {
    const int choices = card.Get<int>("remaining_panel_choose_count");
    RefuseUnless(choices > 0 && std::erase(drum, chosen->As<int>()) == 1);
    card.Set("remaining_panel_choose_count", choices - 1);
    call.ledger.Pay(stage.Int("cost_item_id"), stage.Int("panel_choose_item_num"));
    taken = {chosen->As<int>()};
  } else {
    const int count = call.body.Get<int>("roll_count");
    RefuseUnless(count >= 1 && count <= std::min<int>(kMostAtOnce, drum.size()));
    call.ledger.Pay(stage.Int("cost_item_id"), count * stage.Int("cost_item_num"));
    call.dice.Shuffle(drum);
    taken.assign(drum.end() - count, drum.end());
    drum.resize(drum.size() - count);
  }
  card.Set("drum", drum);
  return taken;
}

void RollBalls(Call& call) {
  Json& card = CardOf(call);
  RefuseUnless(!IsFull(card));
  const std::vector<int> numbers = TakeNumbers(call, card);
  for (Json& panel : card["bingo_card_data"].Items()) {
    if (std::ranges::count(numbers, panel.Get("panel_num", 0)) > 0) panel.Set("selected_flag", true);
  }

  const Row& row = CardRow(card);
  const int size = row.Int("card_size");
  const auto is_open = [&](int panel) {
    return card["bingo_card_data"][panel - 1].Get<bool>("selected_flag");
  };
  Json new_lines = Json::Object(), main_reward;
  std::vector<int> groups;
  for (int line = 1; line <= Bingo::LineCount(size); ++line) {
    const std::string key = std::to_string(line);
    if (card["acquired_line_rewards"].Has(key) ||
        !std::ranges::all_of(Bingo::PanelsOfLine(size, line), is_open))
      continue;
    groups.push_back(BingoRow("EventBingoLineRewardTable", {{"bingo_stage_id", row.Int("bingo_stage")},
                                                            {"bingo_card_id", row.Int("bingo_card_id")},
                                                            {"line_id", line}})
                         .Int("line_reward_id"));
    card["acquired_line_rewards"].Set(key, new_lines.Set(key, groups.back()));
  }
  if (row.Has("special_reward_id") && !card.Find("acquired_special_reward_id") &&
      card["acquired_line_rewards"].Size() >= kLinesForMainReward) {
    groups.push_back(row.Int("special_reward_id"));
    main_reward = card.Set("acquired_special_reward_id", groups.back());
  }

  TellCard(call, card);
  call.answer.Set("draw_panel_nums", numbers);
  call.answer.Set("acquired_line_rewards", new_lines);
  call.answer.Set("acquired_special_reward_id", main_reward);
  SendPrizes(call, groups, "賓果的獎品");
}

const Rules registered{{"game/eventBingoInfo", LookAtCard},
                       {"game/eventBingoCardSelect", ChangeCard},
                       {"game/eventBingoRoll", RollBalls},
                       {"debug/bingoCardSelectForce", ForceCard}};

}  // namespace
}  // namespace velumen::sample
