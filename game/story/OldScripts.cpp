/*
 * Turns a script of the older text format into a `StoryInfo`. `LoadOldScript` unpacks the text,
 * cuts it into records and positions, and has `ReadRecord` and `ReadToolPosition` add them to one
 * story. Each record passes through `NoteRecord`, which still sees the old names and parameter
 * order, and then through `LoadOldCommand`, which converts both to those of the Qx pool. Errors in
 * the input travel up as `std::logic_error` and are caught in `LoadOldScript` alone.
 */
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/storage/Compression.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/words/PlayerWords.h"
#include "game/resources/language/Localized.h"
#include "game/story/CommandTypePool.h"
#include "game/story/StoryCommands.h"
#include "game/story/StoryScripts.h"

// The older format is "COMMANDS,POSITIONS,…". Each command begins with '{' and is
// "ID}NEXT}NEXT}NEXT}GROUP}NAME}PARAMETER|PARAMETER…". Whatever is missing throws, and fails the whole
// script.
namespace velumen {

namespace {

constexpr std::size_t kLargestOldScript = std::size_t{4} << 20;
// These stand for ',', '{' and '}' inside texts, since the format uses those characters as
// separators. They have to match the files byte for byte.
constexpr char kEscapedComma[] = "к$Jк5л<NщMщ$", kEscapedOpening[] = "5afsdщ82",
               kEscapedClosing[] = "あsdy7щ2";
constexpr char kPinkTag[] = "<color=#ff1568>", kBlueGreyTag[] = "<color=#6375ae>",
               kYellowTag[] = "<color=#f8b20c>";
// Parameters from this index on are the lines of a chat; it is also the index of the `chat` field
// in the Qx `Show`.
constexpr std::size_t chatMessageIndex = 4;
constexpr int kOldEffectCount = 21;  // they are the first of today's

using Parameters = std::vector<std::string>;

/// Only the first of the two words that occurs is rewritten.
std::string RewriteGenderCode(std::string_view text) {
  for (const char* key : {"STORY_ENGINE_SCRIPT_IMPORTER_STORY_TOOL_MAN_TEXT",
                          "STORY_ENGINE_SCRIPT_IMPORTER_STORY_TOOL_WOMAN_TEXT"}) {
    const std::string word = Localized(key), code = "#G/" + word + "#";
    if (Contains(text, code))
      return ReplaceAll(text, code, StoryInfo::GenderCodeStart + word + StoryInfo::GenderCodeEnd);
  }
  return std::string(text);
}

std::string RewriteCodes(std::string_view text) {
  std::string rewritten = ReplaceAll(text, Util::nickname_code, StoryInfo::NicknameCode);
  rewritten = ReplaceAll(rewritten, Util::firstname_code, StoryInfo::FirstnameCode);
  return RewriteGenderCode(ReplaceAll(rewritten, Util::lastname_code, StoryInfo::LastnameCode));
}

/// Coloured lines in a row become one span.
std::string JoinChatLines(const Parameters& prms) {
  // May be asked about the neighbours of the first and last line: index 3 and `prms.size()` both
  // count as not coloured.
  const auto is_coloured = [&](std::size_t i) {
    return i >= chatMessageIndex && i < prms.size() &&
           (Contains(prms[i], kPinkTag) || Contains(prms[i], kBlueGreyTag));
  };
  std::string chat;
  for (std::size_t i = chatMessageIndex; i < prms.size(); ++i) {
    std::string line = prms[i];
    // Of two coloured lines in a row, the first loses its end code and the second its opening tag,
    // so the span keeps the first line's colour. Only the copy is cut; the checks need the tags in
    // `prms`.
    if (is_coloured(i - 1)) line = ReplaceAll(ReplaceAll(line, kPinkTag, ""), kBlueGreyTag, "");
    chat += is_coloured(i + 1) ? ReplaceAll(line, StoryInfo::ColorCodeEnd, "") : line;
  }
  return RewriteCodes(chat);
}

/// Puts the parameters into the order of today's fields.
Parameters Rearrange(std::string_view group, std::string& name, const Parameters& prms) {
  Parameters values = prms;
  const std::string command = std::string(group) + "." + name;
  // A first parameter that is not a number gives -1, which fails the range checks below.
  const int number = TryParseInt(prms.at(0)).value_or(-1);
  if (command == "Chat.Show") {
    std::vector<std::string_view> icons = Split(prms.at(1), StoryInfo::arrarySplitChar);
    if (icons.size() > 2) icons.resize(2);
    values[1] = Join(icons, ":");
    // The value is already in place; `at` makes a record with fewer than four parameters throw.
    values[3] = prms.at(3);
    // A chat that is not empty proves that there is a fifth parameter, so the index is valid.
    if (const std::string chat = JoinChatLines(prms); !chat.empty()) values[chatMessageIndex] = chat;
  } else if (command == "Effect.Show") {
    // Numbers 0 to 20 are turned into names; anything else is kept as it is.
    if (number >= 0 && number < kOldEffectCount) values[0] = GetEffectName(prms[0]);
    if (prms.at(4).empty()) values[4] = prms.at(5);
  } else if (command == "Effect.Stop") {
    values.at(1) = prms.at(1).find_first_not_of(' ') == std::string::npos ? "False" : "True";
  } else if (command == "Chara.Show") {
    values.at(1) = prms[0];
  } else if (command == "Chara.Close") {
    values.at(1) = prms.at(2);
  } else if (command == "Music.BGM") {
    // `name` is the caller's string, so the command is looked up under its new name.
    // "play|theme|2" becomes `BGMPlay` with "theme" and "2".
    name = prms[0] == "stop" ? "BGMStop" : "BGMPlay";
    return prms[0] == "stop" ? Parameters{prms.at(2)} : Parameters{prms.at(1), prms.at(2)};
  } else if (command == "Selection.Show") {
    for (std::size_t i = 1; i < prms.size(); ++i) values[i] = RewriteCodes(prms[i]);
  } else if (command == "IkuGet.Status" && number >= 1 &&
             number <= std::ssize(IkuGetCommandType::OldParamTypeOrder)) {
    // The old numbers count from 1, so 1 picks entry 0.
    values[0] = IkuGetCommandType::OldParamTypeOrder[number - 1];
  }
  return values;
}

CommandInfo LoadOldCommand(CommandInfo command, const Parameters& prms) {
  // The groups are renamed first because `Rearrange` and the lookup go by today's names.
  if (command.CommandType == "Kyara") command.CommandType = "Live2D";
  if (command.CommandType == "Wait") command.CommandType = "Other";
  const Parameters values = Rearrange(command.CommandType, command.CommandName, prms);
  const CommandClass* kind = QxCommandTypePool().GetCommand(command.CommandType, command.CommandName);
  if (!kind) throw std::invalid_argument("no command is called " + command.CommandType + command.CommandName);
  // Fields without a value become empty, and values beyond the last field are dropped; the further
  // lines of a chat have been joined into one by then.
  for (std::size_t i = 0; i < kind->fields.size(); ++i)
    command.prms[kind->fields[i].name] = i < values.size() ? values[i] : "";
  return command;
}

/// Notes the files and titles that a record names, and makes its lines ready to be shown.
void NoteRecord(StoryInfo& story, const CommandInfo& record, Parameters& prms, bool is_mission) {
  using enum ParamResourceType;
  const std::string &group = record.CommandType, &name = record.CommandName;
  const auto list = [&](ParamResourceType type, std::size_t i) {
    story.ResourceDict[type].push_back(prms.at(i));
  };
  if (group == "Live2D" || group == "Kyara") {
    if (name == "Show") list(Live2D, 0);
  } else if (group == "Chara" || group == "Image") {
    // `Show` has the filename first, while `Change` has the system name before it.
    if (name == "Show" || name == "Change") list(Image, name == "Show" ? 0 : 1);
  } else if (group == "Effect") {
    if (name == "Show") list(Effect, 0);
  } else if (group == "Music") {
    if (name != "BGM") list(name == "Voice" ? Voice : BGM, 0);
    // The command is still called "BGM" at this point, with the filename as its second parameter.
    if (name == "BGM" && prms[0] == "play") list(BGM, 1);
  } else if (group == "Chat") {
    if (prms.size() > 2 && !prms[2].empty()) list(Voice, 2);
    for (std::size_t i = chatMessageIndex; i < prms.size(); ++i) {
      prms[i] = Util::SelfNameTransForm(prms[i]);
      if (is_mission) prms[i] = ReplaceAll(prms[i], kBlueGreyTag, kYellowTag);
    }
  } else if (group == "Title") {
    story.MainTitle = prms[0];
    story.SubTitle = prms.size() > 1 ? prms[1] : "";
  } else if (!QxCommandTypePool().GetCommandType(group)) {
    log::Error(Format("Unregistered Command : {0} id {1}", group, record.Id));
  }
}

void ReadRecord(StoryInfo& story, std::string_view text, bool is_mission) {
  const std::vector<std::string_view> fields = Split(text, '}');
  const auto id = [&](int i) { return StoryCommandId{ParseInt(fields.at(i))}; };
  // The braces are restored only after the split, or one inside a text would cut the record short.
  // `at(6)` also proves that fields 4 and 5 exist.
  const std::string plain = ReplaceAll(ReplaceAll(fields.at(6), kEscapedOpening, "{"), kEscapedClosing, "}");
  const std::vector<std::string_view> pieces = Split(plain, '|');
  Parameters prms(pieces.begin(), pieces.end());
  CommandInfo record{id(0), {id(1), id(2), id(3)}, std::string(fields[4]), std::string(fields[5])};
  NoteRecord(story, record, prms, is_mission);
  if (story.Commands.empty()) story.FirstCommandId = record.Id;
  story.Commands.push_back(LoadOldCommand(std::move(record), prms));
}

void ReadToolPosition(StoryInfo& story, std::string_view text) {
  const std::vector<std::string_view> fields = Split(text, '|');
  const StoryInfo::ToolPos position{ParseFloat(fields.at(1)), ParseFloat(fields.at(2))};
  if (!story.toolCommandPos.emplace(StoryCommandId{ParseInt(fields[0])}, position).second)
    throw std::invalid_argument("a command has two positions");
}

}  // namespace

std::optional<StoryInfo> LoadOldScript(BytesView file, bool is_mission) try {
  const std::optional<Bytes> text = UnpackLzma(file, kLargestOldScript);
  if (!text) throw std::invalid_argument("LZMA-UTF8 text Decompress Fail");
  const std::vector<std::string_view> sections = Split(*text, ',');
  // Commas are restored only after the sections have been split at them.
  const std::string commands = ReplaceAll(sections[0], kEscapedComma, ",");
  const std::vector<std::string_view> records = Split(commands, '{');
  const std::vector<std::string_view> positions = Split(sections.size() > 1 ? sections[1] : "", '{');

  StoryInfo story;
  // Each record begins with '{', so piece 0 is what stands before the first one and is skipped.
  for (std::size_t i = 1; i < records.size(); ++i) ReadRecord(story, records[i], is_mission);
  for (std::size_t i = 1; i < positions.size(); ++i) ReadToolPosition(story, positions[i]);
  story.NameCommandClasses();
  return story;
} catch (const std::logic_error& error) {
  log::Warning(std::string("Fail to load old story script\n") + error.what());
  return std::nullopt;
}

}  // namespace velumen
