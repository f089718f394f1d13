#pragma once

#include "engine/sound/Sound.h"
#include "game/story/StoryCommands.h"
#include "game/story/stage/StorySingleController.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;
class Live2DControllerQx;
class QxLive2DStoryController;
class StoryLogWindow;
class StoryReader;

/// The group "Chat": the text box. It types a line, has it spoken, and says how long it stays.
class QxChatController : public StorySingleController {
 public:
  Routine PlayWaitCommand(StoryCommand command) override;
  /// Also closes the mouths.
  void StopChatVoice();

  /// Seconds a character.
  void SetTextSpeed(float seconds) { TextSpeed = seconds; }
  void SetPaperAlpha(float alpha);
  /// The look for a painting (a still): hardly any paper.
  void SetStill(bool on);

 private:
  Routine ShowLine(QxChatCommandType::Show line);
  void StartSpeaking(const QxChatCommandType::Show& line);
  Routine ShowMessage();
  float AutoExtraWait() const;
  Tween FadeBox(float alpha);
  void OnceMoreVoice();

  Link<StoryReader> reader{this, "reader"};
  Link<QxLive2DStoryController> figures{this, "Live2DController"};
  Link<StoryLogWindow> backlog{this, "logWindow"};
  Link<CanvasGroup> canvasGroup{this, "canvasGroup"}, still_canvas_group{this, "still_canvas_group"};
  Link<Label> chat_box{this, "chat_box"}, kyara_name{this, "kyara_name"};
  Link<Image> ChatBackImg{this, "ChatBackImg"}, ChatNameTalkBanner{this, "ChatNameTalkBanner"},
      still_kyara_name_back{this, "still_kyara_name_back"}, sentenceEnd{this, "sentenceEnd"};
  Link<Object> VoicePlayButton{this, "VoicePlayButton"};
  /// For a character, and for the player.
  PictureList ChatName_back_spr{this, "ChatName_back_spr"},
      still_kyara_name_back_spr{this, "still_kyara_name_back_spr"};
  Setting<Color> normal_name_color{this, "normal_name_color"}, still_name_color{this, "still_name_color"};
  Operation once_more{this, "OnceMoreVoice", &QxChatController::OnceMoreVoice};

  float TextSpeed = 0.1f;
  float paper_alpha = 1;
  bool is_still = false;
  std::string last_voice;
  Sound audioSource;
  std::vector<Ref<Live2DControllerQx>> kuchipaku_live2ds;  // whose mouths the line moves
};

}  // namespace velumen
