/*
 * Fills a scrolling list with log entries, each of which picks a layout by its type and sets its
 * own height to fit the text. `LogView` adds entry objects when a list is longer than those before
 * it and uses them again later. `SetLog` therefore switches each layout on or off every time,
 * whatever the object showed last.
 */
#include "game/training/windows/LogView.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/lists/ScrollView.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "engine/text/Label.h"
#include "game/core/words/PlayerWords.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Serifu.h"
#include "game/resources/content/ShowPicture.h"
#include "game/training/model/IkuseiSoundManager.h"

namespace velumen::Ikusei {
namespace {

const Registered<LogObject, LogView> registered;

constexpr int kLogLineLength = 22;
constexpr float kLogLine = 34;

/// A number below 0 is nobody's.
void ShowSpeaker(const Ref<Image>& icon, int number) {
  icon->Node().SetActive(number >= 0);
  if (number >= 0) ShowPictureFromSheet(icon, Util::log_icon_sheet, Util::Named(Util::log_icon, number));
}

}  // namespace

void LogObject::SetLog(const LogInfo& log) {
  // This relies on the order of the enum: a kind of speech placed outside CharaSpeak to Monologue
  // would get no layout and a height of 0.
  const bool is_speech = log.type >= LogType::CharaSpeak && log.type <= LogType::Monologue;
  speak->SetActive(is_speech);
  description->SetActive(log.type == LogType::Description);
  separator->SetActive(log.type == LogType::Separator);
  episodeTitle->SetActive(log.type == LogType::EpisodeTitle);

  float height = 0;
  if (is_speech) {
    height = SetSpeech(log);
  } else if (log.type == LogType::Description) {
    descText->SetText(log.text);
    // The text has to be set before its lines are counted. Three lines give 48 + 3 * 34 = 150.
    height = 48 + kLogLine * descText->LineCount();
  } else if (log.type == LogType::Separator) {
    height = 64;
  } else if (log.type == LogType::EpisodeTitle) {
    episodeTypeText->SetText(log.text);
    episodeTitleText->SetText(log.text2);
    height = 128;
  }
  Node().place.SetHeight(height);
}

float LogObject::SetSpeech(const LogInfo& log) {
  // The check for an empty `iconId` guards the reads of its first element below.
  const bool has_face =
      log.type != LogType::PlayerSpeak && log.type != LogType::Monologue && !log.iconId.empty();
  const bool has_two = has_face && (log.type == LogType::CharaDoubleSpeak ||
                                    (log.type == LogType::CharaAndPlayerSpeak && log.iconId.size() > 1));
  ShowSpeaker(iconImage, has_face && !has_two ? log.iconId[0] : -1);
  ShowSpeaker(doubleIcon[0], has_two ? log.iconId[0] : -1);
  // A CharaDoubleSpeak with a single id gets number 0 as its second face. A CharaAndPlayerSpeak
  // with a single id does not count as two and uses the single icon.
  ShowSpeaker(doubleIcon[1], !has_two ? -1 : log.iconId.size() > 1 ? log.iconId[1] : 0);
  textBaseImage->SetSprite(textBaseSprite[log.type == LogType::PlayerSpeak           ? 1
                                          : log.type == LogType::CharaAndPlayerSpeak ? 2
                                          : log.type == LogType::Monologue           ? 3
                                                                                     : 0]);
  nameText->SetText(log.name);
  // `SelfNameTransForm` comes first, so that the line length applies to the words as they are
  // shown.
  speakText->SetText(StringExtension::GetFormatSerifu(Util::SelfNameTransForm(log.text), kLogLineLength));
  voiceFileName = log.voiceFileName;
  voiceButton->SetActive(!voiceFileName.empty());
  // An empty text still counts as one line, which gives 126; three lines give 194.
  return 92 + kLogLine * std::max(1, speakText->LineCount());
}

void LogObject::PlayVoice() { IkuseiSoundManager::PlayVoice(voiceFileName); }

void LogView::Initialize(Callback<> hidden) { onHideLogWindow = std::move(hidden); }

void LogView::Show(const std::vector<LogInfo>& logList) {
  window->Open();
  while (logObjects.size() < logList.size()) logObjects.push_back(Instantiate<LogObject>(&scroll->Content()));
  for (std::size_t i = 0; i < logObjects.size(); ++i) {
    // Objects left from a longer list are switched off and kept: with eight made and five entries,
    // the last three are hidden.
    logObjects[i]->Node().SetActive(i < logList.size());
    if (i < logList.size()) logObjects[i]->SetLog(logList[i]);
  }
  emptyText->SetActive(logList.empty());
  // A scroll still running from before would carry the list away from the position set next.
  scroll->StopMovement();
  scroll->SetVerticalPosition(0);
}

void LogView::Hide() {
  // The callback is passed on only while the window is on, so calling this on a closed log does
  // not report it hidden again.
  if (window->Node().IsSwitchedOn()) window->Close(onHideLogWindow);
}

}  // namespace velumen::Ikusei
