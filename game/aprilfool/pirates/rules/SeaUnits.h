#pragma once

// What takes part in the sea fight. Each is where the play time puts it; `SeaFight` lets them meet.

#include <optional>
#include <vector>

#include "engine/base/Rect.h"
#include "game/aprilfool/pirates/rules/Af2023Data.h"

namespace velumen::Aprilfool2023 {

/// Where a straight way first touches a box, from 0 at its start to 1 at its end. One that begins inside
/// touches it at once.
std::optional<float> Sweep(Vec2 from, Vec2 to, const Rect& box);

struct Bullet {
  /// Named after whom it is meant for. A special shot passes waves and chests.
  enum Kind { ShipNormal, MiniCharNormal, ShipSpecial };

  Kind kind{};
  Vec2 startPosition, speed;
  double startTime = 0, prevTime = 0;

  Vec2 GetPosition(double time) const { return startPosition + speed * static_cast<float>(time - startTime); }
};

/// A wave or a chest, which crosses its lane again and again.
struct Drifter {
  bool is_chest = false;
  int spot = 1;
  float speed = 1;
  double start = 0, period = 0;
  double head_start = 0;  ///< of a wave over the first of its row

  bool shown = false;
  bool isOpen = false, upperTrigger = false;
  Vec2 at{};

  /// 0 at the top.
  int Lane() const { return (spot - 1) / 2; }
  bool ComesFromRight() const { return spot % 2 == 0; }
  /// It is on its lane from 0 to 1.
  double Progress(double time) const;
  void Update(double time);
  Rect Box() const { return Rect::Around(at, is_chest ? Vec2{120, 90} : Vec2{190, 50}); }
};

/// A row without an interval, a speed or a lane makes none.
std::vector<Drifter> MakeDrifters(const std::vector<Af2023TimetableInfoTable::Info>& rows);

struct Ship {
  static constexpr float kY = 312;

  int hp = 0;
  std::size_t specialAttackCount = 0;
  double next_shot = 0;
  float x = 0;
  bool heads_left = true;

  void Sail(double time);
  Rect Box() const { return Rect::Around({x, kY - 60}, {250, 120}); }
};

/// The ship's fire flies to a spot on the deck and waits there for the player to step into it.
struct Fire {
  enum class State { Idle, MoveStart, Waiting, Attacking, Exit };

  static constexpr double kHoldTime = 0.8, kMoveTime = 0.9, kWaitTime = 4, kExitTime = 0.5;
  static constexpr Vec2 kSpots[] = {{-150, -480}, {150, -480}};

  State state = State::Idle;
  int attackCount = 0;  ///< earned and not yet launched
  int position = 0;
  double since = 0, nextTime = 0;
  Vec2 from;
  bool thrown = false, drifts_off = false;

  void Enter(State to, double now, double length);
  Vec2 At(double time) const;
  Rect Box() const { return Rect::Around(kSpots[position], {130, 160}); }
};

struct MiniChar {
  static constexpr float kLimit = 270;

  float x = 0;
  bool isMovable = false;
  bool burning = false;
  double nextAttackTime = 0, powerUpEndTime = -1, stopTime = -1, lastMoveTime = -1;

  Vec2 DamagePosition() const { return {x, -440}; }
  Rect Box() const { return Rect::Around({x, -450}, {120, 260}); }
};

}  // namespace velumen::Aprilfool2023
