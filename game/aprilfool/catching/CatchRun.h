#pragma once

#include <array>
#include <vector>

#include "engine/base/Vec2.h"
#include "game/aprilfool/catching/Af2020Data.h"

namespace velumen {

/// One run of the catch game, without a screen: school things fall in three columns, and the player runs
/// under them with a basket.
class CatchRun {
 public:
  enum Kind { kSheep, kTextbook, kCredit, kBread, kEraser, kTest, kKinds };
  enum class Direction { left, right, nopush };

  static constexpr int kLimitTime = 45;
  static constexpr int kPoints[kKinds] = {20, 10, 30, 15, 0, 30};
  static constexpr float kCharaY = -406;

  struct Item {
    Kind kind{};
    int start = 0;
    float column = 0;
    Vec2 at;
  };
  struct Score {
    int TotalScore = 0;
    std::array<int, kKinds> counts{};
    /// 1 to 3.
    int Grade() const { return TotalScore <= 300 ? 1 : TotalScore <= 500 ? 2 : 3; }
  };

  /// Kinds that there are not are left out.
  CatchRun(const std::vector<AF2020ItemMotionTable::Appearance>& appearances, RandomSource& dice, bool tall);

  /// Gives false if it does not count: a button is held already, or he is stunned.
  bool Press(Direction to);
  void Release() { dir = Direction::nopush; }
  /// Gives what has reached the basket.
  std::vector<Kind> Step();

  float Seconds() const;
  int RemainingTime() const { return kLimitTime - steps / 60; }
  bool IsOver() const { return RemainingTime() <= 0; }
  bool IsStunned() const { return steps < stunned_until; }

  std::vector<Item> items;
  Score score;
  float x = 0;
  bool is_moving = false;

 private:
  Direction dir = Direction::nopush;
  float top;
  int steps = 0, stunned_until = 0;
};

}  // namespace velumen
