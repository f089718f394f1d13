/*
 * Plays the April games by trial: Steer copies the run, plays the copy towards each candidate
 * place and keeps the place that comes out best. The Step overloads supply the places, how far to
 * look ahead, how one step is played and what a state is worth. Between two such thoughts the last
 * aim is kept, and the real run moves one step per call.
 */
#include "game/aprilfool/workbench/GoodPlayers.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace velumen {
namespace {

constexpr int kStepsBetweenThoughts = 18;

// At most 12 units a step: a way of 200 takes 17 steps, 16 of 12 and a last one of 8.
float HandTowards(float from, float to) { return std::clamp(to - from, -12.0f, 12.0f); }

}  // namespace

template <class Run, class Play, class Worth>
void GoodPlayer::Steer(Run& run, std::initializer_list<float> across, std::initializer_list<float> up,
                       int look_ahead, Play play, Worth worth) {
  // The first call thinks, then every 18th, which is every 0.3 s.
  if (steps++ % kStepsBetweenThoughts == 0) {
    float best = std::numeric_limits<float>::lowest();
    // Kept apart because aim changes within the loop below, while all places are measured from the
    // old one.
    const Vec2 before = aim;
    std::vector<Vec2> places;
    for (const float x : across) {
      for (const float y : up) places.push_back({x, y});
    }
    for (const Vec2 place : places) {
      Run copy = run;
      Dice guess;
      // The same seed for each place, so that they compete under equal luck. The trials leave the
      // player's real dice untouched.
      guess.Seed(steps);
      for (int i = 0; i < look_ahead; ++i) play(copy, place, guess);
      // The way there costs a little, 0.12 for 120 units, so nearly equal places go to the nearer
      // one.
      const float value = worth(copy) - std::hypot(place.x - before.x, place.y - before.y) / 1000;
      if (value > best) aim = place;
      best = std::max(best, value);
    }
  }
  play(run, aim, dice);
}

void GoodPlayer::Step(CatchRun& run) {
  const auto play = [](CatchRun& run, Vec2 place, Dice&) {
    run.Release();
    // Within 6 units no key is pressed, which keeps the figure from swinging about its aim.
    if (std::abs(place.x - run.x) > 6)
      run.Press(place.x < run.x ? CatchRun::Direction::left : CatchRun::Direction::right);
    run.Step();
  };
  Steer(run, {-295, -175, -55, 65, 185}, {0}, 90, play, [](const CatchRun& run) {
    return run.score.TotalScore - 15.0f * run.score.counts[CatchRun::kEraser];
  });
}

void GoodPlayer::Step(BikeRun& run) {
  Steer(
      run, {-200, -150, -75, 0, 75, 150, 200}, {-480, -240, 0}, 70,
      [](BikeRun& run, Vec2 place, Dice& dice) {
        run.Step({HandTowards(run.rider.x, place.x), HandTowards(run.rider.y, place.y)}, dice);
      },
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
      run, {-250, -200, -150, -100, -50, 0, 50, 100, 150, 200, 250}, {-420}, 80,
      [](GhostRun& run, Vec2 place, Dice& dice) {
        run.Step({HandTowards(run.player.at.x, place.x), HandTowards(run.player.at.y, place.y)}, dice);
      },
      worth);
}

void GoodPlayer::Step(Aprilfool2023::SeaFight& fight) {
  using Aprilfool2023::SeaFight;
  // A mouse either drags or clicks, and clicks five times a second at best.
  const auto play = [](SeaFight& fight, Vec2 place, Dice& dice) {
    const float move = HandTowards(fight.mini.x, place.x);
    fight.Drag(move);
    // Taps only when nearly at rest, on every 12th step: at 0.4 s the count is 24 and he taps, at
    // 0.5 s it is 30 and he does not. Rounding absorbs the error of the summed time.
    if (std::abs(move) < 1 && std::lround(fight.PlayTime * 60) % 12 == 0) fight.Tap();
    fight.Advance(kAfStep, dice);
    fight.TakeHappenings();
  };
  Steer(fight, {-240, -120, 0, 120, 240}, {0}, 100, play, [](const SeaFight& fight) {
    return 20.0f * fight.IsPoweredUp() - 8.0f * fight.IsStunned() - static_cast<float>(fight.ship.hp);
  });
}

}  // namespace velumen
