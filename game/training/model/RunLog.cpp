/*
 * Files what is said and shown as entries grouped by turn. Speeches go in at once, while system
 * messages collect in an open box that `FixSystemMessageLogBox` turns into one entry. A speech or
 * a one-box message closes that box first, which keeps them in the order of events. Entries go
 * through `AddLog`, which picks the turn, so a box is filed under the turn in which it closes.
 */
#include "game/training/model/RunLog.h"

#include "engine/values/Format.h"
#include "engine/values/Strings.h"

namespace velumen::Ikusei {

namespace {

constexpr std::size_t kKeptTurns = 5;  // that logged something, the present one among them

LogType TypeOf(const EpisodeInfo& speech) {
  if (speech.name.empty()) return LogType::Monologue;
  if (speech.isDoubleSpeak) return speech.isOwn ? LogType::CharaAndPlayerSpeak : LogType::CharaDoubleSpeak;
  return speech.isOwn ? LogType::PlayerSpeak : LogType::CharaSpeak;
}

// 20 characters give (20 - 1) / 20 + 1 = 1 line, and 21 give 2. A length of 0 still gives 1.
int LinesFor(int length) { return (length - 1) / RunLog::logOneLineCharMaxNum + 1; }

}  // namespace

LogInfo LogInfo::Of(const EpisodeInfo& speech) {
  return {.type = TypeOf(speech),
          .name = speech.name,
          .iconId = speech.charaId,
          .text = Join(speech.text, ""),
          .voiceFileName = speech.voiceFile};
}

void RunLog::AddLogCharaMessage(const EpisodeInfo& speech) {
  FixSystemMessageLogBox();
  AddLog(LogInfo::Of(speech));
}

void RunLog::AddLogCharaMessage(std::string text, std::string name, bool isOwn, std::vector<int> iconIdx,
                                std::string voiceFileName) {
  FixSystemMessageLogBox();
  AddLog({.type = isOwn ? LogType::PlayerSpeak : LogType::CharaSpeak,
          .name = std::move(name),
          .iconId = std::move(iconIdx),
          .text = std::move(text),
          .voiceFileName = std::move(voiceFileName)});
}

void RunLog::AddLogSystemMessage(std::string_view text, std::string_view color, bool startNewLine) {
  for (const std::string_view line : Split(text, '\n')) {
    AddLogSystemMessageOneLine(line, color, startNewLine);
    // Each further piece follows a line break in the text, so it starts a new line whatever the
    // caller asked for.
    startNewLine = true;
  }
}

void RunLog::AddLogSystemMessageOneLine(std::string_view text, std::string_view color, bool startNewLine) {
  if (text.empty()) return;
  const int length = Utf16Length(text);
  // A text that continues a line adds only the lines it spills into: 5 characters there and 16
  // more make 21, thus 2 lines, 1 of them new.
  const int further_lines = startNewLine ? LinesFor(length) : LinesFor(last_line_length + length) - 1;
  if (box_lines + further_lines > logMaxLineNum) FixSystemMessageLogBox();

  // The box is empty at the start or when it was just closed above. The text's own lines are then
  // the whole count, which may pass `logMaxLineNum`, since a single line of text is not split over
  // boxes.
  if (box.empty()) {
    box_lines = LinesFor(length);
  } else {
    box_lines += further_lines;
    if (startNewLine) box += '\n';
  }
  last_line_length = ((startNewLine ? 0 : last_line_length) + length) % logOneLineCharMaxNum;
  box += color.empty() ? std::string(text) : Format("<color={0}>{1}</color>", color, text);
}

void RunLog::AddLogSystemMessageOneBox(std::string text) {
  FixSystemMessageLogBox();
  AddLog({.type = LogType::Description, .text = std::move(text)});
}

void RunLog::FixSystemMessageLogBox() {
  if (box.empty()) return;
  AddLog({.type = LogType::Description, .text = std::exchange(box, {})});
  box_lines = last_line_length = 0;
}

void RunLog::AddLogEpisodeTitle(std::string episodeType, std::string_view episodeTitle) {
  AddLog({.type = LogType::EpisodeTitle,
          .text = std::move(episodeType),
          .text2 = ReplaceAll(episodeTitle, "\n", "")});
}

void RunLog::AddLog(LogInfo entry) {
  if (entry.type == LogType::Separator && (lastLogType == LogType::None || lastLogType == LogType::Separator))
    return;
  // The test for an empty list matters after `RemoveLogElapsedPart`, when the turn number may
  // still match but there is no list for `back()` to return.
  if (logList.empty() || lastLogSerialTurnNum != run.TurnSerialNumber()) {
    if (logList.size() == kKeptTurns) logList.pop_front();
    logList.emplace_back();
  }
  lastLogSerialTurnNum = run.TurnSerialNumber();
  lastLogType = entry.type;
  logList.back().push_back(std::move(entry));
}

std::vector<LogInfo> RunLog::GetLogs() const {
  std::vector<LogInfo> entries;
  for (const std::vector<LogInfo>& turn : logList) entries.insert(entries.end(), turn.begin(), turn.end());
  return entries;
}

}  // namespace velumen::Ikusei
