#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "engine/touch/Flight.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// Three doors, "door0" to "door2", that turn like a carousel without ends: by a drag, which glides on and
/// settles, or by one door at a time. The template says where they stand at rest; what they show is up to
/// whoever listens.
class RovoraEventRoomScroll : public Component, public DragHandler {
 public:
  /// Where the doors move: `Left` brings the next one to the middle.
  enum class ScrollDirection { Left, Right };

  /// The middle has gone to the next door (+1) or to the one before (-1).
  Event<int> OnTurned;

  /// It is killed by a drag or another turn.
  Tween PlayScrollAnimation(ScrollDirection direction, float animationTime);

  void Build() override;
  void OnStep() override;
  void OnDisable() override;
  bool WantsDrag(Vec2 way) const override { return std::abs(way.x) > std::abs(way.y); }
  void OnBeginDrag(const PointerEvent&) override { Stop(); }
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 private:
  struct Stand {
    Vec2 at;
    float scale = 1;
  };

  void Stop();
  /// Hands the middle over once the doors are more than half their distance off.
  void MoveBy(float distances);
  void PlaceDoors(float ratio);
  float Spacing() const { return stands[2].at.x - stands[1].at.x; }

  Links<Object> doors{this, "door"};
  /// The least that is left of a door's way down, out at the side.
  Setting<float> leastRise{this, "leastRise", 0};
  Stand stands[3];
  float dragDistanceRatio = 0;  ///< in distances of two doors, to the right
  float inertiaSpeed = 0;       ///< the same, in a step
  bool is_gliding = false;
  Tween turning;
  Flight flight;
};

}  // namespace velumen
