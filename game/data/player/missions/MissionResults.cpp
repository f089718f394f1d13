#include "game/data/player/missions/MissionResults.h"

#include "game/data/AnswerReaders.h"

namespace velumen {
namespace {

constexpr int kJudgedWin = 1;

}  // namespace

BattleResult::BattleResult(const Json& answer, int last_exp, int party_no)
    : answer(answer),
      is_win(answer.Get<int>("final_judge_result") == kJudgedWin),
      last_exp(last_exp),
      party_no(party_no) {}

}  // namespace velumen
