/*
 * Plays music, effects and voices, and turns the player's rates into decibels for the mixer. A
 * clip may arrive later than it was asked for. Effects and voices therefore hand out their Sound
 * at once and start it when the clip is there. Music has a single place: a new track crossfades
 * with the old one, and a running number drops clips that a later wish has overtaken. A preview is
 * a routine that plays one track again and again until other music or a stop ends it.
 */
#include "game/resources/sound/AudioManager.h"

#include <algorithm>
#include <cmath>

#include "engine/sound/Mixer.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/home/BgmTable.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

constexpr float kEffectFade = 0.3f;
constexpr float kPauseAfterVoice = 1;
constexpr float kPauseInPreview = 0.4f;
constexpr float kRateForNonsense = 0.5f;

struct Channel {
  SoundGroup group;
  const char* key;
  int reference;  // percent; also the rate until the player chooses one
};
// The default settings are in the order music, voice, effects, so effects take index 2 and voice
// index 1.
constexpr Channel kChannels[] = {{SoundGroup::Music, "volumeBGM", Util::DefaultValueSoundSetting[0]},
                                 {SoundGroup::Effects, "volumeSE", Util::DefaultValueSoundSetting[2]},
                                 {SoundGroup::Voice, "volumeVoice", Util::DefaultValueSoundSetting[1]}};

// The group must stand in kChannels, as the place found is used without a check.
const Channel& ChannelOf(SoundGroup group) { return *std::ranges::find(kChannels, group, &Channel::group); }

void ApplyRate(SoundGroup group, float rate) {
  Service<Mixer>().SetGroupDecibels(group, AudioManager::VolumeRateToDb(rate, ChannelOf(group).reference));
}

// Each type has its own stored rate: music is kept under volumeBGM in general and under
// volumeBGM_story for stories.
std::string KeyOf(SoundGroup group, VolumeType type) {
  return ChannelOf(group).key + std::string(type == VolumeType::Story ? "_story" : "");
}

void LoadClip(const std::string& name, Callback<ClipRef> loaded) {
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  if (!resources) return;  // a window's last hook, while the program closes
  resources->GetObject(name, {resources, [name, loaded](ResourceRef found) {
                                // A resource that is not found or is no sound still leads to the
                                // callback, with null, so each caller decides what silence means.
                                const bool is_sound = found && found->kind == AssetKind::Sound;
                                loaded(is_sound ? OpenClip(name, Bytes(found->data)) : nullptr);
                              }});
}

}  // namespace

void AudioManager::Initialize() {
  const VolumeType type = VolumeType::General;
  SetVolume(GetVolume_BGM(type), GetVolume_SE(type), GetVolume_Voice(type), type);
}

void AudioManager::PlayBgm(CommonBGM track, Callback<Sound> faded_in, float fade) {
  PlayBgm(FileName(track), std::move(faded_in), fade);
}

void AudioManager::PlayBgm(BgmId track, Callback<Sound> faded_in, float fade) {
  const std::string& name = DataManager::bgm_table().GetInfo(track, /*isDisplayLimited=*/false).file_name;
  // A track without a file leaves the present music playing.
  if (!name.empty()) PlayBgm(name, std::move(faded_in), fade);
}

void AudioManager::PlayBgm(std::string name, Callback<Sound> faded_in, float fade) {
  PlayTrack(name, /*behind_load_window=*/false, std::move(faded_in), fade);
}

void AudioManager::PlayHomeBgm(Callback<Sound> faded_in, float fade, bool isHomeSetting) {
  const BgmId chosen = DataManager::main_info().bgm_id;
  const std::string& name = DataManager::bgm_table().GetInfo(chosen, /*isDisplayLimited=*/false).file_name;
  // Here a track without a file is replaced by the usual home music, so that home is not left
  // silent.
  PlayTrack(name.empty() ? FileName(CommonBGM::home) : name, isHomeSetting, std::move(faded_in), fade);
}

void AudioManager::LoadMusic(const std::string& name, bool behind_load_window, Callback<ClipRef> loaded) {
  if (behind_load_window) ResourceManager::Instance()->LoadObjectbyList({name}, {});
  // If one track was asked for as number 7 and another as 8, the clip of 7 finds 8 and is dropped
  // without a call, however late it comes.
  LoadClip(name, {this, [this, name, loaded, request = ++music_requests](ClipRef clip) {
                    if (request != music_requests) return;
                    // The running music and preview are touched only after this, so a missing clip
                    // does not silence them.
                    if (!clip) return log::Warning("BGM null: " + name);
                    playBGMName = name;
                    // A preview left running would bring its own track back at its next round.
                    preview.Stop();
                    isPlayingDemo = false;
                    loaded(std::move(clip));
                  }});
}

void AudioManager::PlayTrack(const std::string& name, bool behind_load_window, Callback<Sound> faded_in,
                             float fade) {
  // A track that is already playing goes on untouched, and faded_in is not called for it.
  const auto play = [=, this](ClipRef clip) {
    // Also while it is still fading in: two screens that ask for one track must not start it twice.
    if (music.IsPlaying() && music.GetClip()->name == clip->name) return;
    CrossFade(std::move(clip), fade);
    // The sound is captured now, because the member may hold another track later.
    music_fade.Then({this, [faded_in, sound = music] { faded_in(sound); }});
  };
  LoadMusic(name, behind_load_window, {this, play});
}

void AudioManager::PlayBgmDemo(BgmId track, float loop_time, float fade) {
  LoadMusic(DataManager::bgm_table().GetInfo(track, /*isDisplayLimited=*/true).file_name,
            /*behind_load_window=*/true, {this, [=, this](ClipRef clip) {
                                            // LoadMusic has just cleared the flag and stopped the
                                            // former preview, so both are set afresh here.
                                            isPlayingDemo = true;
                                            preview = Start(Preview(std::move(clip), loop_time, fade));
                                          }});
}

Routine AudioManager::Preview(ClipRef clip, float loop_time, float fade) {
  // The first round fades in at the usual speed and later ones with the given fade. With a loop
  // time of 10 and a fade of 2, a later round fades in for 2 seconds, plays for 10, fades out for
  // 2 and rests for 0.4.
  for (float fade_in = kUsualFade;; fade_in = fade) {
    CrossFade(clip, fade_in);
    co_await Seconds(fade_in + loop_time);
    std::exchange(music, {}).FadeOut(fade);
    music_fade = After(fade + kPauseInPreview, {this, [] {}});
    co_await Seconds(fade + kPauseInPreview);
  }
}

void AudioManager::CrossFade(ClipRef clip, float fade) {
  // The old sound fades out while the new one rises over the same time.
  std::exchange(music, Sound(SoundGroup::Music)).FadeOut(fade);
  // The volume is 0 before the start, else the track would be heard at full strength for a moment.
  music.SetVolume(0);
  music.Play(std::move(clip), Sound::Repeat::Loop);
  music.FadeTo(1, fade);
  // The empty task only lasts as long as the fade, so that PlayTrack can hang its callback on the
  // end.
  music_fade = After(fade, {this, [] {}});
}

void AudioManager::StopBgm(float fade, Callback<> stopped) {
  // Without a new number, a clip that is still loading would start to play after the stop.
  ++music_requests;
  preview.Stop();
  std::exchange(music, {}).FadeOut(fade);
  music_fade = After(fade, {this, [this, stopped] {
                              // The flag stays set if a preview is running again by the end of the
                              // fade.
                              isPlayingDemo = !preview.IsOver();
                              stopped();
                            }});
}

void AudioManager::AudioStoryInit() {
  // A track still on its way must not start in the middle of the story.
  ++music_requests;
  std::exchange(music, {}).Stop();
}

Sound AudioManager::PlaySe(CommonSE effect) {
  return effect == CommonSE::none ? Sound() : PlaySe(FileName(effect));
}

Sound AudioManager::PlaySe(std::string name, Callback<Sound> started) {
  const Sound sound(SoundGroup::Effects);
  // The caller already holds this sound while the clip loads, so it can be stopped or followed
  // through the same handle.
  LoadClip(name, {this, [=](ClipRef clip) {
                    if (!clip) log::Warning("SE null: " + name);
                    sound.Play(std::move(clip));
                    // A missing clip leaves nothing playing, and started is not called.
                    if (sound.IsPlaying()) started(sound);
                  }});
  return sound;
}

Sound AudioManager::PlayLoopSe(std::string name, Callback<Sound> started) {
  const Sound sound(SoundGroup::Effects);
  LoadClip(name, {this, [=](ClipRef clip) {
                    sound.Play(std::move(clip), Sound::Repeat::Loop);
                    if (sound.IsPlaying()) started(sound);
                  }});
  return sound;
}

void AudioManager::StopSe(const Sound& sound, bool immediate) {
  immediate ? sound.Stop() : sound.FadeOut(kEffectFade);
}

Sound AudioManager::PlayVoice(std::string name, Callback<Sound> started, Callback<> ended) {
  const Sound sound(SoundGroup::Voice);
  LoadClip(name, {this, [=, this](ClipRef clip) {
                    if (!clip) log::Warning("Voice null: " + name);
                    StartVoice(sound, std::move(clip), started, ended);
                  }});
  return sound;
}

Sound AudioManager::PlayVoice(ClipRef clip, Callback<Sound> started, Callback<> ended) {
  const Sound sound(SoundGroup::Voice);
  if (!clip) log::Warning("Voice null");
  StartVoice(sound, std::move(clip), started, std::move(ended));
  return sound;
}

void AudioManager::StartVoice(const Sound& sound, ClipRef clip, const Callback<Sound>& started,
                              Callback<> ended) {
  // Sound does not follow the time scale, so in game time a clip is longer by that much.
  const float wait = clip ? clip->length * Engine::Get().time.scale + kPauseAfterVoice : 0;
  // The clip is moved away here, so its length had to be read before.
  sound.Play(std::move(clip));
  if (sound.IsPlaying()) started(sound);
  // A clip of 3 seconds at time scale 2 takes 6 seconds of game time, and with the pause ended
  // comes after 7. Without a clip it comes after 0, so a caller that waits for it is not stuck.
  After(wait, std::move(ended));
}

float AudioManager::StoredRate(SoundGroup group, VolumeType type) const {
  // Until a rate is stored the reference serves, as a fraction: 30 percent is 0.3.
  return Util::LoadFloat(KeyOf(group, type), static_cast<float>(ChannelOf(group).reference) / 100);
}

void AudioManager::SetRate(SoundGroup group, float rate, VolumeType type) {
  // The rate is heard at once, whichever type it is stored for.
  ApplyRate(group, rate);
  Util::SaveFloat(KeyOf(group, type), rate);
}

void AudioManager::SetVolume(float music_rate, float effects, float voice, VolumeType type) {
  SetBGMVolume(music_rate, type);
  SetSEVolume(effects, type);
  SetVoiceVolume(voice, type);
}

void AudioManager::SwitchVolume(VolumeType type) {
  currentType = type;
  // The stored rates are only applied, not written again.
  for (const Channel& channel : kChannels) ApplyRate(channel.group, StoredRate(channel.group, type));
}

float AudioManager::VolumeRateToDb(float rate, int reference) {
  // Written as a negation, the test also catches a value that is not a number, for which both
  // comparisons are false.
  if (!(rate >= 0 && rate <= 1)) {
    log::Error("a volume must lie between 0 and 1, not at " + std::to_string(rate));
    rate = kRateForNonsense;
  }
  // The logarithm of 0 is minus infinity, so silence is answered before it.
  if (rate == 0) return Mixer::kSilentDecibels;
  const float point = static_cast<float>(reference) / 100;
  const float at_point = 20 * std::log10(2 * std::min(rate, point));
  // With a reference of 100 each rate ends here, and the division by 1 - point, then 0, is not
  // reached.
  if (rate <= point) return at_point;
  return at_point - at_point * ((rate - point) / (1 - point));
}

}  // namespace velumen
