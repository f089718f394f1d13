/*
 * Lets a player give commands to the tower's beast, paid with contact points or with food, and
 * keeps the two gauges behind them. Both gauges are read and written through Change, which first
 * applies the time that has passed and then the change asked for, so callers get the amount of
 * now. PlayWithBeast takes the price, draws a response and perhaps a present, adds sympathy and
 * then tells the new state. Items that refill points or lower satiety go through UseBeastItems,
 * and only where the gauge still needs them.
 */
#include <algorithm>

#include "engine/values/Random.h"
#include "sample/server/Refusal.h"
#include "sample/server/rules/beast/Finds.h"
#include "sample/server/rules/rovora/Tower.h"

namespace velumen::sample {
namespace {

/// Contact points rise by themselves to their limit, satiety falls to 0.
struct Recovering {
  // The first two are keys in "beast_interaction_data". The sign of `step` also decides where the
  // gauge rests: at the limit when it rises, at 0 when it falls.
  const char* amount;
  const char* next_time;
  int step;
  int minutes_id;  ///< in "RovoraGlobalTable"
};
constexpr Recovering kPoints{"interaction_point", "interaction_point_next_recover_time", 1, 9};
constexpr Recovering kSatiety{"satiety_degree", "common_command_next_recover_time", -1, 10};
constexpr int kMostPointsId = 8, kMostSatietyId = 11, kFoodPerMealId = 12;
constexpr int kRecoversPoints = 501, kLowersSatiety = 502;

/// Brings it up to now, changes it, and gives what it is then.
int Change(Call& call, const Recovering& gauge, int by = 0) {
  Json& beast = TowerOf(call)["beast_interaction_data"];
  const int minutes = TowerNumber(gauge.minutes_id);
  int amount = beast.Get<int>(gauge.amount);
  const auto is_at_rest = [&] { return gauge.step > 0 ? amount >= TowerNumber(kMostPointsId) : amount <= 0; };
  const DateTime latest = call.now.AddMinutes(minutes);  // also after the clock was set back
  // No wait is longer than one interval from now.
  DateTime next = std::min(beast.Get(gauge.next_time, latest), latest);
  // Catches up one interval at a time. With 30 minutes, 2 points, the next due at 10:00 and now
  // 10:45, it steps at 10:00 and 10:30: 4 points, the next at 11:00.
  for (; !is_at_rest() && next <= call.now; next = next.AddMinutes(minutes)) amount += gauge.step;
  // A gauge that leaves its rest through `by` waits a whole interval from now, not from some time
  // long past.
  if (is_at_rest()) next = latest;

  // Only the lower end is held. An item may lift the points above their limit, where time adds
  // nothing until they are spent below it.
  amount = std::max(amount + by, 0);
  beast.Set(gauge.amount, amount);
  beast.Set(gauge.next_time, is_at_rest() ? Json() : Json(next.ToString()));
  return amount;
}

void LetBeastRecover(Call& call) {
  Change(call, kPoints);
  Change(call, kSatiety);
}

void TellBeast(Call& call) {
  LetBeastRecover(call);
  call.answer.Set("rovora_common", TowerOf(call)["rovora_common"]);
  call.answer.Set("beast_interaction_data", TowerOf(call)["beast_interaction_data"]);
  call.ledger.Write(call.answer);
}

void PayForCommand(Call& call, const Row& command) {
  if (command.Int("type") == 0) {
    // Asked before the points are taken, because Change stops at 0 and would hide that there were
    // too few.
    RefuseUnless(Change(call, kPoints) >= command.Int("cost_point"));
    Change(call, kPoints, -command.Int("cost_point"));
    return;
  }
  const int food = call.body.Get<int>("item_id");
  const auto foods = RowsOf("RovoraBeastFoodGroupTable").Where("event_id", command.Int("event_id"));
  RefuseUnless(std::ranges::any_of(foods, [food](const Row* row) { return row->Int("food_id") == food; }));
  // A beast that has eaten its fill refuses before any food is paid. Each meal raises satiety by
  // 1, whatever number of items it costs.
  RefuseUnless(Change(call, kSatiety) < TowerNumber(kMostSatietyId));
  call.ledger.Pay(food, TowerNumber(kFoodPerMealId));
  Change(call, kSatiety, 1);
}

/// One of those that were written for this stage of trust, or for the nearest one that has any.
const Row& DrawResponse(Call& call, const Row& command, int stage) {
  auto responses = RowsOf("RovoraBeastResponseTable").Where("interaction_command_id", command.Id());
  RefuseUnless(!responses.empty());
  const auto distance = [stage](const Row* row) { return std::abs(row->Int("sympathy_stage") - stage); };
  // For stage 5 with responses for 3 and 6, the distances are 2 and 1, so only those for 6 stay in
  // the draw. With 4 and 6 both are equally near and both stay.
  const int nearest = distance(std::ranges::min(responses, {}, distance));
  std::erase_if(responses, [&](const Row* row) { return distance(row) != nearest; });
  return DrawByRate(call, responses);
}

const Row& WorthOfCommand(const Row& command, int stage) {
  constexpr const char* kColumns[] = {"low_sympathy_reaction", "middle_sympathy_reaction",
                                      "high_sympathy_reaction", "highest_sympathy_reaction"};
  // Two stages share a column: 0 and 1 are low, 2 and 3 middle, 4 and 5 high, and from 6 on
  // highest.
  const int reaction = command.Int(kColumns[std::clamp(stage / 2, 0, 3)]);
  for (const Row* row : RowsOf("RovoraBeastInteractionRewardTable").Where("sympathy_stage", stage)) {
    if (row->Int("reaction") == reaction) return *row;
  }
  throw Refusal{};
}

void PlayWithBeast(Call& call) {
  const Row& command = RowOf("RovoraBeastInteractionCommandTable", call.body.Get<int>("command_id"));
  // A copy, since AddSympathy changes the tower's own data before the old experience is told.
  const Json before = TowerOf(call)["rovora_common"];
  const int level = before.Get<int>("sympathy_level"),
            stage = RowOf("RovoraSympathyTable", level).Int("sympathy_stage");
  RefuseUnless(command.Int("event_id") == TowerRow().Id() && level >= command.Int("key_level"));
  PayForCommand(call, command);
  call.answer.Set("beast_response_id", DrawResponse(call, command, stage).Id());

  const Row& worth = WorthOfCommand(command, stage);
  // A dearer command is worth as many cheap ones. One that costs no points counts once, or it
  // would earn nothing.
  const int times = std::max(command.Int("cost_point"), 1);
  Json presents = Json::Array();
  // With a drop rate of 30 and 3 points the present comes on 0 to 89 of 100 lots; from a product
  // of 100 on it is certain.
  if (call.dice.Range(0, 100) < worth.Int("drop_rate") * times) {
    Reward find = DrawFind(call, "rovora_drop_group_id_beast_interaction");
    // The client adds what is listed, so only what fits is given.
    find.count = std::min(find.count, call.ledger.RoomFor(find));
    if (find.count > 0) {
      call.ledger.Give(find);
      presents.Add(find.ToJson());
    }
  }
  AddSympathy(call, worth.Int("get_sympathy_exp") * times);
  CountTowerTask(call, TowerDeed::Contact);
  call.answer.Set("present_items", presents);
  call.answer.Set("before_sympathy_exp", before["sympathy_exp"]);
  call.answer.Set("after_sympathy_exp", TowerOf(call)["rovora_common"]["sympathy_exp"]);
  TellBeast(call);
}

/// Takes the items of the request, which must have this effect, and gives what they are worth together.
int UseBeastItems(Call& call, int effect_type) {
  const int item = call.body.Get<int>("item_id"), count = call.body.Get<int>("count");
  const auto effects = RowsOf("ItemEffectTable").Where("id", item);
  // The item's first effect row alone decides its kind and worth. A count of 0 or less is refused
  // before Pay sees it.
  RefuseUnless(count > 0 && !effects.empty() && effects[0]->Int("effect_type") == effect_type);
  call.ledger.Pay(item, count);
  return count * static_cast<int>(effects[0]->Float("effect_value"));
}

/// Where time or the same request has done it already, the items are kept.
void TellBeastAndItem(Call& call) {
  TellBeast(call);
  const int item = call.body.Get<int>("item_id");
  // Held is asked after any payment, and the count is told even if nothing was paid.
  call.answer["items"].Set(std::to_string(item), call.ledger.Held(item));
}

void RecoverContactPoints(Call& call) {
  // The items are paid while the argument is worked out, before the points are raised. At the
  // limit UseBeastItems is not called at all.
  if (Change(call, kPoints) < TowerNumber(kMostPointsId))
    Change(call, kPoints, UseBeastItems(call, kRecoversPoints));
  TellBeastAndItem(call);
}

void ResetSatiety(Call& call) {
  if (Change(call, kSatiety) > 0) Change(call, kSatiety, -UseBeastItems(call, kLowersSatiety));
  TellBeastAndItem(call);
}

const Rules registered{{"game/rovoraBeastInteractionCommand", PlayWithBeast, Rule::kOwnAnswer},
                       {"game/rovoraBeastInteractionRecover", RecoverContactPoints, Rule::kOwnAnswer},
                       {"game/rovoraBeastInteractionReset", ResetSatiety, Rule::kOwnAnswer},
                       Before("game/rovoraInfo", LetBeastRecover)};

}  // namespace

}  // namespace velumen::sample
