#include "game/data/player/missions/MissionResults.h"

#include "game/data/AnswerReaders.h"

namespace velumen {
namespace {

constexpr int kJudgedWin = 1;

}  // namespace

MissionStagePickInfo::MissionStagePickInfo(const Json& stage)
    : weather(stage.Get<int>("weather")),
      place(stage.Get<int>("place")),
      hint_id(stage.Get<int>("hint_id")),
      magnification(stage.Get<std::vector<int>>("magnification")) {
  for (const Json& trait : DataManager::OptionalItems(stage, "characteristic")) {
    characteristic.push_back(
        {trait.Get<CharacteristicId>("characteristic_id"), trait.Get<int>("param"), trait.Get<int>("score")});
  }
}

BattleResult::BattleResult(const Json& answer, int last_exp, int party_no)
    : answer(answer),
      is_win(answer.Get<int>("final_judge_result") == kJudgedWin),
      last_exp(last_exp),
      party_no(party_no) {}

}  // namespace velumen
