#pragma once

#include <vector>

/// One mouth of paper: it sings syllables without words.
namespace velumen::sample {

inline constexpr int kVoiceRate = 24'000;

struct Syllable {
  double start, length;  ///< seconds
  int pitch;             ///< MIDI
  char vowel;            ///< one of "aouieywm"
  char onset;            ///< a consonant, or a space
  double loudness;       ///< dB
};

struct Throat {
  double size;     ///< above 1 the mouth is smaller
  double breath;   ///< 0 to 1
  double buzz;     ///< how much the sheet before the mouth joins in
  double soft;     ///< slower to begin, and darker
  double tremble;  ///< cents
};

/// Mono samples, with a little room round them, all voices equally loud. The same every time.
std::vector<float> Sing(const std::vector<Syllable>& syllables, const Throat& throat);

}  // namespace velumen::sample
