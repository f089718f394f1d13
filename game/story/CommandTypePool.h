#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/story/StoryInfo.h"

/// The vocabulary of story scripts: which groups there are, their commands, and the fields of those. Readers
/// and writers of scripts go by it. It never changes, so any thread may look.
namespace velumen {

enum class ParamInputType : int { InputField, Dropdown, PosInput, Chat, InputArray, DropdownArray, Toggle };
enum class TitleType : int { MainTitle, SubTitle };

/// How an author enters a field.
struct CommandParam {
  std::string Name;  ///< its label
  ParamInputType InputType = ParamInputType::InputField;
  bool IsToLower = false;
  std::vector<std::string> DropdownParam;  ///< the choices; none where they are the script's system names
  int DropdownArrayCount = 0;
  bool isNullable = false;
  ParamResourceType resourceType = ParamResourceType::None;  ///< the list in which a script names this file
  std::optional<TitleType> titleType;                        ///< the title of the script that it gives
};

struct CommandField {
  std::string name;
  CommandParam param;
  /// From and to the text in `CommandInfo::prms`. A number that does not parse is 0.
  std::function<void(StoryCommand&, std::string_view)> Read;
  std::function<std::string(const StoryCommand&)> Write;
};

/// Describes one record of StoryCommands.h.
struct CommandClass {
  std::string Name;      ///< "Show"
  std::string FullName;  ///< as it stands in `StoryInfo::CommandTypeDict`
  StoryCommand blank;
  std::vector<CommandField> fields;
  int NextCommandCount = 1;
};

/// A group of commands.
struct CommandType {
  std::string Name;
  std::vector<CommandClass> Commands;

  const CommandClass* GetCommandNameInfo(std::string_view name) const;
  /// Takes the place of the command of its name, or else comes last.
  void ReplaceCommand(CommandClass command);
};

struct CommandTypePool {
  std::vector<CommandType> CommandTypes;

  const CommandType* GetCommandType(std::string_view group) const;
  const CommandClass* GetCommand(std::string_view group, std::string_view name) const;
  const CommandType* GroupOf(const CommandClass& command) const;
  /// Each takes the place of the group of its name, or else comes last.
  void MergeGameExtraCommandType(std::vector<CommandType> groups);
};

/// The groups that any story has.
const CommandTypePool& MainCommandTypePool();
/// With this game's changes and the groups of a training run: what scripts are written in.
const CommandTypePool& QxCommandTypePool();

/// In either pool.
const CommandClass* FindCommandClass(std::string_view full_name);
const CommandClass* FindCommandClass(const StoryCommand& command);

}  // namespace velumen
