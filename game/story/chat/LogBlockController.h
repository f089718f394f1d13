#pragma once

#include <span>
#include <string>

#include "engine/draw/Sprite.h"
#include "engine/templates/Link.h"

namespace velumen {

class Image;
class Label;

/// One entry of a backlog; it sizes itself by its line (serifu). Make the template "SpeakerLog",
/// "MonologueLog" or "SelectionLog", and fill it once.
class LogBlockController : public Component {
 public:
  /// Characters in a row.
  static constexpr int serifuSize = 22;

  /// `voice`: empty for a line without one. `player_speak`: the player speaks it too.
  void Init(const std::string& name, std::span<const Sprite> icons, const std::string& text,
            std::string voice, bool player_speak);
  void InitPlayerLog(const std::string& name, const std::string& text);
  void InitMonologue(const std::string& text);
  void InitSelectionLog(const std::string& text) { SetSerifText(text); }
  void InitMagicalHouse(const std::string& name, std::span<const Sprite> icons, const std::string& text,
                        std::string voice);

  /// Only one entry of all logs speaks at a time.
  static void StopLogVoice();

 private:
  /// Gives the number of its line breaks.
  int SetSerifText(const std::string& text);
  void ResizeLog(int breaks, std::size_t icons, float padding = serifuSize);
  void LogVoice();

  Link<Label> serifu{this, "serifu"};
  OptionalLink<Label> chara_name{this, "chara_name"};
  OptionalLinks<Image> chara_icon{this, "chara_icon"};
  OptionalLink<Image> back_img{this, "back_img"};
  OptionalLink<Object> voiceIcon{this, "voiceIcon"}, serifu_triangle{this, "serifu_triangle"};
  /// A character's line, a joint one with the player, the player's own.
  PictureList back_sprs{this, "back_sprs"};
  Setting<Vec2> icon_def_pos{this, "icon_def_pos"};
  Operation log_voice{this, "LogVoice", &LogBlockController::LogVoice};
  std::string voice_name;
};

}  // namespace velumen
