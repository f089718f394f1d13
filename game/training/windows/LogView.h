#pragma once

#include "game/training/model/RunLog.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class Image;
class Label;
class ScrollView;
}  // namespace velumen

namespace velumen::Ikusei {

/// One entry of the log: a speech, a box of messages, the line between two turns, or an episode's title.
class LogObject : public Component {
 public:
  void SetLog(const LogInfo& log);

 private:
  /// Gives the height that the entry needs.
  float SetSpeech(const LogInfo& log);
  void PlayVoice();

  Link<Object> speak{this, "speak"};
  Link<Object> description{this, "description"};
  Link<Object> separator{this, "separator"};
  Link<Object> episodeTitle{this, "episodeTitle"};
  Link<Image> iconImage{this, "iconImage"};
  Links<Image> doubleIcon{this, "doubleIcon"};
  Link<Image> textBaseImage{this, "textBaseImage"};
  PictureList textBaseSprite{this, "textBaseSprite"};  // a character, the player, both, nobody
  Link<Label> nameText{this, "nameText"};
  Link<Label> speakText{this, "speakText"};
  Link<Object> voiceButton{this, "voiceButton"};
  Link<Label> descText{this, "descText"};
  Link<Label> episodeTypeText{this, "episodeTypeText"};
  Link<Label> episodeTitleText{this, "episodeTitleText"};
  Operation play{this, "PlayVoice", &LogObject::PlayVoice};
  std::string voiceFileName;
};

/// What was said and done in the last turns.
class LogView : public Component {
 public:
  void Initialize(Callback<> onHideLogWindow);
  /// The oldest first; the newest are in view.
  void Show(const std::vector<LogInfo>& logList);
  /// Nothing happens if it is not open.
  void Hide();

 private:
  Link<QxWindow> window{this, "window"};
  Link<ScrollView> scroll{this, "scroll"};
  Link<Object> emptyText{this, "emptyText"};
  Operation hide{this, "Hide", &LogView::Hide};
  std::vector<Ref<LogObject>> logObjects;  // made when first needed, and kept
  Callback<> onHideLogWindow;
};

}  // namespace velumen::Ikusei
