#pragma once

#include <string>
#include <vector>

#include "sample/voices/Singer.h"

namespace velumen::sample {

enum class Mood { Calm, Glad, Sad, Cross, Soft, Shout };

/// A row of people.csv.
struct Speaker {
  double pitch;  ///< Hz
  double range;  ///< how far the tune steps
  double speed;  ///< syllables a second
  Throat throat;
  std::string vowels, onsets;
  std::vector<int> tune;
};

/// The stranger's, for a character who has no row.
Speaker SpeakerOf(int character);

/// A line in a paper voice. A sign always gives the same syllable, so a name is recognised after a while; the
/// tune keeps to the lamp's four notes and follows the punctuation and the mood.
std::vector<float> Speak(std::string_view text, const Speaker& speaker, Mood mood);

}  // namespace velumen::sample
