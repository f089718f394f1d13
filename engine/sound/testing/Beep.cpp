/*
 * Builds a mono 16-bit WAV file in memory: the head, then a sine of 400 Hz that is held at zero up
 * to `silent_until`.
 */
#include "engine/sound/testing/Beep.h"

#include <cmath>
#include <numbers>

namespace velumen {

Bytes Beep(double seconds, double silent_until) {
  constexpr int kRate = 48000;
  constexpr int kPitch = 400;
  const int count = static_cast<int>(std::lround(seconds * kRate));
  Bytes file;
  const auto add = [&](int number, int length) {
    for (int i = 0; i < length; ++i) file += static_cast<char>(number >> 8 * i);
  };
  // 36 is what follows the size field besides the samples: 4 for WAVE, 24 for the format chunk and
  // 8 for the head of the data.
  file += "RIFF", add(36 + 2 * count, 4), file += "WAVEfmt ", add(16, 4);
  add(/*plain samples*/ 1, 2), add(/*channels*/ 1, 2), add(kRate, 4), add(2 * kRate, 4), add(2, 2),
      add(16, 2);
  file += "data", add(2 * count, 4);
  for (int i = 0; i < count; ++i) {
    const double wave = std::sin(2 * std::numbers::pi * kPitch * i / kRate);
    add(i < silent_until * kRate ? 0 : static_cast<int>(kBeepPeak * wave), 2);
  }
  return file;
}

}  // namespace velumen
