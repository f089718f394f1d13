#pragma once

#include "game/rovora/climb/BattleRecords.h"

namespace velumen {

class RandomSource;

/// Plays a whole battle out in one call.
struct RovoraDisasterBattleCalc {
  /// A chance is drawn as a number from 0 to 100, both included, in so many steps to one.
  static constexpr int kStepsToOne = 10000;

  RandomSource& dice;
  int surprise_attack_prob = 0;                       ///< in per cent; 0 without the beast
  std::vector<std::vector<CharacteristicId>> traits;  ///< of each member

  BattleResult CalcDamage(const BattleInfo& info) const;

 private:
  void PlayOpening(const BattleInfo& info, BattleResult& result) const;
  int DrawFirstStriker(const BattleInfo& info) const;
  void PlayTurns(const BattleInfo& info, BattleResult& result) const;
  float DrawChance() const;
};

}  // namespace velumen
