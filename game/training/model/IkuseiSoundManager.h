#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/sound/Sound.h"
#include "game/data/CharaId.h"
#include "game/data/Rarity.h"
#include "game/resources/sound/CommonSounds.h"
#include "game/story/MusicCommands.h"
#include "game/training/model/Definitions.h"
#include "game/training/model/RandomManager.h"

/// All that a training run sounds like. A serif is a spoken line.
namespace velumen::Ikusei::IkuseiSoundManager {

// ---- Effects ----
inline constexpr char SENameStartCutIn[] = "ikusei_start_cutin_se";
inline constexpr char SENameCommand[] = "ikusei_command_se";
inline constexpr char SENameInteractionChoice[] = "interaction_choice_se";
inline constexpr char SENameParamApperance[] = "param_apperance_se";
inline constexpr char SENameCharacteristicApperance[] = "characteristic_apperance_se";
inline constexpr char SENameParamGet[] = "param_get_se";
inline constexpr char SENameTresureNomal[] = "tresure_nomal_se";
inline constexpr char SENameTresureGold[] = "tresure_gold_se";
inline constexpr char SENameMessage[] = "ikusei_message_se";
inline constexpr char SENameInjure[] = "injure_se";
inline constexpr char SENameBigsuccess[] = "ikusei_bigsuccess_se";
inline constexpr char SENameFailure1[] = "ikusei_failure1_se";
inline constexpr char SENameFailure2[] = "ikusei_failure2_se";
inline constexpr char SENameSkillCutin[] = "ikusei_skill_cutin_se";
inline constexpr char SENameEpiCutin1[] = "epi_cutin1_se";
inline constexpr char SENameEpiCutin2[] = "epi_cutin2_se";
inline constexpr char SENameExpUp[] = "exp_up_se";
inline constexpr char SENameItemGet[] = "item_get_se";
inline constexpr char SENameSdAwakening1[] = "sd_awakening1_se";
inline constexpr char SENameSdAwakening2[] = "sd_awakening2_se";
inline constexpr char SENameSdAwakening3[] = "sd_awakening3_se";
inline constexpr char SENameSdAwakening4[] = "sd_awakening4_se";
inline constexpr char SENameSdTap[] = "sd_tap_se";
inline constexpr char SENameSuccess[] = "ikusei_success_se";
inline constexpr char SENameGardenHarvest[] = "special_harvest_se";
inline constexpr char SENameSpecialCommandSuccess[] = "specialcommand_success_se";
inline constexpr char SENameSpecialCommandFailure[] = "specialcommand_failure_se";
inline constexpr char SENameDanceHold[] = "special_dance_hold_se";
inline constexpr char SENameDanceStart[] = "special_dance_start_se";
inline constexpr char SENameDisasterCutIn1[] = "disaster_cutin1_se";
inline constexpr char SENameDisasterCutIn2[] = "disaster_cutin2_se";
inline constexpr char SENameDisasterSuperCutIn[] = "disaster_super_cutin_se";
inline constexpr char SENameAssembly[] = "special_assembly_se";
inline constexpr char SENameSpecialAccident[] = "special_accident_se";

void PlaySE(CommonSE se);
void PlaySE(std::string fileName);

// ---- Music ----

/// The music of the run itself, to which `PlayLastScenarioBGM` goes back after an episode.
void PlayScenarioBGM(CommonBGM bgm, Callback<Sound> audio_callback = {});
void PlayScenarioBGM(std::string filename, Callback<Sound> audio_callback = {});
void PlayLastScenarioBGM();

/// What an episode's script asks for.
void PlayCommand(const MusicCommand& command);
/// The same in an episode that is skipped, or run through up to where it was left: only the music follows.
void PlayCommandInBackground(const MusicCommand& command);
/// Multiplies the fades of `PlayCommand`.
void SetPlaySpeed(float speed);

// ---- Voices: each cuts the one before it off ----

void PlayVoice(std::string filename, Callback<Sound> audio_callback = {});
/// For one that a figure has started itself.
void SetVoiceAudioSource(Sound source);

// The names of voices, whatever the card. `IkuseiDataManager` has those that suit the cards of a run.
std::string GetTurnStartSerif(const RandomManager& dice, CharaId charaId, ConditionType condition,
                              int stamina, bool isAdult);
std::string GetStaminaSerif(CharaId charaId, int stamina);
std::string GetSkillSerif(Rarity rarity, CharaId charaId, CardId cardNo);
/// Empty for no result.
std::string GetCommuResultSerif(const RandomManager& dice, CommuResultType result, CharaId charaId);
std::string GetInterruptionSerif(CharaId charaId);
std::string GetGiveCharacteristicSerif(CharaId charaId);
std::string GetKakuseiSerif(MissionCharaId missionCharaId);
std::string GetRankUpSerif(CharaId charaId);

}  // namespace velumen::Ikusei::IkuseiSoundManager
