#pragma once

#include <functional>
#include <string>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;

/// The base of a text box in which a character's words are typed out. It stands on a `StoryTextBox`.
class TypedTextBox : public Component {
 public:
  TypedTextBox();
  void Build() override;

  /// Seconds a character; 0 shows a line at once.
  void SetTextSpeed(float seconds) { textSpeed = seconds; }
  void SetPaperAlpha(float alpha);

 protected:
  Tween FadeBox(float alpha);
  /// Over when the whole line stands there, at once if `is_hurried`. Then the mark of its end blinks.
  Task Type(std::string line, std::function<bool()> is_hurried);

  Link<CanvasGroup> canvasGroup{this, "canvasGroup"};
  Link<Label> chatBox{this, "chat_box"}, charaName{this, "kyara_name"};
  Link<Image> chatBackImg{this, "ChatBackImg"}, sentenceEnd{this, "sentenceEnd"};
  Link<Object> charaNameParent{this, "ChatNameTalkBanner"}, voicePlayButton{this, "VoicePlayButton"};

 private:
  float textSpeed = 0.1f;
};

}  // namespace velumen
