#pragma once

#include "game/training/episodes/MessageViews.h"
#include "game/training/model/RunLog.h"

/// Views for scripts of the older form. No screen has them at present.
namespace velumen {

class QxEffectController;

namespace FormerStorySystem {
struct CommandInfo {
  std::string commandName;
  std::vector<std::string> param;

  /// Empty beyond the last.
  std::string Param(std::size_t index) const { return index < param.size() ? param[index] : ""; }
};
}  // namespace FormerStorySystem

namespace Ikusei {

/// A balloon whose horn points at who speaks. It holds three lines, and more only of short texts.
class SpeechBalloonView : public MessageView {
 public:
  void Build() override;
  void SetBalloonType(LogType type);
  LogType GetLastLogType() const { return lastLogType; }
  void SetCharacterName(const std::string& name);
  void SetHornPosx(float x) { hornImage->place.SetLocalX(x); }

  /// On a new line. Before it clears the balloon for another type or a new page, it waits for the reader.
  Task ShowText(std::string text, std::string color, std::string name, LogType type);
  /// "Show": the speaker's name, his icon, two that are unused, then the pieces of the text.
  Task PlayCommand(FormerStorySystem::CommandInfo command);
  /// The same, all at once.
  void PlayRestartCommand(const FormerStorySystem::CommandInfo& command);

  bool isSkip = false, isAuto = false;

 private:
  void Clear();

  Link<Object> hornImage{this, "hornImage"};
  Link<Image> characterNameBase{this, "characterNameBase"};
  PictureList characterNameBaseSprite{this, "characterNameBaseSprite"};  // a character, the player
  Link<Label> characterName{this, "characterName"};
  LogType lastLogType = LogType::None;
  std::string page;
  int lineNum = 0;
};

class EpisodeEffectView : public Component {
 public:
  /// "Show": the effect, which must be loaded; "x#y"; one that is unused; its order. "Stop": the effect.
  void PlayCommand(const FormerStorySystem::CommandInfo& command);
  void Clear();

 private:
  Link<QxEffectController> effects{this, "effects"};
};

}  // namespace Ikusei
}  // namespace velumen
