/*
 * Decides from the turn number and the noted actions what a turn offers, how its lesson ends and
 * what she can say of it.
 */
#include "game/training/places/firstrun/FirstRunScript.h"

#include <algorithm>

#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

std::vector<CommandType> FirstRunScript::Commands(int turn) const {
  using enum CommandType;
  // Tested before the free turns, because turn 9 is one of them and yet offers only Rest when
  // forced.
  if (turn == kRestTurn || IsForcedRestTurn(turn)) return {Rest};
  if (turn == kSeeTurn && !isSeeCommandActed) return {See};
  if (IsFreeTurn(turn)) return {Commu, Rest, See};
  if (turn >= kLastTurn) return {};
  return {Commu};
}

CommuResultType FirstRunScript::ResultOfLesson(int turn) const {
  if (turn == kFailingTurn && !Rested(kFirstFreeTurn)) return CommuResultType::Failed;
  return turn == kGreatTurn ? CommuResultType::GreatSuccess : CommuResultType::Success;
}

bool FirstRunScript::Rested(int turn) const {
  // A turn without a noted action counts as not rested.
  return actions.contains(turn) && actions.at(turn) == ParamType::None;
}

bool FirstRunScript::IsPraiseTurn(int turn) const {
  // A rest on 7 is praised on 8; a lesson on 7 and a rest on 8 bring the praise on 9.
  if (turn == kFailingTurn) return Rested(kFirstFreeTurn);
  return turn == kEpisodeTurn && !Rested(kFirstFreeTurn) && Rested(kFailingTurn);
}

bool FirstRunScript::IsForcedRestTurn(int turn) const {
  return turn == kEpisodeTurn && !Rested(kFirstFreeTurn) && !Rested(kFailingTurn);
}

std::pair<ParamType, ParamType> FirstRunScript::GetParamTurn1(
    const std::function<ParamValue(ParamType)>& gainsOf) const {
  const ParamType lesson = actions.at(kLessonTurn);
  ParamValue others = gainsOf(lesson);
  // At -1 the lesson itself cannot win: gains of 10, 3 and 5 with the lesson at 10 give the one at
  // 5.
  others.SetVal(lesson, -1);
  return {lesson, std::ranges::max(IkuseiUtil::ParamTypeList, {},
                                   [&](ParamType type) { return others.GetVal(type); })};
}

std::optional<std::pair<ParamType, ParamType>> FirstRunScript::GetTopAndBottomParam(
    const ParamValue& params) {
  const auto [lowest, highest] = std::ranges::minmax(params.ToList());
  if (lowest == highest) return std::nullopt;
  // With 50, 80, 80, 60 and 50, either 80 may be named highest and either 50 lowest.
  const auto any_at = [&](int value) {
    std::vector<ParamType> tied;
    std::ranges::copy_if(IkuseiUtil::ParamTypeList, std::back_inserter(tied),
                         [&](ParamType type) { return params.GetVal(type) == value; });
    return random.Pick(tied);
  };
  return std::pair{any_at(highest), any_at(lowest)};
}

}  // namespace velumen::Ikusei
