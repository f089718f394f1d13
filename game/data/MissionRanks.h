#pragma once

namespace velumen {

/// The grade of a mini character's parameter.
enum class MissionCharaRank : int { C, B, A, S, S_plus, SS, SS_plus, SSS, X };

/// The grade of a mission party.
enum class MissionTeamRank : int {
  beginner,
  bronze,
  bronze_plus,
  silver,
  silver_plus,
  gold,
  gold_plus,
  gold_plus_plus,
  platinum,
  platinum_plus,
  platinum_plus_plus,
};

}  // namespace velumen
