#pragma once

#include <string>

#include "engine/objects/SingletonComponent.h"
#include "engine/sound/Sound.h"
#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/resources/sound/CommonSounds.h"

namespace velumen {

/// The player sets the volumes of the stories apart from those of everything else.
enum class VolumeType { General, Story };

namespace Util {
/// In percent: music, voice, effects.
inline constexpr int DefaultValueSoundSetting[] = {15, 50, 30};
}  // namespace Util

/// Plays every sound of the game, by the name of its file. Sounds outlive the scenes.
///
///     AudioManager::Instance()->PlaySe(CommonSE::tap);
///     voice = AudioManager::Instance()->PlayVoice("voice_1_dl");
///
/// A clip may have to be downloaded first. The handle comes at once all the same, and stopping it then means
/// that the sound never starts. `started` comes when it does; for a missing clip it does not come.
class AudioManager : public ManagerComponent<AudioManager> {
 public:
  static constexpr float kUsualFade = 0.7f;

  /// Applies the player's volumes.
  void Initialize();

  // ---- Music: one track at a time, in a loop. The latest request wins. ----

  /// Cross-fades to the track; `faded_in` comes at the end of that. Nothing happens, and nothing is called,
  /// if the track plays already or is missing.
  void PlayBgm(std::string name, Callback<Sound> faded_in = {}, float fade = kUsualFade);
  void PlayBgm(CommonBGM music, Callback<Sound> faded_in = {}, float fade = kUsualFade);
  void PlayBgm(BgmId track, Callback<Sound> faded_in = {}, float fade = kUsualFade);
  /// The track that the player has chosen. `isHomeSetting`: just now, so it may have to be waited for.
  void PlayHomeBgm(Callback<Sound> faded_in = {}, float fade = kUsualFade, bool isHomeSetting = false);
  void StopBgm(float fade = kUsualFade, Callback<> stopped = {});
  /// Silence at once, before a story sets itself up.
  void AudioStoryInit();

  /// A preview: the first `loop_time` seconds of the track, again and again, until other music is asked for.
  void PlayBgmDemo(BgmId track, float loop_time, float fade);
  void StopBgmDemo(float fade = kUsualFade, Callback<> stopped = {}) { StopBgm(fade, std::move(stopped)); }
  bool IsPlayingDemo() const { return isPlayingDemo; }

  bool IsBgmFading() const { return !music_fade.IsOver(); }
  std::string playBGMName;  ///< the last track that was started

  // ---- Effects and voices ----

  Sound PlaySe(CommonSE effect);
  Sound PlaySe(std::string name, Callback<Sound> started = {});
  /// Until `StopSe`.
  Sound PlayLoopSe(std::string name, Callback<Sound> started = {});
  void StopSe(const Sound& sound, bool immediate = false);
  void StopAudio(const Sound& sound, float fade) { sound.FadeOut(fade); }

  /// `ended` comes a second after the clip's length has gone by, also if the voice was stopped; if the clip
  /// is missing it comes in the next frame.
  Sound PlayVoice(std::string name, Callback<Sound> started = {}, Callback<> ended = {});
  Sound PlayVoice(ClipRef clip, Callback<Sound> started = {}, Callback<> ended = {});

  // ---- Volumes: rates from 0 to 1, as the player's sliders show them ----

  float GetVolume_BGM(VolumeType type) const { return StoredRate(SoundGroup::Music, type); }
  float GetVolume_SE(VolumeType type) const { return StoredRate(SoundGroup::Effects, type); }
  float GetVolume_Voice(VolumeType type) const { return StoredRate(SoundGroup::Voice, type); }

  /// Stored under the profile and heard at once, whichever profile is current.
  void SetVolume(float music, float effects, float voice, VolumeType type);
  void SetBGMVolume(float rate, VolumeType type) { SetRate(SoundGroup::Music, rate, type); }
  void SetSEVolume(float rate, VolumeType type) { SetRate(SoundGroup::Effects, rate, type); }
  void SetVoiceVolume(float rate, VolumeType type) { SetRate(SoundGroup::Voice, rate, type); }

  void SwitchVolume(VolumeType type);
  VolumeType CurrentType() const { return currentType; }

  /// Logarithmic up to the reference point (in percent), from there a straight line to 0 dB.
  static float VolumeRateToDb(float rate, int reference);

 private:
  /// `loaded` does not come if the track is missing, or other music was asked for meanwhile.
  void LoadMusic(const std::string& name, bool behind_load_window, Callback<ClipRef> loaded);
  void PlayTrack(const std::string& name, bool behind_load_window, Callback<Sound> faded_in, float fade);
  Routine Preview(ClipRef clip, float loop_time, float fade);
  void CrossFade(ClipRef clip, float fade);
  void StartVoice(const Sound& sound, ClipRef clip, const Callback<Sound>& started, Callback<> ended);
  float StoredRate(SoundGroup group, VolumeType type) const;
  void SetRate(SoundGroup group, float rate, VolumeType type);

  Sound music;  // the track that plays or fades in
  Tween music_fade;
  int music_requests = 0;
  Running preview;
  bool isPlayingDemo = false;
  VolumeType currentType = VolumeType::General;
};

}  // namespace velumen
