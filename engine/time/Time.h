#pragma once

#include <cstdint>

namespace velumen {

/// Which clock something runs on.
enum class Clock {
  Game,    ///< seconds of play: follows `Time::scale`, and a frame counts at most 0.1 s
  Real,    ///< seconds as the player's wall clock counts them
  Frames,  ///< frames
};

/// What time it is in this frame. All of it stands still within a frame.
struct Time {
  double game = 0;
  double real = 0;
  std::uint64_t frame = 0;
  /// How far this frame moved the game's clock.
  float delta = 0;
  /// 1.5 is half as fast again. Back to 1 at every scene change; sound does not follow it.
  float scale = 1;

  double On(Clock clock) const {
    switch (clock) {
      case Clock::Real:
        return real;
      case Clock::Frames:
        return static_cast<double>(frame);
      default:
        return game;
    }
  }
};

/// Sums of frame lengths miss the round numbers that people write by a hair. What is due within this many
/// seconds is due now.
inline constexpr double kHair = 1e-6;

}  // namespace velumen
