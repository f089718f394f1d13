#pragma once

#include <string>
#include <variant>

namespace velumen {

/// Commands of a story script; training runs send them, too. Times are those of a fade.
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

}  // namespace velumen
