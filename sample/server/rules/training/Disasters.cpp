// The Disaster that a run at an event's spot meets. A player has one at a time.

#include "sample/server/Rules.h"
#include "sample/server/rules/mission/Missions.h"
#include "sample/server/rules/training/RunEnd.h"

namespace velumen::sample {
namespace {

/// In the middle of the second part. Nobody meets one before the guide has led him through a sparring.
void HideDisaster(Call& call) {
  constexpr int kEventSpot = 2, kTurn = 6;
  Json pool = Json::Array();
  if (SpotOfRun(call).Int("type") == kEventSpot &&
      call.User()["params"].Get("mission_training_count", 0) > 0) {
    pool.Add(Json::Object(
        {{"token", "moth " + call.now.ToString()}, {"part_id", PartOfRun(call, 2)}, {"turn_no", kTurn}}));
  }
  call.answer.Set("disaster_pool", call.User()["training_data"].Set("disaster_pool", pool));
}

/// Asked again, because the answer was lost, it shows the same one.
void MeetDisaster(Call& call) {
  constexpr int kMinutesOfStay = 90;
  Json& run = call.User()["training_data"];
  const auto is_asked_for = [&](const Json& hidden) {
    return hidden["token"] == call.body["disaster_token"];
  };
  const bool is_new =
      run.Has("disaster_pool") && std::erase_if(run["disaster_pool"].Items(), is_asked_for) > 0;
  Json& home = call.Player().Home();
  if (is_new) {
    Json& met = home.Set("disaster", call.answer["disaster"]);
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
    After("game/trainingStart", HideDisaster),
    {"game/eventHitDisaster", MeetDisaster},
    {"game/eventDisasterStop", LetDisasterGo},
};

}  // namespace
}  // namespace velumen::sample
