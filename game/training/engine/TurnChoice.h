#pragma once

#include <optional>

#include "engine/time/Routine.h"
#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The player's choice in a turn, or that of auto play in his place. The first command counts; only an item
/// that is being shown gives way, to another item.
class TurnChoice {
 public:
  enum class Kind { Command, Item };
  struct Made {
    Display display;
    float pause = 0;  ///< in seconds of real time, before it is shown
  };

  /// It waits for a command.
  bool IsOpen() const { return is_open; }
  bool Takes(Kind kind) const { return is_open || (kind == Kind::Item && shows_item); }
  bool IsMade() const { return made.has_value(); }

  void Open() {
    is_open = true;
    shows_item = false;
  }
  /// Before the rule of a command runs.
  void Close() {
    is_open = false;
    auto_play.Stop();
  }
  void Make(Kind kind, Made what) {
    shows_item = kind == Kind::Item;
    made = std::move(what);
  }
  Made Take() { return *std::exchange(made, std::nullopt); }

  /// Auto play is about to choose.
  void LeaveTo(Running routine) { auto_play = std::move(routine); }
  void StopAutoPlay() { auto_play.Stop(); }

  /// A step of the turn has led to it; else it goes on, or is taken up in a resumed run.
  bool is_new = false;

 private:
  bool is_open = false, shows_item = false;
  std::optional<Made> made;
  Running auto_play;
};

}  // namespace velumen::Ikusei
