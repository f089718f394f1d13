// Boxes of prizes: what is out stays out. The last box comes again and again.

#include <algorithm>

#include "sample/server/rules/event/Events.h"

namespace velumen::sample {
namespace {

std::vector<const Row*> PrizesOf(const Json& event) {
  const Row& group = RowOf("EventGachaGroupTable", event.Get<int>("box_gacha_id"));
  return RowsOf("EventGachaRewardTable").Where("group_id", group.Int("group_id"));
}

/// How many of that prize have left the current box.
Json& DrawnOf(Json& event, const Row& prize) {
  Json& boxes = event["box_acquired_rewards"];
  const std::string box = event["box_gacha_id"].ToText();
  Json& drawn = boxes.Has(box) ? boxes[box] : boxes.Set(box, Json::Array());
  for (Json& each : drawn.Items()) {
    if (each.Get<int>("reward_group_id") == prize.Int("reward_group_id")) return each["count"];
  }
  return drawn.Add(Json::Object({{"gacha_group_id", prize.Id()},
                                 {"reward_group_id", prize.Int("reward_group_id")},
                                 {"count", 0}}))["count"];
}

/// One entry for each that is left.
std::vector<const Row*> StockOf(Json& event) {
  std::vector<const Row*> stock;
  for (const Row* prize : PrizesOf(event))
    stock.insert(stock.end(), prize->Int("pack_num") - DrawnOf(event, *prize).As<int>(), prize);
  return stock;
}

void OpenNextBox(Json& event) {
  const int gacha = event.Get<int>("box_gacha_id");
  const int next = RowsOf("EventGachaTable").Where("gacha_id", gacha).at(0)->Int("next_gacha_id");
  event.Set("box_current_id", event.Get<int>("box_current_id") + (next != gacha));
  event.Set("box_gacha_id", next);
  event["box_acquired_rewards"].Remove(std::to_string(next));
}

void DrawFromBox(Call& call) {
  constexpr int kMostAtOnce = 10;
  Json& event = RunningEventOfKind(call, EventKind::box);
  std::vector<const Row*> stock = StockOf(event);
  const int count = call.body.Get<int>("roll_count");
  RefuseUnless(count >= 1 && count <= std::min<int>(kMostAtOnce, stock.size()));
  call.ledger.Pay(event.Get<int>("box_piece_id"), count * event.Get<int>("box_required_piece_count"));

  call.dice.Shuffle(stock);
  Json drawn = Json::Array();
  std::vector<int> groups;
  for (const Row* prize : std::span(stock).first(count)) {
    Json& out = DrawnOf(event, *prize);
    out = out.As<int>() + 1;
    groups.push_back(prize->Int("reward_group_id"));
    drawn.Add(Json::Object(
        {{"reward_group_id", groups.back()}, {"special_flag", prize->Int("special_flag") == 1}}));
  }
  const bool is_empty = count == std::ssize(stock);
  if (is_empty) OpenNextBox(event);
  call.answer.Set("current_rewards", drawn);
  call.answer.Set("reset_flag", is_empty);
  call.answer.Set("box_id", event["box_current_id"]);
  call.answer.Set("gacha_id", event["box_gacha_id"]);
  call.answer.Set("acquired_rewards", event["box_acquired_rewards"]);
  SendPrizes(call, groups, "戳戳樂的獎品");
}

void ResetBox(Call& call) {
  Json& kept = call.Player().Kept("box");
  Json& event = RunningEventOfKind(call, EventKind::box);
  const std::vector<const Row*> prizes = PrizesOf(event);
  const auto drawn_of = [&](const Row* prize) { return DrawnOf(event, *prize).As<int>(); };
  const bool is_asked_again = kept.Get("reset_to", 0) == event.Get<int>("box_gacha_id") &&
                              std::ranges::all_of(prizes, [&](auto* prize) { return drawn_of(prize) == 0; });
  if (!is_asked_again) {  // else the answer was lost
    RefuseUnless(std::ranges::any_of(prizes, [&](const Row* prize) {
      return prize->Int("special_flag") == 1 && drawn_of(prize) == prize->Int("pack_num");
    }));
    OpenNextBox(event);
    kept.Set("reset_to", event["box_gacha_id"]);
  }
  call.answer.Set("next_box_id", event["box_current_id"]);
  call.answer.Set("next_gacha_id", event["box_gacha_id"]);
}

const Rules registered{{"game/eventBoxGachaRoll", DrawFromBox}, {"game/eventBoxGachaReset", ResetBox}};

}  // namespace
}  // namespace velumen::sample
