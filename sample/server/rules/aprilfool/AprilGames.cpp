// The April games: their days, and the best of each player's results. They give no prizes.

#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"
#include "sample/server/books/Rows.h"

namespace velumen::sample {
namespace {

// In milliseconds or not, this is both the first time that is refused and what counts as the
// record where none is kept.
constexpr int kLongestFight = 3'600'000;

// The seasons write the same two keys, so where two overlap the later one in the list wins: with
// the event and the replay both on, "af_status" is 3.
void Offer(Call& call) {
  for (const auto& [name, status] : {std::pair{"april games", 1}, {"april event", 2}, {"april replay", 3}}) {
    const std::optional<Season> season = SeasonAt(name, call.now);
    if (!season) continue;
    call.answer.Set("af_status", status);
    call.answer.Set("af_game_end_time", season->ends.ToString());
  }
}

// One store serves the games of every year, so their keys must stay distinct: "catch", "ride", and
// those that end in a stage's id.
Json& Records(Call& call) { return call.Player().Kept("april"); }

void CheckWizard(Call& call) { RowOf("CharacterInfoTable", call.body.Get<int>("char_id")); }

void NoteScore(Call& call, const char* key) {
  CheckWizard(call);
  const int score = call.body.Get<int>("score");
  // An equal score is no new best. With 50 kept, 50 gives false and 51 true; a first score of 0 is
  // not kept either.
  const bool is_best = score > Records(call).Get(key, 0);
  if (is_best) Records(call).Set(key, score);
  call.answer.Set("high_score_flag", is_best);
}

void NoteHunt(Call& call) {
  CheckWizard(call);
  const int stage = RowOf("AF2022StageTable", call.body.Get<int>("stage_id")).Id();
  // A loss writes nothing, so a stage that was won once stays won.
  if (call.body.Get<bool>("win_flag")) Records(call).Set("hunt_won_" + std::to_string(stage), true);
}

std::string TimeKey(int stage) { return "best_record_level_" + std::to_string(stage); }

void TellTimes(Call& call) {
  for (const Row& stage : RowsOf("Af2023StageTable")) {
    const int time = Records(call).Get(TimeKey(stage.Id()), 0);
    // 0 stands for a stage without a time and is told as null. NoteTime refuses 0, so it cannot be
    // a real record.
    call.answer.Set(TimeKey(stage.Id()), time > 0 ? Json(time) : Json());
  }
}

void NoteTime(Call& call) {
  CheckWizard(call);
  const std::string key = TimeKey(RowOf("Af2023StageTable", call.body.Get<int>("stage_id")).Id());
  const int time = call.body.Get<int>("clear_time");
  if (time <= 0 || time >= kLongestFight) throw Refusal{Status::BadRequest};
  // Less is better here. As the time is below kLongestFight by now, the first one for a stage is
  // sure to be a record.
  const bool is_best = time < Records(call).Get(key, kLongestFight);
  if (is_best) Records(call).Set(key, time);
  call.answer.Set("new_record_flag", is_best);
}

const Rules registered{
    After("game/title", Offer),
    {"game/aF2020Result", [](Call& call) { NoteScore(call, "catch"); }},
    {"game/aF2021Info", [](Call& call) { call.answer.Set("high_score", Records(call).Get("ride", 0)); }},
    {"game/aF2021Result", [](Call& call) { NoteScore(call, "ride"); }},
    {"game/aF2022Result", NoteHunt},
    {"game/aF2023Info", TellTimes},
    {"game/aF2023Result", NoteTime}};

}  // namespace
}  // namespace velumen::sample
