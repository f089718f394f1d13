/*
 * Decodes a clip in steps of 20 ms and keeps each result, so an earlier moment can be asked for
 * again.
 */
#include "engine/sound/LoudnessMeter.h"

#include <cmath>

namespace velumen {
namespace {

constexpr int kStepsASecond = 50;
constexpr std::size_t kStepSamples = SoundDecoder::kRate * SoundDecoder::kChannels / kStepsASecond;
constexpr double kFullScale = 32768;

}  // namespace

float LoudnessMeter::At(double seconds) {
  // 0.05 seconds gives 2.5, so step 2, which covers 40 to 60 ms.
  const auto step = static_cast<std::size_t>(seconds * kStepsASecond);
  while (measured.size() <= step) {
    // Past the end it is silent; a last piece shorter than a step is not measured.
    if (!MeasureNext()) return 0;
  }
  return measured[step];
}

bool LoudnessMeter::MeasureNext() {
  while (unmeasured.size() < kStepSamples) {
    if (!decoder.Read(unmeasured)) return false;
  }
  double squares = 0;
  for (std::size_t i = 0; i < kStepSamples; ++i) squares += unmeasured[i] * unmeasured[i];
  measured.push_back(static_cast<float>(std::sqrt(squares / kStepSamples) / kFullScale));
  unmeasured.erase(unmeasured.begin(), unmeasured.begin() + kStepSamples);
  return true;
}

}  // namespace velumen
