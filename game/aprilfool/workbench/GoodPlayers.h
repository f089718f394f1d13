#pragma once

// Players who steer well, for the tests that settle the sample's numbers, for showings and for the walk.

#include "game/aprilfool/bike/BikeRun.h"
#include "game/aprilfool/catching/CatchRun.h"
#include "game/aprilfool/ghosts/GhostRun.h"
#include "game/aprilfool/pirates/rules/SeaFight.h"

namespace velumen {

/// Each plays one step of 1/60 s. He thinks a few times a second, by trying places on a copy of the run,
/// and moves no faster than a hand does.
class GoodPlayer {
 public:
  explicit GoodPlayer(int seed) { dice.Seed(seed); }

  void Step(CatchRun& run);
  void Step(BikeRun& run);
  void Step(Aprilfool2022::GhostRun& run);
  void Step(Aprilfool2023::SeaFight& fight);

  Dice dice;

 private:
  template <class Run, class Play, class Worth>
  void Steer(Run& run, std::initializer_list<float> across, std::initializer_list<float> up, int look_ahead,
             Play play, Worth worth);

  int steps = 0;
  Vec2 aim;
};

}  // namespace velumen
