#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Life.h"

namespace velumen {

class Motion;
struct Time;

/// All tweens under way. Features use the functions in Tween.h and Scope.h.
class Tweens {
 public:
  using Motions = std::vector<std::shared_ptr<Motion>>;

  void Add(std::shared_ptr<Motion> motion);
  /// A copy: what is done to them may plan new ones.
  Motions WithTarget(LifeId target) const;
  Motions InScope(LifeId scope) const;

  /// Calls and tweens that end in this frame come first, in the order they are due; then the others move on.
  void Advance(const Time& time);
  /// What was planned since shows where it starts, with no time passed. Gives whether there was any.
  bool TakeFirstSteps(const Time& time);

 private:
  Motions all;  // in the order planned
  bool any_new = false;
};

}  // namespace velumen
