#pragma once

#include "engine/time/Routine.h"
#include "game/training/turn/TurnPanel.h"

namespace velumen {
class Image;
class Label;
}  // namespace velumen

namespace velumen::Ikusei {

/// A sheet on which text is typed out at the player's speed.
class MessageView : public TurnPanel {
 public:
  /// From 0, the slowest, to 3: all at once.
  void SetTextSpeed(int index);

 protected:
  /// From the character `first` of what the label holds, until the end or `is_hurried`.
  Task Type(int first, std::function<bool()> is_hurried);

  Link<Label> message{this, "message"};

 private:
  float textSpeed = 0;
};

/// What somebody says, under his name.
class CharaMessageView : public MessageView {
 public:
  enum class Pace { TapFinishes, Auto, AtOnce };

  Task Say(std::string text, std::string name, bool isPlayerTalk, Pace pace);
  void Clear();
  /// Brings the sheet back if the player has put it away to see the picture.
  void ShowMessageObject() { SetPutAway(false); }
  void SetTransparency(float alpha);
  /// It goes on working out of view.
  void SetEpisodeSkip(bool skip) { Node().place.SetAnchoredX(skip ? 10000 : 0); }

 private:
  void SetPutAway(bool away);

  Link<Object> messageObject{this, "messageObject"};
  Link<Image> baseImage{this, "baseImage"};
  Link<Image> nameBase{this, "nameBase"};
  PictureList nameBaseSprite{this, "nameBaseSprite"};  // a character, the player
  Link<Label> nameText{this, "nameText"};
  Link<Object> hideCancelButton{this, "hideCancelButton"};
  Operation put_away{this, "PutAway", &CharaMessageView::SetPutAway};
};

/// The notices of a run, six lines to a page. After a tap they come at once, until the page is cleared.
class SystemMessageView : public MessageView {
 public:
  static constexpr int maxLineNum = 6, maxLineCharNum = 24;

  /// `color`: "#rrggbb", or empty. If the page is full, `waitForPage` comes first.
  bool IsEmpty() const { return page.empty(); }
  Task Write(std::string text, std::string color, bool startNewLine, Task waitForPage);
  void Clear();
  void ReleaseGoChatEnd() { taps_at_first_line.reset(); }

 private:
  void BreakLine();

  std::string page;
  int lineNum = 1, lineCharNum = 0;
  std::optional<int> taps_at_first_line;
};

}  // namespace velumen::Ikusei
