/*
 * Indexes a script's commands by id and follows their links, keeping the next id ready ahead of
 * time so that a caller can still redirect it.
 */
#include "game/story/ScriptWalk.h"

namespace velumen {

ScriptWalk::ScriptWalk(const StoryInfo& story) : next(story.FirstCommandId), story(&story) {
  for (const CommandInfo& command : story.Commands) by_id.try_emplace(command.Id, &command);
}

bool ScriptWalk::Step() {
  const auto found = by_id.find(next);
  if (next == StoryCommandId::none || found == by_id.end()) return false;
  current = found->second;
  Branch(0);
  ++steps;
  return true;
}

bool ScriptWalk::IsCircling() {
  if (steps <= story->Commands.size()) return false;
  steps = 0;
  return true;
}

}  // namespace velumen
