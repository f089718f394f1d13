// The Disasters that a run at an event's spot meets. A player has one at a time.

#include <algorithm>

#include "game/data/ItemType.h"
#include "sample/server/Rules.h"
#include "sample/server/rules/mission/Missions.h"
#include "sample/server/rules/training/RunEnd.h"

namespace velumen::sample {
namespace {

/// In the middle of the second part, and of each that the event's item lasts for. Nobody meets one before the
/// guide has led him through a sparring.
void HideDisasters(Call& call) {
  constexpr int kEventSpot = 2, kParts = 4, kUsualPart = 2, kTurnsOfPart = 12, kTurn = 6;
  Json& run = call.User()["training_data"];
  const auto lures = RowsOf("ItemEffectTable").Where("id", run.Get("event_item_id", 0));
  const int lured_turns = lures.empty() ? 0 : lures.front()->Int("effect_value");
  const bool hides_any =
      SpotOfRun(call).Int("type") == kEventSpot && call.User()["params"].Get("mission_training_count", 0) > 0;
  Json pool = Json::Array();
  for (int part = 1; hides_any && part <= kParts; ++part) {
    if (part != kUsualPart && (part - 1) * kTurnsOfPart + kTurn > lured_turns) continue;
    pool.Add(Json::Object({{"token", "moth " + std::to_string(part) + " " + call.now.ToString()},
                           {"part_id", PartOfRun(call, part)},
                           {"turn_no", kTurn}}));
  }
  call.answer.Set("disaster_pool", run.Set("disaster_pool", pool));
}

bool LuresStronger(int item) {
  return ItemType{RowOf("ItemTable", item).Int("type")} == ItemType::super_class_yakusai_appear_up;
}

/// Asked again, because the answer was lost, it shows the same one.
void MeetDisaster(Call& call) {
  constexpr int kMinutesOfStay = 90, kLevelsPerRank = 8;
  Json& run = call.User()["training_data"];
  const auto is_asked_for = [&](const Json& hidden) {
    return hidden["token"] == call.body["disaster_token"];
  };
  const bool is_new =
      run.Has("disaster_pool") && std::erase_if(run["disaster_pool"].Items(), is_asked_for) > 0;
  Json& home = call.Player().Home();
  if (is_new) {
    Json& met = home.Set("disaster", call.answer["disaster"]);
    if (std::ranges::any_of(run.Get("items", std::vector<int>()), LuresStronger)) {
      met.Set("rank", met.Get<int>("rank") + 1);
      met.Set("lv", met.Get<int>("lv") + kLevelsPerRank);
    }
    const int hp = DisasterHp(call, met.Get<int>("rank"));
    met.Set("limit_time", call.now.AddMinutes(kMinutesOfStay).ToString());
    met.Set("max_hp", hp);
    met.Set("actual_hp", hp);
  }
  RefuseUnless(home.Has("disaster"));
  call.answer.Set("disaster", home["disaster"]);
}

void LetDisasterGo(Call& call) { call.Player().Home().Remove("disaster"); }

const Rules registered{
    After("game/trainingStart", HideDisasters),
    {"game/eventHitDisaster", MeetDisaster},
    {"game/eventDisasterStop", LetDisasterGo},
};

}  // namespace
}  // namespace velumen::sample
