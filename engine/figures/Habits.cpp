/*
 * Keeps the small movements of a figure going in time. Each habit holds its own state, which
 * `Advance` moves on by the seconds of a frame, and other code then reads the result. Blink and
 * breath are scaled by an influence that fades, while gaze and mouth ease towards a goal.
 */
#include "engine/figures/Habits.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Engine.h"
#include "engine/values/Random.h"

namespace velumen {
namespace {

constexpr float kBlinkSeconds = 0.18f;  // of which the eyes look shut for about 0.1
constexpr float kShortestWait = 3, kLongestWait = 6;
constexpr float kLoudestVoice = 0.33f;
constexpr float kMouthLag = 0.03f;

}  // namespace

void Influence::Advance(float seconds) { share = std::clamp(share + (on ? seconds : -seconds), 0.0f, 1.0f); }

float Blink::Opening() const {
  // The wait counts down through zero; below it, the value is the time spent in the blink.
  if (!enabled || until_next >= 0) return 1;
  // The factor 1.3 with the cap holds the eyes shut for a while: after 0.03 seconds the opening is
  // 0.35, from about 0.05 to 0.13 it is 0.
  const float shut = std::min(1.3f * std::sin(-until_next / kBlinkSeconds * std::numbers::pi_v<float>), 1.0f);
  return 1 - shut * influence.Share();
}

void Blink::Reset() { until_next = Service<Random>().Between(kShortestWait, kLongestWait); }

void Blink::Advance(float seconds) {
  influence.Advance(seconds);
  until_next -= seconds;
  if (until_next < -kBlinkSeconds) Reset();
}

float Breath::Swing(float later) const {
  if (!(duration > 0)) return 0;
  // With a duration of 4, one second later is a quarter of a cycle behind.
  return std::sin((phase - later / duration) * 2 * std::numbers::pi_v<float>) * influence.Share();
}

void Breath::Advance(float seconds) {
  influence.Advance(seconds);
  if (duration > 0) phase = std::fmod(phase + seconds / duration, 1.0f);
}

// A spring that is damped just enough not to overshoot, solved exactly so that a long frame does no harm.
void Gaze::Advance(float seconds) {
  const Vec2 goal = enabled ? target + offset : Vec2{};
  // The lower limit keeps a damping of 0 from dividing by zero.
  const float stiffness = 2 / std::max(damping, 0.001f), left = std::exp(-stiffness * seconds);
  const Vec2 away = direction - goal, push = (velocity + away * stiffness) * seconds;
  velocity = (velocity - push * stiffness) * left;
  direction = goal + (away + push) * left;
}

void Mouth::Advance(float seconds) {
  if (!enabled || voice == Sound()) return;
  const float wanted = std::min(voice.Loudness() / kLoudestVoice, 1.0f);
  // Closes about 63% of the gap in each 0.03 seconds, whatever the frame rate.
  opening += (wanted - opening) * (1 - std::exp(-seconds / kMouthLag));
}

}  // namespace velumen
