#pragma once

#include <vector>

#include "engine/base/Vec2.h"
#include "engine/objects/Object.h"

namespace velumen {

/// Stands beside a control that is tapped in quick succession, whatever comes and goes above it: the page of
/// a story, the field of a game.
///
///     <StoryReader with="Image TakesEveryPress" color="clear" size="fill"/>
class TakesEveryPress : public Component {};

/// Stands beside the control that lies round a window and closes it: whoever means that has had to read.
class ClosesWindow : public Component {};

/// Tells the presses that were meant for what lay under the finger a moment ago: the second of a double tap,
/// or the next of somebody who taps his way through a text. They press nothing, but may still drag.
///
/// Such a press falls where the finger has just been, on a control that has come there since and that nobody
/// can have taken in yet; or in the beat of somebody who taps everything away, on what lay under the last of
/// it. Whoever moves his finger to a button means it, however quick he is.
class StrayPresses : public Living {
 public:
  StrayPresses();

  /// A finger goes down here, and would press this control (or none).
  bool Strays(const Ref<Object>& control, Vec2 at);

 private:
  /// Presses in a row, at one place, that needed no aim.
  struct Beat {
    int presses = 0;
    double last_rest = 0, rest_before = 0;  ///< between two; a long wait earlier on is no part of the beat
    std::vector<Ref<Object>> under;         ///< the controls that lay there at the last
  };

  /// Where a finger has been.
  struct Spot {
    Vec2 at;
    double touched_at;  ///< the last time
    Ref<Object> pressed;
    bool was_reading;
    Ref<Object> now;  ///< the control that lies there by now
    double since;
    Beat beat;
  };

  void Look();

  std::vector<Spot> spots;
  /// Counts what the player can have seen: a frame that took long showed him only one picture.
  double clock = 0;
  double last_frame = 0;
};

}  // namespace velumen
