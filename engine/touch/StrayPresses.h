#pragma once

#include <limits>
#include <optional>

#include "engine/base/Vec2.h"
#include "engine/objects/Object.h"

namespace velumen {

/// Stands beside a control that is tapped in quick succession, whatever comes and goes above it: the page of
/// a story, the field of a game.
///
///     <StoryReader with="Image TakesEveryPress" color="clear" size="fill"/>
class TakesEveryPress : public Component {};

/// Stands beside the control that lies round a window and closes it: whoever means that has had to read.
class ClosesWindow : public Component {
 public:
  void OnStart() override;
  /// It was shown for the first time only a moment ago.
  bool IsUnread() const;

 private:
  double shown_at = std::numeric_limits<double>::infinity();
};

/// Tells the presses that were meant for what lay under the finger a moment ago: the second of a double tap,
/// or the next of somebody who taps his way through a text. They press nothing, but may still drag.
///
/// Only the last place of the finger counts. Whoever moves it to a button means that, however quick he is;
/// but nobody means to close a window that has only just come.
class StrayPresses : public Living {
 public:
  StrayPresses();

  /// A finger goes down here, and would press this control (or none).
  bool Strays(const Ref<Object>& control, Vec2 at);

 private:
  /// Where the finger was last, and what it pressed there.
  struct Spot {
    Vec2 at;
    double touched_at;
    Ref<Object> pressed;
    bool was_reading;
    Ref<Object> now;  ///< the control that lies there by now
    double since;
  };

  void Look();
  /// By a finger that comes back to the spot.
  bool IsUnseen(const Ref<Object>& control) const;

  std::optional<Spot> last;
};

}  // namespace velumen
