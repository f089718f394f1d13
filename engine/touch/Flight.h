#pragma once

#include "engine/Engine.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// Whether a drag ended in full flight, and how fast: for a row that glides on after a flick.
class Flight {
 public:
  /// With each `OnDrag`.
  void Follow(const PointerEvent& event) {
    by = event.delta;
    frame = Engine::Get().time.frame;
  }
  /// In `OnEndDrag`: how far the finger moved in its last frame. Nothing if it has rested since.
  Vec2 AtEnd() const {
    constexpr std::uint64_t kLate = 2;  // the end is told a frame or two after the last movement
    return Engine::Get().time.frame <= frame + kLate ? by : Vec2{};
  }

 private:
  Vec2 by;
  std::uint64_t frame = 0;
};

}  // namespace velumen
