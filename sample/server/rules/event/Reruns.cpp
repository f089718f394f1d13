// Old plays to choose from. One runs until its last reward is won; the next begins without points.

#include "sample/server/rules/event/Events.h"

namespace velumen::sample {
namespace {

// `run` counts from 1. Runs 1 to 5 get the whole ladder; from run 6 on, rungs with a hidden_flg of
// 1 are left out.
Json LadderOfRerun(int id, int run) {
  constexpr int kFirstRunWithLess = 6;
  Json ladder = Json::Array();
  for (const Row* rung : RowsOf("MultipleReplayPointRewardTable").Where("multiple_replay_id", id)) {
    if (run >= kFirstRunWithLess && rung->Int("hidden_flg") == 1) continue;
    ladder.Add(Json::Object({{"event_pt", rung->Int("reward_point")},
                             {"reward_group_id", rung->Int("reward")},
                             {"event_scenario_id", rung->Int("event_scenario_id")}}));
  }
  return ladder;
}

void ChooseRerun(Call& call) {
  const int item = EventPointItem(call), points = call.ledger.Held(item);
  Json& event = RunningEventOfKind(call, EventKind::choice);
  const int id = RowOf("MultipleReplayDataTable", call.body.Get<int>("multiple_replay_id")).Id();
  const int current = event.Get("multiple_replay_id", 0);
  if (id != current) {  // else its answer was lost
    std::vector<int> completed = event.Get("completed_multiple_replay_ids", std::vector<int>());
    // A play on the completed list cannot be chosen again.
    RefuseUnless(std::ranges::count(completed, id) == 0);
    if (current != 0) {
      // Only the last rung is compared, which relies on the rungs standing in rising order of
      // points.
      RefuseUnless(points >= event["rewards"].Items().back().Get<int>("event_pt"));
      completed.push_back(current);
    }
    event.Set("multiple_replay_id", id);
    event.Set("completed_multiple_replay_ids", completed);
    // The play just left is already in `completed`: with one id there the new play is run 2, with
    // five it is run 6 and gets the shorter ladder.
    event.Set("rewards", LadderOfRerun(id, std::ssize(completed) + 1));
    // `points` is everything held at the start of the request; a remainder would count towards the
    // new ladder.
    call.ledger.Pay(item, points);
    call.Player().Home().Remove("disaster");
  }
  call.answer.Set("events", EventsToTell(call));
  call.answer.Set("gachas", call.Player().Home()["gachas"]);
  call.answer.Set("items", Json::Object({{std::to_string(item), call.ledger.Held(item)}}));
}

const Rules registered{{"game/multipleReplayEventSelect", ChooseRerun, Rule::kOwnAnswer}};

}  // namespace
}  // namespace velumen::sample
