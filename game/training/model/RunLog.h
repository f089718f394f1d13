#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "game/training/model/IkuseiDataStorage.h"

namespace velumen::Ikusei {

enum class LogType : int {
  None,
  CharaSpeak,
  PlayerSpeak,
  CharaAndPlayerSpeak,
  CharaDoubleSpeak,
  Monologue,
  Description,  ///< a box of system messages
  Separator,
  EpisodeTitle,
};

struct LogInfo {
  LogType type = LogType::None;
  std::string name;
  std::vector<int> iconId;
  std::string text;
  std::string text2;  ///< one line
  std::string voiceFileName;

  static LogInfo Of(const EpisodeInfo& speech);
};

/// What was said and done in the last turns, for the log window. It is not saved. System messages gather in
/// an open box, which shows only once it is closed.
class RunLog {
 public:
  static constexpr int logOneLineCharMaxNum = 20;
  static constexpr int logMaxLineNum = 3;

  /// Entries are filed under the turn in which that run stands.
  explicit RunLog(const IkuseiDataStorage& run) : run(run) {}

  void AddLogCharaMessage(const EpisodeInfo& speech);
  void AddLogCharaMessage(std::string text, std::string name, bool isOwn, std::vector<int> iconIdx,
                          std::string voiceFileName);
  /// `color`: "#rrggbb", or empty.
  void AddLogSystemMessage(std::string_view text, std::string_view color, bool startNewLine);
  void AddLogSystemMessageOneLine(std::string_view text, std::string_view color, bool startNewLine);
  void AddLogSystemMessageOneBox(std::string text);
  /// Closes the open box.
  void FixSystemMessageLogBox();
  /// Never the first entry, and never two in a row.
  void AddLogSeparator() { AddLog({.type = LogType::Separator}); }
  void AddLogEpisodeTitle(std::string episodeType, std::string_view episodeTitle);
  void AddLog(LogInfo entry);

  /// The oldest first.
  std::vector<LogInfo> GetLogs() const;
  void RemoveLogElapsedPart() { logList.clear(); }

 private:
  const IkuseiDataStorage& run;
  std::deque<std::vector<LogInfo>> logList;  // by turn
  int lastLogSerialTurnNum = 0;
  LogType lastLogType = LogType::None;
  std::string box;
  int box_lines = 0;
  int last_line_length = 0;
};

}  // namespace velumen::Ikusei
