#pragma once

#include <memory>

#include "engine/sound/Clip.h"
#include "engine/time/Tween.h"

namespace velumen {

enum class SoundGroup { Music, Effects, Voice };

class Playback;

/// A handle to one playing of a clip. It exists before its clip is loaded, so it can be kept and stopped at
/// once. Copies mean the same sound; dropping the handle does not stop it. All deeds are harmless on a sound
/// that is over, and on the empty handle.
///
/// A sound lasts its length on the engine's real-time clock, whether or not there is a device to hear it on.
class Sound {
 public:
  enum class Repeat { Once, Loop };

  Sound() = default;
  /// One that waits for its clip.
  explicit Sound(SoundGroup group);

  /// Starts it, unless it was stopped while it waited. With no clip it is over.
  void Play(ClipRef clip, Repeat repeat = Repeat::Once) const;
  void Stop() const;
  /// Fades to silence and stops there.
  void FadeOut(float seconds) const;
  void SetPaused(bool paused) const;

  /// It has started and is not over.
  bool IsPlaying() const;
  /// Ended, stopped, or its clip was missing. Neither holds while it waits for its clip.
  bool IsOver() const;

  /// 0 to 1, on top of its group's volume.
  void SetVolume(float volume) const;
  /// Takes the place of a fade under way.
  Tween FadeTo(float volume, float seconds) const;

  /// None before it has started.
  ClipRef GetClip() const;
  /// Seconds into the clip.
  float Position() const;
  /// How loud the clip is just now, whatever the volume: 0 for silence, about 0.1 to 0.3 for speech. For
  /// mouths.
  float Loudness() const;

  friend bool operator==(const Sound&, const Sound&) = default;

 private:
  std::shared_ptr<Playback> playback;
};

}  // namespace velumen
