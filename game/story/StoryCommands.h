#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace velumen {

// The commands of a story script that a training (iku) run reads. Numbers that stand here as text are 0 if
// they do not parse.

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

/// Times are those of a fade, in seconds.
namespace MusicCommandType {
struct BGMPlay {
  std::string filename;
  float time = 0;
};
struct BGMStop {
  float time = 0;
};
struct SE {
  std::string filename;
};
struct Voice {
  std::string filename;
};
struct StopSE {
  float time = 0;
};
}  // namespace MusicCommandType

using MusicCommand = std::variant<MusicCommandType::BGMPlay, MusicCommandType::BGMStop, MusicCommandType::SE,
                                  MusicCommandType::Voice, MusicCommandType::StopSE>;

namespace ConditionCommandType {
/// Branches by the answer to an earlier question.
struct Param {
  std::string paramName;  ///< the number of the question
};
}  // namespace ConditionCommandType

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

struct Status {
  std::string paramType;  ///< one of the words above
  std::string paramCode, value;
};
}  // namespace IkuGetCommandType

}  // namespace velumen
