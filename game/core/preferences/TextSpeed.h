#pragma once

#include <algorithm>

#include "game/core/preferences/Preferences.h"

/// How fast text is typed out, from 0, the slowest. The options and a run's settings share one preference,
/// which counts from 1.
namespace velumen::TextSpeed {

inline constexpr int kUsual = 2, kFastest = 3;

inline int Load(int unset = kUsual) {
  return std::clamp(Util::LoadInt(PPKeys::STORY_TEXT_SPEED, unset + 1) - 1, 0, kFastest);
}
inline void Save(int speed) { Util::SaveInt(PPKeys::STORY_TEXT_SPEED, speed + 1); }

/// 0 at the fastest: all at once.
inline float SecondsPerCharacter(int speed) {
  constexpr float kSeconds[] = {0.2f, 0.11f, 0.01f, 0};
  return kSeconds[std::clamp(speed, 0, kFastest)];
}

}  // namespace velumen::TextSpeed
