/*
 * Turns the commands of a script between their stored form, texts by field name, and typed
 * records, and prepares dialogue text for display. The way to a record goes through the script's
 * own CommandTypeDict, so a script built in code needs NameCommandClasses before GetCommandClass
 * can find its classes. Failures come back as nullopt or false; the two conversions also log why.
 */
#include "game/story/StoryInfo.h"

#include "engine/base/Log.h"
#include "engine/values/Strings.h"
#include "game/story/CommandTypePool.h"

namespace velumen {

namespace {

/// The tags that hold at one place of a text.
struct OpenTags {
  // Independent flags instead of a stack, so tags may close in any order, and Wrap nests them
  // afresh around each character.
  bool color = false, size = false, bold = false, italic = false;
  std::string color_tag, size_tag;

  /// False for what is none of these tags.
  bool Take(std::string_view tag) {
    const bool opens = !tag.starts_with("</");
    if (tag == "<b>" || tag == "</b>") return bold = opens, true;
    if (tag == "<i>" || tag == "</i>") return italic = opens, true;
    if (tag == "<size>" || tag == "</size>") return size = opens, true;
    if (tag == StoryInfo::ColorCodeEnd) return color = false, true;
    // The lengths in this line and the next demand at least one character of value: an empty color
    // tag is exactly 8 long, an empty size tag 7.
    if (tag.size() > 8 && tag.starts_with("<color=")) return color_tag = tag, color = true;
    if (tag.size() >= 8 && tag.starts_with("<size=")) return size_tag = tag, size = true;
    return false;
  }

  std::string Wrap(std::string text) const {
    if (italic) text = "<i>" + text + "</i>";
    if (bold) text = "<b>" + text + "</b>";
    if (size) text = size_tag + text + "</size>";
    return color ? color_tag + text + StoryInfo::ColorCodeEnd : text;
  }
};

}  // namespace

void StoryCommand::LogUnregistered() const {
  const CommandClass* kind = FindCommandClass(*this);
  log::Error("Unregistered Command name : " + (kind ? kind->FullName : ""));
}

std::optional<StoryCommand> StoryInfo::GetCommandClass(const CommandInfo& command) const {
  const std::string key = command.CommandType + command.CommandName;
  const auto named = CommandTypeDict.find(key);
  const CommandClass* kind = named == CommandTypeDict.end() ? nullptr : FindCommandClass(named->second);
  if (!kind) {
    log::Error("A story command is of no known class: " + key);
    return std::nullopt;
  }
  // A copy of the class's blank record is filled, so a missing field abandons only the copy;
  // entries of prms that the class does not know are ignored.
  StoryCommand made = kind->blank;
  for (const CommandField& field : kind->fields) {
    const auto text = command.prms.find(field.name);
    if (text == command.prms.end()) {
      log::Error("The story command " + key + " lacks its " + field.name);
      return std::nullopt;
    }
    field.Read(made, text->second);
  }
  return made;
}

std::optional<CommandInfo> StoryInfo::GetCommandInfoFromClass(const StoryCommand& command,
                                                              StoryCommandId id) {
  const CommandClass* kind = FindCommandClass(command);
  const CommandType* group = kind ? QxCommandTypePool().GroupOf(*kind) : nullptr;
  if (!group) {
    command.LogUnregistered();
    return std::nullopt;
  }
  // NextCommand keeps its default, a single none, until the caller links the command.
  CommandInfo info{.Id = id, .CommandType = group->Name, .CommandName = kind->Name};
  for (const CommandField& field : kind->fields) info.prms[field.name] = field.Write(command);
  return info;
}

bool StoryInfo::NameCommandClasses() {
  for (const CommandInfo& command : Commands) {
    const CommandClass* kind = QxCommandTypePool().GetCommand(command.CommandType, command.CommandName);
    if (!kind) return false;
    // An earlier entry for the same key stays. An unknown command ends the loop, but names added
    // before it remain.
    CommandTypeDict.try_emplace(command.CommandType + command.CommandName, kind->FullName);
  }
  return true;
}

std::string StoryInfo::ReplaceNameCode(std::string_view text, std::string_view lastname,
                                       std::string_view firstname, std::string_view nickname) {
  const std::string named = ReplaceAll(ReplaceAll(text, LastnameCode, lastname), FirstnameCode, firstname);
  return ReplaceAll(named, NicknameCode, nickname);
}

std::vector<std::string> StoryInfo::SplitChatMessage(std::string_view message) {
  std::vector<std::string> entries;
  OpenTags open;
  while (!message.empty()) {
    // A '<' that is never closed, or that opens an unknown tag, falls through and is split like
    // ordinary text.
    const std::size_t end = message.front() == '<' ? message.find('>') : message.npos;
    if (end != message.npos && open.Take(message.substr(0, end + 1))) {
      message.remove_prefix(end + 1);
      continue;
    }
    std::string character;
    AppendCharacter(character, TakeCharacter(message));
    entries.push_back(open.Wrap(std::move(character)));
  }
  return entries;
}

}  // namespace velumen
