/*
 * Checks the voices by ear, as it were: pitch is measured from the samples by matching the sound
 * against itself, and length by decoding the finished WAV. The expected lengths rest on the sample
 * tables.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/sound/SoundDecoder.h"
#include "sample/voices/Speech.h"
#include "sample/voices/Voices.h"

namespace velumen::sample {
namespace {

/// The period after which the sound is most like itself, in Hz.
double PitchAt(const std::vector<float>& samples, double seconds) {
  // Only the start is checked; the loops read up to 918 samples past it, so the sound must last
  // that long.
  const float* from = &samples.at(static_cast<std::size_t>(seconds * kVoiceRate));
  std::pair<double, int> best;
  for (int period = 50; period < 320; ++period) {
    double likeness = 0;
    for (int n = 0; n < 600; ++n) likeness += from[n] * from[n + period];
    // Twice the period fits a steady tone as well, so longer ones weigh less: 0.95 at 100, 0.9 at
    // 200.
    best = std::max(best, {likeness * (1 - period / 2000.0), period});
  }
  return double{kVoiceRate} / best.second;
}

TEST(Voices, SingThePitchAndEndInSilence) {
  const auto samples = Sing({{0.02, 0.4, 57, 'a', 'm', 0}}, SpeakerOf(1).throat);
  // Note 57 is the A at 220 Hz.
  EXPECT_NEAR(PitchAt(samples, 0.25), 220, 4);
  for (float sample : samples) ASSERT_LE(std::abs(sample), 0.81f);
  EXPECT_LT(std::abs(samples.back()), 0.001f);
}

TEST(Voices, AQuestionEndsHigher) {
  const auto pitch = [](const char* text) { return PitchAt(Speak(text, SpeakerOf(2), Mood::Calm), 0.2); };
  // A fifth higher in frequency is a little over three semitones.
  EXPECT_GT(pitch("好？"), pitch("好。") * 1.2);
}

TEST(Voices, LinesWithoutWordsAreHummed) {
  for (const char* text : {"", "……", "<b>"}) EXPECT_FALSE(Speak(text, SpeakerOf(999), Mood::Soft).empty());
}

TEST(Voices, LastAsLongAsTheirLineInTheTable) {
  const Bytes brief = Voice("voice_1_1_1").value(), longer = Voice("voice_1_1_2").value();
  EXPECT_NEAR(SoundDecoder(brief).Length(), 2.3, 0.5);
  EXPECT_GT(SoundDecoder(longer).Length(), SoundDecoder(brief).Length() + 1);
  // Neither name has a written line and both pick the same stock one, so only the speaker can make
  // them differ.
  EXPECT_NE(Voice("voice_1_dl").value(), Voice("voice_4_dl").value());
  EXPECT_FALSE(Voice("tap_se"));
}

}  // namespace
}  // namespace velumen::sample
