// Which stages are open, which of them gives more in this hour, and the field that a battle is fought on.

#include <algorithm>

#include "sample/server/Calendar.h"
#include "sample/server/rules/mission/Missions.h"

namespace velumen::sample {
namespace {

constexpr int kMainStage = 1;

// Whole hours since the start of 2020, a number that runs on over midnight.
int HourOf(DateTime moment) { return static_cast<int>((moment - DateTime(2020, 1, 1)).TotalHours()); }

// A stage must be within its dates and, if it names opening days, fit at least one of them.
bool IsStageOpen(const Row& stage, DateTime now) {
  if (now < stage.Date("open") || now > stage.Date("end", DateTime::Max())) return false;
  const auto is_today = [&](int id) {
    const Row& days = RowOf("MissionStageOpenDay", id);
    if (std::ranges::count(days.Ints("dayTypes"), static_cast<int>(GameDay(now).DayOfWeek())) == 0)
      return false;
    // Without "openTime" the whole day counts. Only the hours are compared, and the last is left
    // out: from 12 to 14 means 12:00 to 13:59.
    return !days.Has("openTime") ||
           (now.Hour() >= days.Date("openTime").Hour() && now.Hour() < days.Date("endTime").Hour());
  };
  return !stage.Has("openDayIds") || std::ranges::any_of(stage.Ints("openDayIds"), is_today);
}

/// The special ones come with the first battle.
void OfferStages(Call& call) {
  const bool has_fought = call.User()["params"].Get("mission_training_count", 0) > 0;
  Json stages = Json::Array();
  for (const Row& stage : RowsOf("MissionStageTableP")) {
    const bool is_main = stage.Int("type") == kMainStage;
    // A main stage costs 1 MP, a special one 2. StageCost later reads the cost from this list and
    // does not work it out again.
    if ((is_main || has_fought) && IsStageOpen(stage, call.now))
      stages.Add(Json::Object({{"id", stage.Id()}, {"mp_cost", is_main ? 1 : 2}}));
  }
  call.Player().Home().Set("mission_stages", stages);
}

void TellChance(Call& call) {
  call.answer.Set("chance_stage_id", ChanceStage(call));
  // The start of the next hour, when HourOf goes up by one.
  call.answer.Set("expires_at", DateTime(2020, 1, 1).AddHours(HourOf(call.now) + 1).ToString());
}

// Moves the choice in ChanceStage on by one stage, for this player only.
void ShiftChance(Call& call) {
  Json& kept = call.Player().Kept("mission");
  kept.Set("chance_shift", kept.Get("chance_shift", 0) + 1);
}

/// A stage has one field for an hour, so looking again changes nothing. The battle is fought on the one that
/// was seen, and the stage that gave more then does so also after the hour.
void PickStage(Call& call) {
  const int stage = call.body.Get<int>("stage_id");
  StageCost(call, stage);
  Dice of_the_hour;
  // Hour and stage together make the seed, so stages below 100 never share one. Separate dice keep
  // the field independent of what call.dice has rolled before.
  of_the_hour.Seed(HourOf(call.now) * 100 + stage);
  Json& kept = call.Player().Kept("mission");
  // The same field goes into the answer and into what Spar fights on.
  kept.Set("field", call.answer.Set("stage", RollField(of_the_hour)));
  kept.Set("chance_stage", ChanceStage(call));
}

// The stages are offered before the home answer is made, so that it can already hold them.
const Rules registered{
    Before("game/home", OfferStages),
    {"game/missionStageChance", TellChance},
    {"game/missionStagePick", PickStage},
    {"debug/cheatStageChance", ShiftChance},
};

}  // namespace

// The order of the rolls is part of the result: with the same seed, a roll added or moved changes
// what comes after it.
Json RollField(RandomSource& dice) {
  constexpr int kWeathers = 9, kPlaces = 8, kPlainTraits = 50;
  // Two of the five places get more, 30 and 15, and the shuffle decides which.
  std::vector<int> magnification{30, 15, 0, 0, 0};
  dice.Shuffle(magnification);
  Json traits = Json::Array();
  const int first = dice.Range(0, kPlainTraits);
  // The second trait is found by a step from the first, round the circle of 50. A step from 1 to
  // 49 cannot land on the same one: first 48 and step 5 give ids 49 and 4.
  for (const auto [step, score] : {std::pair(0, 80), std::pair(dice.Range(1, kPlainTraits), 30)}) {
    const Row& trait = RowOf("CharacteristicTable", (first + step) % kPlainTraits + 1);
    traits.Add(Json::Object(
        {{"characteristic_id", trait.Id()}, {"param", trait.Int("give_parameter")}, {"score", score}}));
  }
  return Json::Object({{"weather", dice.Range(1, kWeathers + 1)},
                       {"place", dice.Range(1, kPlaces + 1)},
                       {"hint_id", 1},
                       {"magnification", magnification},
                       {"characteristic", traits}});
}

// Also serves as the check that a stage may be played, as it throws for an id that is not in the
// list.
int StageCost(const Call& call, int stage_id) {
  for (const Json& stage : call.Player().Home()["mission_stages"].Items()) {
    if (stage.Get<int>("id") == stage_id) return stage.Get<int>("mp_cost");
  }
  throw Refusal{};
}

// Goes on by two stages each hour, and by one for each shift. With five stages, index 0 is
// followed by 2, 4, 1 and 3. There must be at least one main stage, as their number is the
// divisor.
int ChanceStage(const Call& call) {
  const auto stages = RowsOf("MissionStageTableP").Where("type", kMainStage);
  return stages[(HourOf(call.now) * 2 + call.Player().Kept("mission").Get("chance_shift", 0)) % stages.size()]
      ->Id();
}

}  // namespace velumen::sample
