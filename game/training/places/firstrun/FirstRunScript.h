#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "engine/values/Random.h"
#include "game/data/TrainingKinds.h"
#include "game/training/model/ParamValue.h"

namespace velumen::Ikusei {

/// What the eleven turns of a new player's first run allow and bring, and what he has done in them. Nothing
/// of it is saved: a run that is left begins anew.
class FirstRunScript {
 public:
  // Turns by what they teach; 2 and 3 practise the lesson.
  static constexpr int kLessonTurn = 1, kRestTurn = 4, kGiftTurn = 5, kSeeTurn = 6;
  static constexpr int kFirstFreeTurn = 7, kFailingTurn = 8, kEpisodeTurn = 9, kGreatTurn = 10,
                       kLastTurn = 11;
  static constexpr bool IsFreeTurn(int turn) { return turn >= kFirstFreeTurn && turn <= kEpisodeTurn; }

  std::vector<CommandType> Commands(int turn) const;
  CommuResultType ResultOfLesson(int turn) const;
  /// It follows the first rest that he chose by himself.
  bool IsPraiseTurn(int turn) const;
  bool IsForcedRestTurn(int turn) const;

  /// `None` for a rest.
  void NoteAction(int turn, ParamType lesson) { actions[turn] = lesson; }
  /// The first lesson, and of all else that it has raised the largest.
  std::pair<ParamType, ParamType> GetParamTurn1(const std::function<ParamValue(ParamType)>& gainsOf) const;
  /// Of several, any. None if all five are equal.
  std::optional<std::pair<ParamType, ParamType>> GetTopAndBottomParam(const ParamValue& params);

  bool isSeeCommandActed = false;
  Random random;  ///< apart from the rules' dice

 private:
  bool Rested(int turn) const;

  std::map<int, ParamType> actions;
};

}  // namespace velumen::Ikusei
