#pragma once

#include <map>
#include <optional>
#include <span>
#include <string>
#include <tuple>
#include <vector>

#include "engine/base/Vec2.h"
#include "game/story/StoryCommand.h"

namespace velumen {

enum class StoryCommandId : int { none = -1 };
enum class ParamResourceType : int { None, Live2D, Image, BGM, SE, Voice, Effect };

/// One step of a story script.
struct CommandInfo {
  StoryCommandId Id = StoryCommandId::none;
  std::vector<StoryCommandId> NextCommand{StoryCommandId::none};  ///< by branch
  std::string CommandType;                                        ///< its group, such as "Chat"
  std::string CommandName;
  std::map<std::string, std::string> prms;  ///< the fields of its class, as texts

  /// A branch that it does not have goes the way of the first.
  StoryCommandId GetNextCommandId(int selectionNum) const {
    if (NextCommand.empty()) return StoryCommandId::none;
    return NextCommand[selectionNum >= 0 && selectionNum < std::ssize(NextCommand) ? selectionNum : 0];
  }

  auto Fields() { return std::tie(Id, NextCommand, CommandType, CommandName, prms); }
};

/// A story script: commands that name the ones after them. `ScriptWalk` goes through them.
struct StoryInfo {
  static constexpr char splitCodeChar = '#';    ///< between x and y
  static constexpr char arrarySplitChar = ':';  ///< between the entries of a list
  static constexpr char LastnameCode[] = "<SelfLastName>", FirstnameCode[] = "<SelfFirstName>",
                        NicknameCode[] = "<SelfNickName>";
  static constexpr char GenderCodeStart[] = "<gender>", GenderCodeEnd[] = "</gender>";
  static constexpr char ColorCodeEnd[] = "</color>";
  static constexpr int width_limit = 720, height_limit = 1280;
  static constexpr Vec2 DefaultPos{0.5f, 0.5f};

  /// Where the authors' tool draws a command.
  struct ToolPos {
    float x = 0, y = 0;
    auto Fields() { return std::tie(x, y); }
  };

  std::vector<CommandInfo> Commands;
  StoryCommandId FirstCommandId{};
  std::string MainTitle;
  std::string SubTitle;
  std::map<ParamResourceType, std::vector<std::string>> ResourceDict;
  std::map<std::string, std::string> CommandTypeDict;  ///< "Live2DShow" → the full name of its class
  std::map<StoryCommandId, ToolPos> toolCommandPos;

  /// What to load before it plays.
  std::span<const std::string> GetResourceList(ParamResourceType type) const {
    const auto names = ResourceDict.find(type);
    return names == ResourceDict.end() ? std::span<const std::string>() : names->second;
  }

  /// None, and an error in the log, for an unknown class or a missing field. Players pass over such a
  /// command.
  std::optional<StoryCommand> GetCommandClass(const CommandInfo& command) const;
  /// The other way round, for whoever writes a script. It leads nowhere yet.
  static std::optional<CommandInfo> GetCommandInfoFromClass(const StoryCommand& command, StoryCommandId id);
  /// Fills `CommandTypeDict` for all `Commands`. False if one is of no known class.
  bool NameCommandClasses();

  /// From a script's position to one on a canvas.
  static Vec2 GetPosbyInputVector(Vec2 inputVector, float width = width_limit, float height = height_limit) {
    return (inputVector - DefaultPos) * Vec2{width, height};
  }
  static std::string ReplaceNameCode(std::string_view text, std::string_view lastname,
                                     std::string_view firstname, std::string_view nickname);
  /// One entry for each visible character, wrapped in the tags that hold there.
  static std::vector<std::string> SplitChatMessage(std::string_view message);

  auto Fields() {
    return std::tie(Commands, FirstCommandId, MainTitle, SubTitle, ResourceDict, CommandTypeDict,
                    toolCommandPos);
  }
};

}  // namespace velumen
