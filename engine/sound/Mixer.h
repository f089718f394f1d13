#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Life.h"
#include "engine/sound/Sound.h"

namespace velumen {

class Speaker;

/// All sounds that play, and the volumes of their groups: `Service<Mixer>()`. Nothing is heard until the
/// program calls `OpenDevice`; tests and pictures go without.
class Mixer : public Living {
 public:
  /// At this and below, a group is silent.
  static constexpr float kSilentDecibels = -80;

  Mixer();
  ~Mixer();

  /// Does not wait for the device. Without one the program runs on in silence.
  void OpenDevice();

  float GroupDecibels(SoundGroup group) const { return decibels[static_cast<int>(group)]; }
  void SetGroupDecibels(SoundGroup group, float to) { decibels[static_cast<int>(group)] = to; }

  /// The names of the clips that play, the oldest first.
  std::vector<std::string> Playing() const;

 private:
  friend class Sound;
  void Add(std::shared_ptr<Playback> playback);
  void Advance();
  float GainOf(const Playback& playback) const;

  float decibels[3] = {};
  double advanced_to;
  std::vector<std::shared_ptr<Playback>> playbacks;
  std::unique_ptr<Speaker> speaker;
};

}  // namespace velumen
