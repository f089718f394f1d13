// What a new player gains on the way to home.

#include <algorithm>

#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"
#include "sample/server/rules/training/RunEnd.h"

namespace velumen::sample {
namespace {

bool HasReached(const Call& call, TutorialStatus status) {
  return call.Player().User().Get<TutorialStatus>("force_tutorial_status") >= status;
}

/// The rarest card stands at home and leads the first run; the next four are the first party.
void KeepDraw(Call& call) {
  if (HasReached(call, TutorialStatus::AfterDraw)) return;
  Json& user = call.Player().User();
  Json cards = SampleAnswer("tutorialGachaRoll", call.now).value()["result"]["cards"];
  user["character_cards"].Set("cards", cards);
  for (const Json& card : cards.Items()) {
    user["character_card_album"].Add(
        Json::Object({{"card_id", card["card_id"]}, {"created_time", card["get_time"]}}));
  }
  std::ranges::stable_sort(cards.Items(), std::greater(),
                           [](const Json& card) { return card.Get<int>("max_level"); });
  for (const char* key : {"user_scenario_card_id", "home_card_id", "lend_card_id"})
    user["training_data"].Set(key, cards[0]["row_id"]);
  Json& party = user["training_parties"][0]["cards"];
  for (std::size_t place = 0; place < party.Size(); ++place) party[place] = cards[place + 1]["row_id"];
  user.Set("force_tutorial_status", TutorialStatus::AfterDraw);
}

void Draw(Call& call) {
  if (call.body.Get("save_data_flag", false)) KeepDraw(call);
}

/// For a tester who skips the run, and so has no parameters to tell: that of the sample file.
void GiveSampleRun(Call& call) {
  Json& user = call.Player().User();
  for (const char* key : {"params", "items"}) {
    for (const auto& [name, value] : call.answer["user"][key].Members()) user[key].Set(name, value);
  }
  const Json& mini = user["mission_characters"].Add(call.answer["mission_character"]);
  const std::string id = mini["mission_char_id"].ToText();
  user["mission_characters_highscores"].Set(id, call.answer["mission_character_highscore"]);
  user["mission_characters_album"].Set(
      id, Json::Object({{"kakusei_count", 1}, {"created_time", call.now.ToString()}}));
  call.ledger.Count({IraiType::ikusei});
  call.ledger.Count({IraiType::mini_chara_get});
  user["training_data"].Set("status", 0);
}

void EndFirstRun(Call& call) {
  if (HasReached(call, TutorialStatus::AfterFirstRun)) {
    if (const Json* lost = call.Player().record.Find("last_run")) call.answer = *lost;
    return;
  }
  const bool was_played = call.User()["training_data"].Get<int>("status") != 0 &&
                          !call.body.Get("param", std::vector<int>()).empty();
  was_played ? EndRun(call) : GiveSampleRun(call);
  call.User()["mission_parties"][0].Set("leader_char_id", call.answer["mission_character"]["row_id"]);
  call.User().Set("force_tutorial_status", TutorialStatus::AfterFirstRun);
}

const Rules registered{
    {"game/tutorialGachaRoll", Draw},
    {"game/tutorialGachaReflect", KeepDraw},
    {"game/tutorialTrainingEnd", EndFirstRun},
};

}  // namespace
}  // namespace velumen::sample
