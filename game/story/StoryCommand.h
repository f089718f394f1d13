#pragma once

#include <any>
#include <string_view>

namespace velumen {

/// One command with its fields filled: any of the records of StoryCommands.h.
class StoryCommand {
 public:
  template <class Command>
  explicit StoryCommand(Command command) : value(std::move(command)) {}

  /// None if it is of another class.
  template <class Command>
  const Command* As() const {
    return std::any_cast<Command>(&value);
  }

  /// Calls `play` with it, if it is one of these. Any other is logged as one that the caller does not know.
  template <class... Commands, class Play>
  void HandTo(Play play) const {
    if (!((As<Commands>() && (play(*As<Commands>()), true)) || ...)) LogUnregistered();
  }
  void LogUnregistered() const;

  std::any value;
};

}  // namespace velumen
