#pragma once

// What a figure does without being told. `Liveliness` puts them to work.

#include "engine/base/Vec2.h"
#include "engine/sound/Sound.h"

namespace velumen {

/// How much say a habit has against the motion that plays. It comes and goes within a second.
class Influence {
 public:
  void Switch(bool to) { on = to; }
  bool IsOn() const { return on; }
  float Share() const { return share; }
  void Advance(float seconds);

 private:
  bool on = true;
  float share = 1;
};

class Blink {
 public:
  bool enabled = true;
  Influence influence;

  /// 1 for open eyes.
  float Opening() const;
  /// Eyes open, and a new wait.
  void Reset();
  void Advance(float seconds);

 private:
  float until_next = 3;  // below 0 while it blinks
};

class Breath {
 public:
  float duration = 4;
  Influence influence;

  /// From -1 to 1, for something that follows so many seconds later.
  float Swing(float later) const;
  void Advance(float seconds);

 private:
  float phase = 0;
};

/// Where head and eyes point: (0, 0) is straight ahead, (1, 1) the upper right corner of the screen.
class Gaze {
 public:
  Vec2 target;
  Vec2 offset;            ///< added to the target
  float damping = 0.15f;  ///< about the seconds that it lags behind
  /// Off: it goes back to rest.
  bool enabled = false;

  Vec2 Direction() const { return direction; }
  void Advance(float seconds);

 private:
  Vec2 direction, velocity;
};

class Mouth {
 public:
  enum class Blend { Override, Additive };
  Blend blend = Blend::Additive;
  bool enabled = true;
  /// From 0 to 1. It follows the voice while there is one.
  float opening = 0;
  Sound voice;

  void Advance(float seconds);
};

}  // namespace velumen
