#pragma once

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

  /// For the next tap; those within the first `deaf_for` seconds do not count.
  Task WaitUserTouch(float deaf_for = 0);
  Task WaitTimeOrTouch(float waitTime);
  /// Plays `show`. A tap after so many seconds ends it where it is, and `skip` then tidies up.
  Task Skippable(Task show, float after, Callback<> skip);

 private:
  int taps = 0;
};

}  // namespace velumen::Ikusei
