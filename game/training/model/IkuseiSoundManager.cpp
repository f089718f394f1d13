/*
 * Plays the music, effects and voices of training, and builds the names of the spoken lines. A
 * shared record holds the speed for commands, the last scenario music and the voice that plays, so
 * that music can be resumed and a new voice can replace the old one. Commands from a script go
 * through one function that tells their kinds apart. The name functions play nothing; their result
 * is meant for the playing ones.
 */
#include "game/training/model/IkuseiSoundManager.h"

#include "engine/values/Format.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen::Ikusei::IkuseiSoundManager {

namespace {

// Both limits belong to the outer bands: 29 is still low, and 80 is already high.
constexpr int kLowStamina = 29, kHighStamina = 80;
constexpr int kResultLines = 3;

struct Playing {
  float playSpeed = 1;
  std::string lastBGMName;
  Sound voiceSource;
};

// In the background music is still started and stopped, so that the right piece plays afterwards,
// while effects and voices are left out.
void Play(const MusicCommand& command, bool in_background) {
  using namespace MusicCommandType;
  const Ref<AudioManager> audio = AudioManager::Instance();
  // A factor on the command's time: at 0.5 a time of 2 becomes 1, and in the background it becomes
  // 0.
  const float speed = in_background ? 0 : Service<Playing>().playSpeed;
  if (const auto* music = std::get_if<BGMPlay>(&command)) {
    // Goes straight to the audio manager, so music started by a command is not what
    // `PlayLastScenarioBGM` brings back.
    audio->PlayBgm(music->filename, {}, music->time * speed);
  } else if (const auto* stop = std::get_if<BGMStop>(&command)) {
    audio->StopBgm(stop->time * speed);
  } else if (const auto* effect = std::get_if<SE>(&command)) {
    if (!in_background) audio->PlaySe(effect->filename);
  } else if (const auto* voice = std::get_if<Voice>(&command)) {
    if (!in_background) audio->PlayVoice(voice->filename);
  } else {
    log::Error("Unregistered Command name : StopSE");
  }
}

}  // namespace

// ---- Playing ----

void PlaySE(CommonSE se) { AudioManager::Instance()->PlaySe(se); }
void PlaySE(std::string fileName) { AudioManager::Instance()->PlaySe(std::move(fileName)); }

void PlayScenarioBGM(CommonBGM bgm, Callback<Sound> audio_callback) {
  PlayScenarioBGM(FileName(bgm), std::move(audio_callback));
}

void PlayScenarioBGM(std::string filename, Callback<Sound> audio_callback) {
  // The name must be noted before the next line moves it away.
  Service<Playing>().lastBGMName = filename;
  AudioManager::Instance()->PlayBgm(std::move(filename), std::move(audio_callback));
}

void PlayLastScenarioBGM() {
  const std::string& name = Service<Playing>().lastBGMName;
  // Does nothing before the first scenario music. The name is passed as a copy, since the called
  // function writes to the very string it came from.
  if (!name.empty()) PlayScenarioBGM(name);
}

void PlayCommand(const MusicCommand& command) { Play(command, false); }
void PlayCommandInBackground(const MusicCommand& command) { Play(command, true); }
void SetPlaySpeed(float speed) { Service<Playing>().playSpeed = speed; }

void PlayVoice(std::string filename, Callback<Sound> audio_callback) {
  // The new voice is started first, and then the one before it is stopped. Voices from
  // `PlayCommand` are not recorded here.
  SetVoiceAudioSource(AudioManager::Instance()->PlayVoice(std::move(filename), std::move(audio_callback)));
}

void SetVoiceAudioSource(Sound source) {
  Sound& current = Service<Playing>().voiceSource;
  // Setting the same source again must not stop it. Otherwise the new one is stored before the old
  // one is stopped.
  if (current != source) std::exchange(current, std::move(source)).Stop();
}

// ---- Names ----

std::string GetTurnStartSerif(const RandomManager& dice, CharaId charaId, ConditionType condition,
                              int stamina, bool isAdult) {
  using enum ConditionType;
  std::vector<std::string> lines;
  if (!isAdult) {
    for (const int number : {1, 2}) lines.push_back(Format("voice_{0}_iku_common_{1}", charaId, number));
  }
  // Nobody who is worn out says how well he feels, and nobody who is ill how strong.
  const bool worn_out_but_well = stamina <= kLowStamina && (condition == Good || condition == VeryGood);
  // Stamina cannot be low and high at once, so at most one of the two lines is left out and the
  // list is never empty. A grown-up with stamina 20 in good condition has just the stamina line to
  // pick from.
  const bool strong_but_ill = stamina >= kHighStamina && (condition == Cold || condition == Injury);
  if (!strong_but_ill) lines.push_back(GetStaminaSerif(charaId, stamina));
  if (!worn_out_but_well) lines.push_back(Format("voice_{0}_iku_feel_{1}", charaId, condition));
  return dice.Pick(lines);
}

std::string GetStaminaSerif(CharaId charaId, int stamina) {
  return Format("voice_{0}_stamina_{1}", charaId,
                stamina <= kLowStamina   ? 1
                : stamina < kHighStamina ? 2
                                         : 3);
}

std::string GetSkillSerif(Rarity rarity, CharaId charaId, CardId cardNo) {
  if (rarity == Rarity::n) return Format("voice_{0}_skill_n_1", charaId);
  if (rarity == Rarity::r) return Format("voice_{0}_skill_r_1", charaId);
  // Rarities above these two have a line for each card, so the name is built from the card and not
  // the character.
  return Format("card_voice_{0}_3_1", cardNo);
}

std::string GetCommuResultSerif(const RandomManager& dice, CommuResultType result, CharaId charaId) {
  if (result == CommuResultType::GreatSuccess) return Format("voice_{0}_commu_big_success_1", charaId);
  // Adding 1 turns the roll into a line number. A great success has a single line and returns
  // before any roll.
  const int number = dice.RollDice(kResultLines) + 1;
  if (result == CommuResultType::Failed) return Format("voice_{0}_commu_failure_{1}", charaId, number);
  if (result == CommuResultType::Success) return Format("voice_{0}_commu_success_{1}", charaId, number);
  // Other results, such as `None`, have no line and give an empty name.
  return {};
}

std::string GetInterruptionSerif(CharaId charaId) { return Format("voice_{0}_interruption_1", charaId); }
std::string GetGiveCharacteristicSerif(CharaId charaId) { return Format("voice_{0}_53_1", charaId); }
std::string GetKakuseiSerif(MissionCharaId missionCharaId) {
  return Format("missionchara_voice_{0}", missionCharaId);
}
std::string GetRankUpSerif(CharaId charaId) { return Format("voice_{0}_rank_up_1", charaId); }

}  // namespace velumen::Ikusei::IkuseiSoundManager
