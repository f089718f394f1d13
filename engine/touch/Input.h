#pragma once

#include <cmath>
#include <deque>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/touch/Finger.h"

namespace velumen {

enum class Key { Back };

/// Fingers, wheel and keys: `Service<Input>()`. Controls hear of touches through `Handlers.h`; what follows
/// the finger wherever it is asks here. Points are on the screen: 720 wide, (0, 0) in the middle, y up.
class Input : public Living {
 public:
  Input();

  // ---- What the window and tests feed. It takes effect in the input step of the coming frames, in order.

  /// The mouse is finger 0. Press and release of one finger never arrive in the same frame.
  void Press(int finger, Vec2 at) { Queue({Deed::Press, finger, at}); }
  void Move(int finger, Vec2 to) { Queue({Deed::Move, finger, to}); }
  void Release(int finger, Vec2 at) { Queue({Deed::Release, finger, at}); }
  void Wheel(Vec2 at, float steps) { Queue({Deed::Wheel, 0, at, steps}); }
  void PressKey(Key key) { Queue({.deed = Deed::Key, .key = key}); }
  /// The window lost the fingers: every press ends without a click.
  void CancelTouches() { Queue({Deed::Cancel}); }

  // ---- How things stand in this frame.

  /// These four speak of the first finger: the one that went down while no other was.
  bool IsHeld() const { return first_held; }
  bool WentDown() const { return went_down; }
  bool WentUp() const { return went_up; }
  /// Where it is, or was last.
  Vec2 Position() const { return position; }

  /// When the first finger last went down, in game time.
  double LastPress() const { return row.last; }
  /// Whether the player has paused, or moved his finger, since then. Who hurries through texts does neither,
  /// so what comes up under his finger is not to take his next tap.
  bool HasLookedSince(double time) const { return row.first >= time; }

  /// All that are down, the oldest first.
  const std::vector<Finger>& Fingers() const { return fingers; }

  Event<Key> OnKey;

  /// While it is off only the first finger counts. It is off again when the current scene ends.
  void SetMultiTouch(bool on);
  bool IsMultiTouch() const { return bool(multi_touch_scene); }

 private:
  enum class Deed { Press, Move, Release, Wheel, Key, Cancel };
  struct Report {
    Deed deed;
    int finger = 0;
    Vec2 at;
    float steps = 0;
    Key key = Key::Back;
  };

  void Queue(const Report& report);
  void Step();
  void Deliver(const Report& report);
  void NotePress();
  void Put(const Report& report);
  void Lift(int finger, bool may_click);
  void Turn(const Report& report);
  std::vector<Finger>::iterator Find(int finger);

  std::deque<Report> reports;
  std::vector<Finger> fingers;
  Ref<Object> multi_touch_scene;
  /// The latest presses on one place without a pause.
  struct {
    double first = 0, last = -HUGE_VAL;
    Vec2 place;
  } row;
  Vec2 position;
  int first_finger = 0;
  bool first_held = false;
  bool went_down = false;
  bool went_up = false;
};

}  // namespace velumen
