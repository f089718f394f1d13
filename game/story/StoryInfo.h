#pragma once

#include <map>
#include <span>
#include <string>
#include <tuple>
#include <vector>

namespace velumen {

enum class StoryCommandId : int { none = -1 };
enum class ParamResourceType : int { None, Live2D, Image, BGM, SE, Voice, Effect };

/// One step of a story script.
struct CommandInfo {
  StoryCommandId Id = StoryCommandId::none;
  std::vector<StoryCommandId> NextCommand;  ///< by branch
  std::string CommandType;                  ///< its group, such as "Chat"
  std::string CommandName;
  std::map<std::string, std::string> prms;

  /// A branch that it does not have goes the way of the first.
  StoryCommandId GetNextCommandId(int selectionNum) const {
    if (NextCommand.empty()) return StoryCommandId::none;
    return NextCommand[selectionNum >= 0 && selectionNum < std::ssize(NextCommand) ? selectionNum : 0];
  }

  auto Fields() { return std::tie(Id, NextCommand, CommandType, CommandName, prms); }
};

/// A story script: commands that name the ones after them.
struct StoryInfo {
  std::vector<CommandInfo> Commands;
  StoryCommandId FirstCommandId{};
  std::string MainTitle;
  std::string SubTitle;
  std::map<ParamResourceType, std::vector<std::string>> ResourceDict;

  /// What to load before it plays.
  std::span<const std::string> GetResourceList(ParamResourceType type) const {
    const auto names = ResourceDict.find(type);
    return names == ResourceDict.end() ? std::span<const std::string>() : names->second;
  }

  auto Fields() { return std::tie(Commands, FirstCommandId, MainTitle, SubTitle, ResourceDict); }
};

}  // namespace velumen
