#pragma once

#include "engine/base/Bytes.h"

namespace velumen {

inline constexpr int kBeepPeak = 16000;

/// A WAV file with a steady tone.
Bytes Beep(double seconds, double silent_until = 0);

}  // namespace velumen
