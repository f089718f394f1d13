/*
 * Stores the story's lines and turns them into entries when the window is open. The counter shown
 * tells how many lines already have one, so ShowNewLines makes only the rest, both on opening and
 * when AddLog comes while the window is active. MakeEntry chooses template and filling by the
 * line's flags.
 */
#include "game/story/chat/StoryLogWindow.h"

#include "engine/lists/ScrollView.h"
#include "engine/text/Label.h"
#include "game/resources/content/ResourceManager.h"
#include "game/story/StoryScripts.h"
#include "game/story/chat/LogBlockController.h"

namespace velumen {
namespace {

const Registered<StoryLogWindow> registered;

constexpr float kLogScrollSeconds = 0.2f;

}  // namespace

void StoryLogWindow::SetTitles(const std::string& main_title, const std::string& sub_title) {
  LogTitleMain->SetText(main_title);
  LogTitleSub->SetText(sub_title);
}

void StoryLogWindow::AddLog(Line line) {
  lines.push_back(std::move(line));
  if (IsActive()) ShowNewLines();
}

void StoryLogWindow::OpenLog() {
  Open();
  ShowNewLines();
}

void StoryLogWindow::CloseLog() {
  LogBlockController::StopLogVoice();
  if (IsActive()) Close();
}

void StoryLogWindow::ShowNewLines() {
  for (; shown < lines.size(); ++shown) MakeEntry(lines[shown]);
  ScrollTo(logScroll, 0, kLogScrollSeconds);
}

void StoryLogWindow::MakeEntry(const Line& line) {
  const auto make = [this](const char* kind) {
    return Instantiate<LogBlockController>(kind, &logScroll->Content());
  };
  // Asked before the name, because a logged selection has none and would otherwise become a
  // monologue.
  if (line.is_selection) return make("SelectionLog")->InitSelectionLog(line.text);
  if (line.name.empty()) return make("MonologueLog")->InitMonologue(line.text);
  if (line.is_player_talk && !line.is_double_talk)
    return make("SpeakerLog")->InitPlayerLog(line.name, line.text);
  std::vector<Sprite> icons;
  for (const std::string& entry : line.icons) {
    const int icon = GetCharaIcon(entry);
    // Icon 0 is kept only in first place: icons 0, 5, 0 give 0 and 5, while 5, 0 give just 5.
    if (icon != 0 || icons.empty())
      icons.push_back(ResourceManager::Instance()->GetSpriteDirect("log_icon_" + std::to_string(icon)));
  }
  if (line.is_greeting) return make("SpeakerLog")->InitMagicalHouse(line.name, icons, line.text, line.voice);
  make("SpeakerLog")->Init(line.name, icons, line.text, line.voice, line.is_player_talk);
}

}  // namespace velumen
