/*
 * Works on a Playback that the handles share: the deeds here write to it or to its wish, and Play
 * hands it to the Mixer, which moves its position on. The wish's clip doubles as the sign that the
 * sound has started. Nothing here clears `over`, so a sound stopped while it waits turns a later
 * Play away. An empty handle counts as over.
 */
#include "engine/sound/Sound.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Playback.h"

namespace velumen {

Sound::Sound(SoundGroup group) : playback(std::make_shared<Playback>(group)) {}

void Sound::Play(ClipRef clip, Repeat repeat) const {
  if (IsOver() || IsPlaying()) return;
  if (!clip) return Stop();
  // Clip and loop are plain fields that the speaker's thread reads too, so they are set before Add
  // hands the wish on.
  playback->wish->clip = std::move(clip);
  playback->wish->loop = repeat == Repeat::Loop;
  Service<Mixer>().Add(playback);
}

void Sound::Stop() const {
  if (IsOver()) return;
  playback->over = true;
  playback->wish->stopped = true;
}

void Sound::FadeOut(float seconds) const {
  if (!IsPlaying()) return Stop();
  Playback* fading = playback.get();
  FadeTo(0, seconds).Then({fading, [fading] { fading->over = fading->wish->stopped = true; }});
}

void Sound::SetPaused(bool paused) const {
  if (playback) playback->wish->paused = paused;
}

bool Sound::IsPlaying() const { return !IsOver() && playback->wish->clip; }

bool Sound::IsOver() const { return !playback || playback->over; }

void Sound::SetVolume(float volume) const {
  if (playback) playback->volume = std::clamp(volume, 0.0f, 1.0f);
}

Tween Sound::FadeTo(float volume, float seconds) const {
  if (IsOver()) return {};
  const Ref<Playback> fading = playback.get();
  KillTweens(fading);
  return Animate(
      fading, [fading] { return fading->volume; }, [fading](float now) { fading->volume = now; },
      std::clamp(volume, 0.0f, 1.0f), seconds);
}

ClipRef Sound::GetClip() const { return playback ? playback->wish->clip : nullptr; }

float Sound::Position() const { return playback ? static_cast<float>(playback->position) : 0; }

float Sound::Loudness() const {
  if (!IsPlaying() || playback->wish->paused) return 0;
  if (!playback->meter) playback->meter = std::make_unique<LoudnessMeter>(GetClip());
  return playback->meter->At(playback->position);
}

}  // namespace velumen
