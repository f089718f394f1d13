#pragma once

#include <unordered_map>

#include "game/story/StoryInfo.h"

namespace velumen {

/// The way through a script, which must outlive it.
///
///     for (ScriptWalk walk(story); walk.Step();) {
///       if (walk.IsCircling()) co_await NextFrame();
///       if (const auto command = walk.Command()) Play(walk.Info().CommandType, *command);
///     }
class ScriptWalk {
 public:
  explicit ScriptWalk(const StoryInfo& story);

  /// Goes to the next command. False at the end, which is also where a link names no command.
  bool Step();
  const CommandInfo& Info() const { return *current; }
  /// None for one that can't be built: pass over it.
  std::optional<StoryCommand> Command() const { return story->GetCommandClass(*current); }
  /// Goes on by that link of the current command instead of the first.
  void Branch(int link) { next = current->GetNextCommandId(link); }

  /// True once every time that it has taken more steps than the script has commands. A script may run in a
  /// circle in which nothing waits, so let a frame pass then.
  bool IsCircling();

  StoryCommandId next;

 private:
  const StoryInfo* story;
  std::unordered_map<StoryCommandId, const CommandInfo*> by_id;
  const CommandInfo* current = nullptr;
  std::size_t steps = 0;
};

}  // namespace velumen
