#pragma once

namespace velumen::Util {

/// Music, voices and effects in percent: what the settings go back to.
inline constexpr int DefaultValueSoundSetting[] = {15, 50, 30};

}  // namespace velumen::Util
