#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Vec2.h"
#include "game/story/MusicCommands.h"

namespace velumen {

// The commands of a story script, by group. Names and order of the fields are part of the file formats. Times
// are seconds; a `pos` is (0.5, 0.5) in the middle of the screen; a `systemName` is what later commands call
// the thing.

namespace TitleCommandType {
struct Show {
  std::string title, subTitle;
};
}  // namespace TitleCommandType

namespace QxTitleCommandType {
struct MissionShow {};
}  // namespace QxTitleCommandType

/// Figures that move and speak.
namespace Live2DCommandType {
struct Show {
  std::string filename, systemName;
  Vec2 pos;
  float time = 0;
  int layer = 0;
};
struct Move {
  std::string systemName;
  Vec2 pos;
  float time = 0;
};
struct Anim {
  std::string systemName, animationName;
};
struct Expression {
  std::string systemName, expressionName;
  std::string tere;  ///< the blush
};
struct Scale {
  std::string systemName;
  float size = 0, time = 0;
};
struct Layer {
  std::string systemName;
  int layer = 0;
};
struct ShowFront {
  std::string systemName;
};
struct Close {
  std::string systemName;
  float time = 0;
};
struct CloseExcept {
  std::string systemName;
  float time = 0;
};
struct AllClose {
  float time = 0;
};
}  // namespace Live2DCommandType

/// Characters that are flat pictures.
namespace CharaCommandType {
/// No player knows it: scripts use `QxCharaCommandType::Show`.
struct Show {
  std::string filename, systemName;
  Vec2 pos;
  float time = 0;
};
struct Move {
  std::string systemName;
  Vec2 pos;
  float time = 0;
};
struct Scale {
  std::string systemName;
  float size = 0, time = 0;
};
struct Change {
  std::string systemName, filename, newSystemName;
};
struct Close {
  std::string systemName;
  float time = 0;
  std::string showOption;
};
struct ShowFront {
  std::string systemName;
};
struct CloseExcept {
  std::string systemName;
  float time = 0;
};
struct HightLight {
  std::vector<std::string> systemName;
};
}  // namespace CharaCommandType

namespace QxCharaCommandType {
struct Show {
  std::string filename, systemName;
  Vec2 pos;
  float time = 0;
  std::string showOption;  ///< "Left" and "Right" slide in, all else fades
};
}  // namespace QxCharaCommandType

namespace ChatCommandType {
/// No player knows it: scripts use `QxChatCommandType::Show`.
struct Show {
  std::string chatTitle, voiceName;
  std::vector<std::string> charaSystemName;
  std::string chat;
};
struct On {};
struct Off {};
}  // namespace ChatCommandType

namespace QxChatCommandType {
/// Somebody speaks.
struct Show {
  std::string chatTitle;          ///< the speaker; two are joined by "・"
  std::vector<std::string> icon;  ///< characters, by number or by name
  std::string voiceName;
  std::vector<std::string> charaSystemName;
  std::string chat;
};
}  // namespace QxChatCommandType

namespace ImageCommandType {
/// The values of `fadeType`: plain, then wipes from the left, the right, the middle, the edges, and the last
/// two upright.
inline constexpr std::string_view fade_type_str[] = {"通常", "左", "右", "中心", "外", "中心縦", "外縦"};
/// The values of `anchoredPos`: which point of the picture `pos` names.
inline constexpr std::string_view kMiddle = "真ん中", kBottom = "下";

struct Show {
  std::string filename, systemName;
  Vec2 pos;
  std::string fadeType;
  float time = 0;
  int layer = 0;
  std::string anchoredPos;
};
struct Move {
  std::string systemName;
  Vec2 pos;
  float time = 0;
};
struct Shadow {
  std::string systemName;
  float value = 0;  ///< brightness
  float time = 0;
};
struct Scale {
  std::string systemName;
  float size = 0, time = 0;
};
struct Change {
  std::string systemName, filename;
  int layer = 0;
};
struct Layer {
  std::string systemName;
  int layer = 0;
};
struct Close {
  std::string systemName, fadeType;
  float time = 0, delayTime = 0;
};
/// The text box makes way for a painting.
struct StillOn {};
struct StillOff {};
}  // namespace ImageCommandType

namespace OtherCommandType {
struct Touch {};
struct Wait {
  float time = 0;
};
struct EndScript {};
}  // namespace OtherCommandType

namespace EffectCommandType {
struct ScreenEffect {
  std::string filename, systemName;
};
struct Show {
  std::string filename, systemName;
  Vec2 pos;
  int layer = 0;
  std::string charaSystemName;
};
struct Stop {
  std::string systemName;
  bool immediateStop = false;
};
struct Shake {
  float time = 0, shakeDistance = 0;
};
struct CharaShake {
  std::string charaSystemName;
  float time = 0, shakeDistance = 0;
};
struct CharaJump {
  std::string charaSystemName;
};
struct Vibration {};
struct HeadEffect {
  std::string charaSystemName, filename;
};
}  // namespace EffectCommandType

namespace QxEffectCommandType {
struct ForceChangeLayer {
  std::string systemName;
  int addLayer = 0;
};
}  // namespace QxEffectCommandType

/// A question. The answer is kept under `paramName`, for a `Condition` to branch by.
namespace SelectionCommandType {
struct Show {
  std::string paramName, message1, message2, message3;
  bool showRandom = false;
};
/// Each answer has a chance in percent; what is kept is whether it came true.
struct Probability {
  std::string paramName, message1;
  float prob1 = 0;
  std::string message2;
  float prob2 = 0;
  std::string message3;
  float prob3 = 0;
  std::string paramCode, coefficient;  ///< in a training run: the lesson that the chances grow with
};
}  // namespace SelectionCommandType

namespace ConditionCommandType {
/// Branches by the answer to an earlier question.
struct Param {
  std::string paramName;  ///< the number of the question
};
}  // namespace ConditionCommandType

// Only a training (iku) run plays the rest. Numbers that stand here as text are 0 if they do not parse.

/// Branches by the state of the run: to the second way if it holds.
namespace IkuConditionCommandType {
struct EpiRead {
  int epiId = 0;
};
struct Status {
  std::string paramType, paramCode, minVal, maxVal;
};
}  // namespace IkuConditionCommandType

/// Gives the run something.
namespace IkuGetCommandType {
inline constexpr std::string_view Parameter = "基礎パラ";
inline constexpr std::string_view Feeling = "気分";
inline constexpr std::string_view Condition = "体調";
inline constexpr std::string_view Stamina = "スタミナ";
inline constexpr std::string_view Characteristic = "特性";
/// Older scripts count these from 1.
inline constexpr std::string_view OldParamTypeOrder[] = {Parameter, Feeling, Condition, Stamina,
                                                         Characteristic};

struct Status {
  std::string paramType;  ///< one of the words above
  std::string paramCode, value;
};
}  // namespace IkuGetCommandType

namespace IkuGoTurnCommandType {
struct Turn {
  int turnNum = 0;
};
}  // namespace IkuGoTurnCommandType

}  // namespace velumen
