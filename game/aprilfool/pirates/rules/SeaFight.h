#pragma once

#include <cstdint>
#include <vector>

#include "engine/values/Random.h"
#include "game/aprilfool/pirates/rules/SeaUnits.h"

namespace velumen::Aprilfool2023 {

/// One sea fight, without a screen. It can't be lost: the time in which the ship is beaten is the result.
/// Hits are found in ticks of 0.01 s along each shot's way, so the frame rate changes nothing.
class SeaFight {
 public:
  struct Happening {
    enum Kind {
      Shot,
      SpecialShot,
      ShipFires,
      ShipHit,
      Splash,
      ChestOpens,
      CannonStun,
      FireStun,
      FireThrown,
      FireLeaves
    };
    Kind kind{};
    Vec2 at{};
  };

  static constexpr double MaxTime = 3599.999;

  SeaFight(Af2023StageTable::Info stage, const std::vector<Af2023TimetableInfoTable::Info>& timetable);

  void Advance(double frame_time, RandomSource& dice);
  void Tap();
  void Drag(float by);
  std::vector<Happening> TakeHappenings() { return std::exchange(happened, {}); }

  bool IsCleared() const { return cleared; }
  bool IsTimeUp() const { return PlayTime >= MaxTime; }
  int Milliseconds() const { return static_cast<int>(PlayTime * 1000); }
  bool IsStunned() const { return mini.stopTime >= PlayTime; }
  bool IsPoweredUp() const { return mini.powerUpEndTime > PlayTime; }

  Af2023StageTable::Info stageInfo;
  double PlayTime = 0;
  Ship ship;
  Fire fire;
  MiniChar mini;
  std::vector<Bullet> bullets;
  std::vector<Drifter> drifters;

 private:
  void Tick(RandomSource& dice);
  void TickFire(RandomSource& dice);
  /// Gives whether it is spent.
  bool Fly(Bullet& bullet);
  void AddDamage(int damage);
  void Stun(bool by_fire);
  /// Whether a waiting fire lies on this way from the character; it has burnt him then.
  bool FireCheck(Vec2 way);
  void EndAttacking();

  std::int64_t ticks = 0;
  bool cleared = false;
  std::vector<Happening> happened;
};

}  // namespace velumen::Aprilfool2023
