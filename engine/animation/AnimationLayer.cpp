/*
 * Mixes the states that play in one layer into a value for each channel. `Play` replaces the list
 * and `CrossFade` appends to it; `Advance` moves every clock and drops what a finished fade
 * covers. `Apply` begins with the oldest state and moves towards each younger one by its share.
 */
#include "engine/animation/AnimationLayer.h"

#include <algorithm>
#include <cmath>

#include "engine/time/Ease.h"
#include "engine/time/Time.h"

namespace velumen {
namespace {

// A further fade pushes out the oldest state, so quick repeats cannot grow the list without end.
constexpr std::size_t kMostFades = 6;

void MoveTowards(std::span<const Channel> channels, std::span<float> values, std::span<const float> to,
                 float share) {
  for (std::size_t i = 0; i < values.size(); ++i) {
    // A jumping channel switches over at half: a share of 0.49 rounds to 0, 0.5 to 1.
    values[i] += (to[i] - values[i]) * (channels[i].jumps ? std::round(share) : share);
  }
}

}  // namespace

float AnimationLayer::Fading::Share() const {
  return second + kHair >= fade || fade <= 0 ? 1 : Eased(Ease::InOutSine, std::max<float>(second / fade, 0));
}

void AnimationLayer::Play(const AnimationState& state, float normalized_time) {
  const float length = state.Length();
  playing.assign(1, {{&state, length, std::isfinite(normalized_time) ? length * normalized_time : 0}});
}

void AnimationLayer::CrossFade(const AnimationState& state, float seconds) {
  // Written as a negation so that NaN also ends in a plain `Play`.
  if (playing.empty() || !(seconds > 0)) return Play(state, 0);
  if (playing.size() == kMostFades) playing.erase(playing.begin());
  playing.push_back({{&state, state.Length()}, seconds});
}

PlayingState AnimationLayer::Current() const { return playing.empty() ? Fading{} : playing.front(); }

PlayingState AnimationLayer::Next() const { return playing.size() > 1 ? playing.back() : Fading{}; }

PlayingState AnimationLayer::Latest() const { return playing.empty() ? Fading{} : playing.back(); }

bool AnimationLayer::Advance(float seconds) {
  if (playing.empty() || seconds == 0) return false;
  const Fading& first = playing.front();
  // A lone state at its end without a loop stands still, though its time counts on.
  const bool moves = playing.size() > 1 || first.Loops() || first.second < first.length || seconds < 0;
  for (Fading& each : playing) each.second += seconds;
  // From the youngest down: with A, B, C and D playing and C wholly there, A and B go.
  for (std::size_t i = playing.size() - 1; i > 0; --i) {
    if (playing[i].Share() < 1) continue;
    playing.erase(playing.begin(), playing.begin() + i);
    break;
  }
  return moves;
}

void AnimationLayer::Apply(std::span<const Channel> channels, std::vector<float>& values) const {
  if (playing.empty() || !(weight > 0)) return;
  const Fading& first = playing.front();
  if (playing.size() == 1 && weight >= 1 && blend == Blend::Override) {
    return first.state->Write(first.second, values);
  }

  std::vector<float> ground = values;
  if (blend == Blend::Add) std::ranges::transform(channels, ground.begin(), &Channel::rest);
  std::vector<float> mixed = ground, next;
  first.state->Write(first.second, mixed);
  for (const Fading& each : std::span(playing).subspan(1)) {
    // Each state starts from the ground, so a channel without a track fades back to it and not to
    // the older state's value.
    next = ground;
    each.state->Write(each.second, next);
    MoveTowards(channels, mixed, next, each.Share());
  }
  if (blend == Blend::Add) {
    for (std::size_t i = 0; i < mixed.size(); ++i) {
      const float away = mixed[i] - ground[i];
      // Jumping channels are not summed: one that is away from rest keeps the state's own value.
      if (!channels[i].jumps || away == 0) mixed[i] = values[i] + away;
    }
  }
  MoveTowards(channels, values, mixed, std::min(weight, 1.0f));
}

}  // namespace velumen
