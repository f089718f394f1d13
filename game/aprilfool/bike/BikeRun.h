#pragma once

#include <optional>
#include <vector>

#include "engine/base/Vec2.h"
#include "engine/values/Random.h"
#include "game/aprilfool/bike/Af2021Data.h"

namespace velumen {

/// One air-bike run, without a screen. Stamina drains while the score grows; obstacles cost a third of it and
/// hearts give a third back.
class BikeRun {
 public:
  static constexpr int kFullHp = 100;

  struct Obstacle {
    ObstacleType type{};
    float start = 0;
    Vec2 from, at;
    std::optional<float> hitTime;
  };

  BikeRun(AF2021Global numbers, std::vector<AF2021ItemMotionTable::Info> waves, bool tall);

  /// `drag`: how far the finger has moved. Gives what the rider has run into.
  std::vector<ObstacleType> Step(Vec2 drag, RandomSource& dice);
  bool IsOver() const { return hp <= 0; }
  float PlayTime() const;
  /// 0 to 2: the more tired, the slower he steers.
  int Tiredness() const { return hp > 66 ? 0 : hp > 33 ? 1 : 2; }

  Vec2 rider{0, -275};
  std::vector<Obstacle> obstacles;
  int hp = kFullHp;
  int score = 0;
  int steps = 0;

 private:
  bool IsHeartDue(RandomSource& dice);
  void RollWave(std::vector<ObstacleType>& plan, RandomSource& dice);
  void InsObstacle(RandomSource& dice);
  void MoveObstacles();
  std::vector<ObstacleType> Collide();
  void Gain(int stamina, int points);

  AF2021Global numbers;
  std::vector<AF2021ItemMotionTable::Info> waves;
  bool tall;
  std::size_t phase = 0;
  float last_wave = 0, last_drain = 0;
  int last_heart_check = 0, heart_window = 0;  // in steps
  bool had_heart = false;
};

}  // namespace velumen
