#pragma once

#include <string>
#include <vector>

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;
class ScrollView;

/// The backlog of a story. Its entries are made only when somebody looks, so reading fast costs nothing.
class StoryLogWindow : public QxWindow {
 public:
  struct Line {
    std::string text;
    std::string name;  ///< empty for the narrator
    std::vector<std::string> icons;
    std::string voice;
    bool is_player_talk = false, is_double_talk = false, is_selection = false;
    bool is_greeting = false;  ///< in the wizards' house
  };

  void SetTitles(const std::string& main_title, const std::string& sub_title);
  void AddLog(Line line);
  const std::vector<Line>& Lines() const { return lines; }

  void OpenLog();
  void CloseLog();

 private:
  void ShowNewLines();
  void MakeEntry(const Line& line);

  Link<Label> LogTitleMain{this, "LogTitleMain"}, LogTitleSub{this, "LogTitleSub"};
  Link<ScrollView> logScroll{this, "logScroll"};
  Operation close_log{this, "CloseLog", &StoryLogWindow::CloseLog};
  std::vector<Line> lines;
  std::size_t shown = 0;
};

}  // namespace velumen
