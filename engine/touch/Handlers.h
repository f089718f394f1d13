#pragma once

#include "engine/base/Vec2.h"

namespace velumen {

/// What a finger has just done. Points are on the screen: 720 wide, (0, 0) in the middle, y up.
struct PointerEvent {
  int finger = 0;
  Vec2 position;
  Vec2 press_position;
  /// How far it moved with this event.
  Vec2 delta;
};

// A component takes touches by deriving from one of these as well. A touch goes to the graphic on top, and
// from there up to the nearest object with an active handler of the kind.

class PressHandler {
 public:
  virtual void OnPointerDown(const PointerEvent&) {}
  /// The press is over, wherever and however it ended; before the click.
  virtual void OnPointerUp(const PointerEvent&) {}
  /// The finger was lifted over the control on which it went down.
  virtual void OnPointerClick(const PointerEvent&) {}
  /// A finger that is down came over it or over something it holds: by a press, or by sliding in.
  virtual void OnPointerEnter(const PointerEvent&) {}
  /// It slid off, was lifted (after the click), or something else took over its drag.
  virtual void OnPointerExit(const PointerEvent&) {}

 protected:
  ~PressHandler() = default;
};

class DragHandler {
 public:
  /// A finger went down on it or on something it holds. True keeps the press from all buttons: the touch that
  /// stops a flying list is not meant for the row that happens to be there.
  virtual bool CatchesPress(const PointerEvent&) { return false; }
  /// False leaves a drag that sets off this way to a handler further up, if one wants it.
  virtual bool WantsDrag(Vec2 /*way*/) const { return true; }
  /// How far a finger moves before it drags.
  virtual float DragThreshold() const { return 10; }

  virtual void OnBeginDrag(const PointerEvent&) {}
  virtual void OnDrag(const PointerEvent&) {}
  virtual void OnEndDrag(const PointerEvent&) {}

 protected:
  ~DragHandler() = default;
};

class WheelHandler {
 public:
  /// `steps` above 0: away from the player. Where two fingers would pinch, the wheel stands in.
  virtual void OnWheel(const PointerEvent&, float steps) = 0;

 protected:
  ~WheelHandler() = default;
};

}  // namespace velumen
