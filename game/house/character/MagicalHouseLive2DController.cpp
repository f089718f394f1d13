/*
 * Drives the character model in the house: its poses, its voice and its speech bubble. Speak loads
 * a voice, then plays it, starts the poses listed under its name and calls back, upon which the
 * bubble can show the line. InitLive2D has to make the model before it can move or speak, and
 * ResetLive2D ends what is running and removes it. live2DCo, serifu_seq and voice_requests let a
 * newer request replace an older one.
 */
#include "game/house/character/MagicalHouseLive2DController.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Order.h"
#include "engine/sound/Clip.h"
#include "engine/templates/Registered.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/core/words/PlayerWords.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/home/partner/SpeechBubble.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/characters/Live2DMotion.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

const Registered<MagicalHouseLive2DController> registered;

constexpr float kShowFade = 0.3f, kBubbleFade = 0.3f;
constexpr float kLastPoseTime = 6.5f, kPhonographPoseTime = 5.5f;
constexpr Vec2 kLookCenter{0, 0.35f};

}  // namespace

// LineOf takes this name apart again, so the order of the pieces and the "_adult" ending must
// match there.
std::string HouseVoiceName(CharaId chara, VoiceType type, int number, bool adult) {
  return Format("voice_{0}_{1}_{2}{3}", chara, type, number, adult ? "_adult" : "");
}

std::string GetFaceName(CharaId chara) {
  return Util::LoadDictValue(PPKeys::WizardRoom_choiceFaceDict, chara, std::string(kDefaultFace));
}

void MagicalHouseLive2DController::Build() {
  home_motion = Node().Add<Live2DMotion>();
  home_motion->OnVanish.Add(this, [this] { Instantiate("VanishEffect", &Node()); });
  home_motion->OnMagic.Add(this, [this] { magic_par = Instantiate("MagicEffect", &Node()); });
}

// ---- The model ----

Ref<Live2DControllerQx> MagicalHouseLive2DController::InitLive2D(CharaId chara, const std::string& file) {
  // Kept even if no model comes of it. A model made earlier is not removed here; ResetLive2D does
  // that.
  saveCharaId = chara;
  live2D = Live2DManager::Instance()->GenerateLive2D(file, &Node(), {}, Live2DScene::wizardRoom);
  if (bubble) bubble->Group()->SetAlpha(0);
  if (!live2D) return nullptr;
  live2D->SetSortingLayer(Layer::Default);
  live2D->SetLayer(1);
  return live2D;
}

void MagicalHouseLive2DController::ResetLive2D() {
  // A voice still loading carries an older number and is dropped when it arrives, so it cannot
  // start poses after the reset.
  ++voice_requests;
  StopAnimation();
  StopSerifuSeq();
  home_motion->Stop();
  if (live2D) live2D->Node().Destroy();
  SetKyaraSource({});
  if (bubble) bubble->Group()->SetAlpha(0);
}

void MagicalHouseLive2DController::PlayLive2D(Live2DType type, bool stop_and_play) {
  if (stop_and_play) StopAnimation();
  if (!live2D) return;
  switch (type) {
    case Live2DType::Show:
      live2D->Fade(1, kShowFade);
      return;
    case Live2DType::Animation: {
      const std::span poses = DataManager::wizards_house_chara_motion_table().GetInfo(saveVoiceName);
      if (poses.empty()) return;
      // The routine gets a copy of the poses to keep over its waits. Its handle is stored only
      // with stop_and_play, and StopAnimation ends what is stored.
      const Running running = Start(FollowPoses({poses.begin(), poses.end()}));
      if (stop_and_play) live2DCo = running;
      return;
    }
    case Live2DType::LookOn:
      return live2D->AddLookFunction(kLookCenter);
    case Live2DType::LookOff:
      return live2D->RemoveLookFunction();
    case Live2DType::Phonograph: {
      const int row = DataManager::main_info().phonograph_card_row_id;
      return home_motion->PlayMotion(saveVoiceName, live2D, DataManager::my_card().GetCardInfo(row)->card_id);
    }
  }
}

Task MagicalHouseLive2DController::FollowPoses(std::vector<WizardsHouseCharaMotionTable::Info> poses) {
  float now = 0;
  for (const auto& pose : poses) {
    // start_time counts from the start of the poses, so times 0, 1.5 and 4 give waits of 0, 1.5
    // and 2.5. A time that runs backwards ends the routine at once, without the return to idle.
    const float pause = pose.start_time - std::exchange(now, pose.start_time);
    if (pause < 0) co_return;
    if (pause > 0) co_await Seconds(pause);
    PlayAnimation(pose.motion);
    PlayExpression(pose.face);
    if (live2D) live2D->PlayTere(pose.tere);
  }
  co_await Seconds(kLastPoseTime);
  if (!live2D) co_return;
  live2D->PlayAnimation(kIdleMotion, 0.7f);
  live2D->PlayExpression(GetFaceName(saveCharaId), 0.6f);
  live2D->PlayTere("");
}

// Poses that are broken off take their blush with them.
void MagicalHouseLive2DController::StopAnimation() {
  // Has to come before Stop, while it can still be told whether poses are running.
  if (live2D && !live2DCo.IsOver()) live2D->PlayTere("");
  live2DCo.Stop();
  if (magic_par) magic_par->Destroy();
}

void MagicalHouseLive2DController::PlayAnimation(std::string_view motion) {
  if (live2D) live2D->PlayAnimation(motion);
}

void MagicalHouseLive2DController::PlayExpression(std::string_view expression) {
  if (live2D) live2D->PlayExpression(expression);
}

// ---- Speaking ----

void MagicalHouseLive2DController::PlayVoiceAndAnimation(const std::string& voice, const std::string& text,
                                                         Callback<Sound> started, Live2DType type) {
  // Called at the end of Speak, after the sound has been handed on, since ShowSerifText reads the
  // clip's length.
  Speak(voice, type, {this, [=, this](Sound sound) {
                        started(sound);
                        ShowSerifText(text.empty() ? LineOf(voice) : text, type);
                      }});
}

void MagicalHouseLive2DController::PlayVoiceAndAnimationByDroplet(const std::string& voice) {
  Speak(voice, Live2DType::Animation, {});
}

void MagicalHouseLive2DController::Speak(const std::string& voice, Live2DType type, Callback<Sound> spoken) {
  saveVoiceName = voice;
  const auto loaded = [=, this, request = ++voice_requests] {
    // If a second voice is asked for while the first loads, the first is dropped here;
    // saveVoiceName already holds the second.
    if (request != voice_requests) return;
    const Sound sound = live2D ? live2D->PlayVoice(voice) : Sound();
    // A living owner of voice_keeper takes the sound over; otherwise it is kept here, which stops
    // the one before.
    voice_keeper.OwnerLives() ? voice_keeper(sound) : SetKyaraSource(sound);
    PlayLive2D(type, /*stop_and_play=*/true);
    spoken(sound);
  };
  ResourceManager::Instance()->LoadObjectbyList({voice}, {this, loaded});
}

void MagicalHouseLive2DController::SetKyaraSource(Sound source) {
  std::exchange(chara_audio_source, std::move(source)).Stop();
}

std::string MagicalHouseLive2DController::LineOf(std::string_view voice) const {
  const std::vector<std::string_view> pieces = Split(voice, '_');
  // voice_3_2_5_adult gives type 2, number 5, adult. Fewer than four pieces have no line, a type
  // or number that cannot be read counts as 0, and the character comes from saveCharaId, not from
  // the name.
  if (pieces.size() < 4) return {};
  const VoiceType type{TryParseInt(pieces[2]).value_or(0)};
  const bool adult = pieces.size() > 4 && pieces[4] == "adult";
  return DataManager::character_voice_table()
      .GetInfo(saveCharaId, type, TryParseInt(pieces[3]).value_or(0), adult)
      .text;
}

void MagicalHouseLive2DController::ShowSerifText(const std::string& text, Live2DType type) {
  const bool stays = type == Live2DType::Phonograph;
  // A phonograph line only replaces the words in a bubble that is already switched on.
  if (!bubble || !canShowSerifu || (stays && !bubble->Node().IsSwitchedOn())) return;
  const ClipRef clip = chara_audio_source.GetClip();
  const float duration = clip ? clip->length : saveCharaId == CharaId::noen ? 4 : 3;

  // Otherwise the fade of the line before would hide the new one too early.
  StopSerifuSeq();
  bubble->Show(DataManager::chara_info_table().GetCharaInfo(saveCharaId).chara_name,
               Util::SelfNameTransForm(text));
  if (!stays) {
    serifu_seq = FadeTo(bubble->Group(), 0, kBubbleFade).Delayed(duration);
    return;
  }
  // Here the bubble is not faded. A clip of 4 seconds lets the motion go on for 9.5 before the
  // idle motion returns.
  serifu_seq = After(duration + kPhonographPoseTime, {this, [this] {
                                                        home_motion->Stop();
                                                        Live2DMotion::PlayIdleMotion(live2D);
                                                      }});
}

void MagicalHouseLive2DController::StopSerifuSeq() { serifu_seq.Kill(); }

}  // namespace velumen
