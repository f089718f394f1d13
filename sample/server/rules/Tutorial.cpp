// What a new player gains on the way to home.

#include "sample/server/Rules.h"
#include "sample/server/rules/training/RunEnd.h"

namespace velumen::sample {
namespace {

// Compares by the order of the TutorialStatus values, so a player in a later step has reached this
// one too.
bool HasReached(const Call& call, TutorialStatus status) {
  return call.Player().User().Get<TutorialStatus>("force_tutorial_status") >= status;
}

/// For a tester who skips the run, and so has no parameters to tell: that of the sample file.
void GiveSampleRun(Call& call) {
  Json& user = call.Player().User();
  // Entries that the sample does not name keep the user's own values.
  for (const char* key : {"params", "items"}) {
    for (const auto& [name, value] : call.answer["user"][key].Members()) user[key].Set(name, value);
  }
  const Json& mini = user["mission_characters"].Add(call.answer["mission_character"]);
  const std::string id = mini["mission_char_id"].ToText();
  // Both the highscores and the album are keyed by the character's id, not by the row of this one
  // mini character.
  user["mission_characters_highscores"].Set(id, call.answer["mission_character_highscore"]);
  user["mission_characters_album"].Set(
      id, Json::Object({{"kakusei_count", 1}, {"created_time", call.now.ToString()}}));
  call.ledger.Count({IraiType::ikusei});
  call.ledger.Count({IraiType::mini_chara_get});
  user["training_data"].Set("status", 0);
}

void EndFirstRun(Call& call) {
  if (HasReached(call, TutorialStatus::AfterFirstRun)) {
    // A request that comes again gets the stored answer of the last run and changes nothing.
    if (const Json* lost = call.Player().record.Find("last_run")) call.answer = *lost;
    return;
  }
  const bool was_played = call.User()["training_data"].Get<int>("status") != 0 &&
                          !call.body.Get("param", std::vector<int>()).empty();
  was_played ? EndRun(call) : GiveSampleRun(call);
  // This must follow the line above: whichever way the run ended, the leader is read from the
  // answer's "mission_character".
  call.User()["mission_parties"][0].Set("leader_char_id", call.answer["mission_character"]["row_id"]);
  // From here on the check at the top takes the repeat branch.
  call.User().Set("force_tutorial_status", TutorialStatus::AfterFirstRun);
}

const Rules registered{
    {"game/tutorialTrainingEnd", EndFirstRun},
};

}  // namespace
}  // namespace velumen::sample
