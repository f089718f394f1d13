#pragma once

#include "engine/base/Color.h"
#include "engine/base/Vec2.h"
#include "engine/time/Ease.h"

namespace velumen {

class Attributes;

/// What a source of particles gives off. Lengths are in the units of its object, times in seconds, angles in
/// degrees counter-clockwise from the right. The attributes of a template have these names in camel case.
struct ParticleSettings {
  /// Each particle gets its own number from `x` to `y`. In a template: "1 2.5", or one number.
  using Range = Vec2;
  /// Where particles are born, in the object's rectangle: "point", "box", "disc", "ring".
  enum class Shape { Point, Box, Disc, Ring };
  /// When it has run its course: "nothing", "destroy" its object, or "hold" the picture as it is at
  /// `duration`.
  enum class AtEnd { Nothing, Destroy, Hold };

  float duration = 1;  ///< of one cycle
  float delay = 0;     ///< before the first
  bool looping = true;
  bool auto_play = true;  ///< whenever it becomes active
  bool prewarm = false;   ///< it begins as if it had long been running
  AtEnd at_end = AtEnd::Nothing;

  float rate = 0;     ///< particles a second
  int burst = 0;      ///< at the start of each cycle
  float spacing = 0;  ///< one each time the object has moved this far
  Shape shape = Shape::Point;
  bool stays_behind = false;  ///< particles do not follow when the object moves on: a trail

  Range life{1, 1};
  Range speed{0, 0};
  Range direction{0, 360};
  bool outward = false;  ///< in place of `direction`: away from the middle; with a speed below 0 towards it
  Vec2 gravity;
  float drag = 0;  ///< how quickly the speed of birth is lost, per second
  float sway = 0;  ///< how far it swings from side to side, once in two seconds

  Range width{16, 16};  ///< the height follows from the sprite
  Range tilt{0, 0};
  Range spin{0, 0};  ///< degrees a second
  Color start_color;
  /// Over its life, from 0 to 1. Unless they are set it keeps its size, fades in quickly and out slowly.
  Curve size_curve{{{0, 1}}};
  Curve alpha_curve{{{0, 0}, {0.1f, 1}, {0.5f, 1}, {1, 0}}};

  void Read(Attributes& attributes);
};

}  // namespace velumen
