// What a new player gains on the way to home. The run is always that of the sample file.

#include <algorithm>

#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

bool HasReached(const Call& call, TutorialStatus status) {
  return call.Player().User().Get<TutorialStatus>("force_tutorial_status") >= status;
}

void EndFirstRun(Call& call) {
  if (HasReached(call, TutorialStatus::AfterFirstRun)) return;
  Json& user = call.Player().User();
  for (const char* key : {"params", "items"}) {
    for (const auto& [name, value] : call.answer["user"][key].Members()) user[key].Set(name, value);
  }
  const Json& mini = user["mission_characters"].Add(call.answer["mission_character"]);
  const std::string id = mini["mission_char_id"].ToText();
  user["mission_parties"][0].Set("leader_char_id", mini["row_id"]);
  user["mission_characters_highscores"].Set(id, call.answer["mission_character_highscore"]);
  user["mission_characters_album"].Set(
      id, Json::Object({{"kakusei_count", 1}, {"created_time", call.now.ToString()}}));
  call.ledger.Count({IraiType::ikusei});
  call.ledger.Count({IraiType::mini_chara_get});
  user.Set("force_tutorial_status", TutorialStatus::AfterFirstRun);
}

const Rules registered{
    {"game/tutorialTrainingEnd", EndFirstRun},
};

}  // namespace
}  // namespace velumen::sample
