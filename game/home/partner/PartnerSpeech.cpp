/*
 * Speaks one line of the partner: it loads the voice, then starts sound, bubble and motion
 * together, and a timed sequence later fades the bubble and puts the model back to idle. Say and
 * FallSilent both raise a shared request counter, so a load that has been overtaken does not
 * speak. Whatever hides the bubbles also kills the sequence.
 */
#include "game/home/partner/PartnerSpeech.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "game/core/words/PlayerWords.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/home/partner/SpeechBubble.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DMotion.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<PartnerSpeech> registered;

constexpr float kWithoutVoice = 1;
constexpr float kBubbleFade = 0.3f;
constexpr float kUntilIdle = 5.2f;

}  // namespace

void PartnerSpeech::Build() {
  motion = Node().Add<Live2DMotion>();
  motion->OnVanish.Add(this, [this] { kieru_particel.Make(particle_parent); });
  motion->OnMagic.Add(this, [this] { magic_par = anniv_magic_particle.Make(particle_parent); });
}

void PartnerSpeech::Say(const Speaker& speaker, const HomeLine& line) {
  // The last line's fade and return to idle are called off at once, but its voice goes on until
  // the new one is loaded.
  serifu_seq.Kill();
  const auto loaded = [=, this, request = ++requests] {
    if (request == requests) EndLoadVoice(speaker, line);
  };
  ResourceManager::Instance()->LoadObjectbyList({line.voice}, {this, loaded});
}

void PartnerSpeech::EndLoadVoice(const Speaker& speaker, const HomeLine& line) {
  // Has to come before the new voice starts, because it stops `kyara_source` and the motion. It
  // raises the counter too, but the check in Say has already passed.
  FallSilent();
  kyara_source =
      speaker.model ? speaker.model->PlayVoice(line.voice) : AudioManager::Instance()->PlayVoice(line.voice);
  if (canShowSerifu) ShowBubble(speaker, line.text);
  if (magic_par) magic_par->Destroy();
  motion->PlayMotion(line.voice, speaker.model, speaker.card);
}

void PartnerSpeech::ShowBubble(const Speaker& speaker, const std::string& text) {
  // Position 1 takes the second bubble, every other value the first.
  const Ref<SpeechBubble> bubble = bubbles[speaker.serif_position == 1 ? 1 : 0];
  // Without words it stays unseen, and still tells when the model goes back to idle.
  if (!text.empty())
    bubble->Show(DataManager::chara_info_table().GetCharaInfo(speaker.chara).chara_name,
                 Util::SelfNameTransForm(text));

  const ClipRef clip = kyara_source.GetClip();
  // With a voice of 3 s the fade starts at 3 s and ends at 3.3 s, and idling begins at 8.5 s.
  // Without a clip the first wait is 1 s.
  serifu_seq = Sequence(this)
                   .Wait(clip ? clip->length : kWithoutVoice)
                   .Append(FadeTo(bubble->Group(), 0, kBubbleFade))
                   .Wait(kUntilIdle)
                   .Call({this, [this, model = speaker.model] {
                            motion->Stop();
                            Live2DMotion::PlayIdleMotion(model);
                          }});
}

void PartnerSpeech::FallSilent() {
  ++requests;
  kyara_source.Stop();
  motion->Stop();
  HideBubble();
}

void PartnerSpeech::HideBubble() {
  // Killed before the alpha is set, so that a running fade can't change it afterwards.
  serifu_seq.Kill();
  for (const Ref<SpeechBubble>& bubble : bubbles) bubble->Group()->SetAlpha(0);
}

void PartnerSpeech::SetCanShowSerifu(bool can) {
  canShowSerifu = can;
  if (!can) HideBubble();
}

}  // namespace velumen
