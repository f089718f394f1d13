/*
 * Finds groups and commands by short name, by full name or by the struct that a command holds, and
 * replaces entries when pools are merged. Searches are linear and the first match wins. The
 * pointers returned lead into the pool's own vectors, so changing those vectors can invalidate
 * them.
 */
#include "game/story/CommandTypePool.h"

#include <algorithm>

namespace velumen {

namespace {

template <class Named>
const Named* FindNamed(const std::vector<Named>& all, std::string_view name) {
  const auto found = std::ranges::find(all, name, &Named::Name);
  return found == all.end() ? nullptr : &*found;
}

template <class Named>
void ReplaceOrAppend(std::vector<Named>& all, Named one) {
  // A replacement takes over the position of the old entry, so the order of the list is kept.
  const auto found = std::ranges::find(all, one.Name, &Named::Name);
  if (found == all.end()) return all.push_back(std::move(one));
  *found = std::move(one);
}

template <class Test>
const CommandClass* FindInPools(Test is_wanted) {
  // The Qx pool comes first and wins for commands found in both. The main one is still needed for
  // commands that Qx replaced, such as the main `Show` of "Chat".
  for (const CommandTypePool* pool : {&QxCommandTypePool(), &MainCommandTypePool()}) {
    for (const CommandType& group : pool->CommandTypes) {
      const auto found = std::ranges::find_if(group.Commands, is_wanted);
      if (found != group.Commands.end()) return &*found;
    }
  }
  return nullptr;
}

}  // namespace

const CommandClass* CommandType::GetCommandNameInfo(std::string_view name) const {
  return FindNamed(Commands, name);
}

void CommandType::ReplaceCommand(CommandClass command) { ReplaceOrAppend(Commands, std::move(command)); }

const CommandType* CommandTypePool::GetCommandType(std::string_view group) const {
  return FindNamed(CommandTypes, group);
}

const CommandClass* CommandTypePool::GetCommand(std::string_view group, std::string_view name) const {
  const CommandType* found = GetCommandType(group);
  return found ? found->GetCommandNameInfo(name) : nullptr;
}

const CommandType* CommandTypePool::GroupOf(const CommandClass& command) const {
  for (const CommandType& group : CommandTypes) {
    const CommandClass* own = group.GetCommandNameInfo(command.Name);
    // The short name is not enough, as many groups have a `Show`; the full name settles it.
    if (own && own->FullName == command.FullName) return &group;
  }
  return nullptr;
}

void CommandTypePool::MergeGameExtraCommandType(std::vector<CommandType> groups) {
  for (CommandType& group : groups) ReplaceOrAppend(CommandTypes, std::move(group));
}

const CommandClass* FindCommandClass(std::string_view full_name) {
  return FindInPools([&](const CommandClass& each) { return each.FullName == full_name; });
}

const CommandClass* FindCommandClass(const StoryCommand& command) {
  // Goes by the type of the struct held, so each command needs a struct of its own.
  return FindInPools(
      [&](const CommandClass& each) { return each.blank.value.type() == command.value.type(); });
}

}  // namespace velumen
