#pragma once

#include "engine/animation/AnimationSet.h"

namespace velumen {

/// A state, and how far it has come.
struct PlayingState {
  const AnimationState* state = nullptr;
  float length = 0;
  double second = 0;

  explicit operator bool() const { return state; }
  std::string_view Name() const { return state ? state->name : std::string_view(); }
  bool Loops() const { return state && state->loops; }
  /// 1 at its end, and counting on from there.
  float NormalizedTime() const { return length > 0 ? static_cast<float>(second / length) : 1; }
};

/// One state at a time, or a cross-fade. A fade that is cut into goes on below the new one, so nothing jumps.
class AnimationLayer {
 public:
  enum class Blend {
    Override,  ///< where it has a track, it takes the place of the layers below
    Add,       ///< how far it is from rest is added to them
  };
  Blend blend = Blend::Override;
  float weight = 1;

  void Play(const AnimationState& state, float normalized_time);
  void CrossFade(const AnimationState& state, float seconds);
  void Clear() { playing.clear(); }

  PlayingState Current() const;
  /// The one that it is fading to, if any.
  PlayingState Next() const;
  /// The next one, or else the current.
  PlayingState Latest() const;

  /// Gives whether anything moved.
  bool Advance(float seconds);
  /// `values` come from the layers below.
  void Apply(std::span<const Channel> channels, std::vector<float>& values) const;

 private:
  struct Fading : PlayingState {
    float fade = 0;  // seconds until it has wholly come
    float Share() const;
  };
  std::vector<Fading> playing;  // the oldest first
};

}  // namespace velumen
