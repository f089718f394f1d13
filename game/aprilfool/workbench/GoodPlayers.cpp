#include "game/aprilfool/workbench/GoodPlayers.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace velumen {
namespace {

constexpr int kStepsBetweenThoughts = 18;

float HandTowards(float from, float to) { return std::clamp(to - from, -12.0f, 12.0f); }

}  // namespace

template <class Run, class Play, class Worth>
void GoodPlayer::Steer(Run& run, std::initializer_list<float> places, int look_ahead, Play play, Worth worth) {
  if (steps++ % kStepsBetweenThoughts == 0) {
    float best = std::numeric_limits<float>::lowest();
    const float before = aim;
    for (const float place : places) {
      Run copy = run;
      Dice guess;
      guess.Seed(steps);
      for (int i = 0; i < look_ahead; ++i) play(copy, place, guess);
      const float value = worth(copy) - std::abs(place - before) / 1000;
      if (value > best) aim = place;
      best = std::max(best, value);
    }
  }
  play(run, aim, dice);
}

void GoodPlayer::Step(CatchRun& run) {
  const auto play = [](CatchRun& run, float place, Dice&) {
    run.Release();
    if (std::abs(place - run.x) > 6) run.Press(place < run.x ? CatchRun::Direction::left : CatchRun::Direction::right);
    run.Step();
  };
  Steer(run, {-295, -175, -55, 65, 185}, 90, play,
        [](const CatchRun& run) { return run.score.TotalScore - 15.0f * run.score.counts[CatchRun::kEraser]; });
}

void GoodPlayer::Step(BikeRun& run) {
  Steer(
      run, {-200, -150, -75, 0, 75, 150, 200}, 70,
      [](BikeRun& run, float place, Dice& dice) { run.Step({HandTowards(run.rider.x, place), 0}, dice); },
      [](const BikeRun& run) { return run.hp + run.score / 10.0f; });
}

void GoodPlayer::Step(Aprilfool2022::GhostRun& run) {
  using Aprilfool2022::GhostRun;
  const auto worth = [](const GhostRun& run) {
    float value = 40.0f * run.player.hp - 5.0f * run.Remaining() + 100.0f * run.IsCleared();
    for (const auto& enemy : run.enemies) value += 2.0f * enemy.hitCount;
    return value;
  };
  Steer(
      run, {-250, -200, -150, -100, -50, 0, 50, 100, 150, 200, 250}, 80,
      [](GhostRun& run, float place, Dice& dice) {
        run.Step({HandTowards(run.player.at.x, place), HandTowards(run.player.at.y, -420)}, dice);
      },
      worth);
}

void GoodPlayer::Step(Aprilfool2023::SeaFight& fight) {
  using Aprilfool2023::SeaFight;
  // A mouse either drags or clicks, and clicks five times a second at best.
  const auto play = [](SeaFight& fight, float place, Dice& dice) {
    const float move = HandTowards(fight.mini.x, place);
    fight.Drag(move);
    if (std::abs(move) < 1 && std::lround(fight.PlayTime * 60) % 12 == 0) fight.Tap();
    fight.Advance(kAfStep, dice);
    fight.TakeHappenings();
  };
  Steer(fight, {-240, -120, 0, 120, 240}, 100, play, [](const SeaFight& fight) {
    return 20.0f * fight.IsPoweredUp() - 8.0f * fight.IsStunned() - static_cast<float>(fight.ship.hp);
  });
}

}  // namespace velumen
