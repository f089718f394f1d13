#pragma once

#include "engine/base/Vec2.h"
#include "engine/objects/Event.h"
#include "engine/objects/SingletonComponent.h"
#include "engine/time/Routine.h"
#include "engine/touch/Handlers.h"

namespace velumen::Ikusei {

/// Hears each tap on the training screen that no control below it wants.
class TouchManager : public SingletonComponent<TouchManager>, public PressHandler {
 public:
  void OnClickScreen() { ++taps; }
  void OnPointerClick(const PointerEvent&) override { OnClickScreen(); }
  /// So far. Keep it, to learn later whether the screen was touched meanwhile.
  int Taps() const { return taps; }

  /// When the screen was last touched, wherever that went.
  double LastTap() const { return row.last; }
  /// Whether the player has paused, or moved his finger, since then. Who hurries through the texts does
  /// neither, so what comes up under his finger is not to take his next tap.
  bool HasLookedSince(double time) const { return row.first >= time; }
  void OnFrame() override;

  /// For the next tap; those within the first `deaf_for` seconds do not count.
  Task WaitUserTouch(float deaf_for = 0);
  Task WaitTimeOrTouch(float waitTime);
  /// Plays `show`. A tap after so many seconds ends it where it is, and `skip` then tidies up.
  Task Skippable(Task show, float after, Callback<> skip);

 private:
  int taps = 0;
  /// The latest taps on one place without a pause.
  struct {
    double first = 0, last = 0;
    Vec2 place;
  } row;
};

}  // namespace velumen::Ikusei
