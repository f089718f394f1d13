#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace velumen {

/// One number that animations move.
struct Channel {
  float rest = 0;
  bool jumps = false;  ///< it counts words or switches something, so there is nothing between two values
};

/// The way of one channel through a state.
struct Track {
  struct Key {
    float second, value;
  };
  enum class Pace { Soft, Even, Jumps };

  int channel = 0;
  std::vector<Key> keys;  ///< by time, one at least
  Pace pace = Pace::Soft;
  float ahead = 0;  ///< seconds

  /// In a loop each track begins again after its own last key; else the last value stays.
  float At(double second, bool loops) const;
};

/// A motion or, without length, a pose.
struct AnimationState {
  std::string name;
  bool loops = false;
  std::vector<Track> tracks;

  /// That of its longest track.
  float Length() const;
  /// Channels that it has no track for are left alone.
  void Write(double second, std::span<float> values) const;
};

/// All that something can play. It never changes, so any number of animators share one.
struct AnimationSet {
  std::vector<Channel> channels;
  std::vector<AnimationState> states;

  /// Null if there is none.
  const AnimationState* Find(std::string_view name) const;
};

}  // namespace velumen
