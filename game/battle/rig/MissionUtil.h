#pragma once

#include <string>
#include <string_view>

#include "engine/base/Color.h"
#include "game/data/CharaId.h"
#include "game/data/Ids.h"
#include "game/data/KuniType.h"

namespace velumen {
class Object;
}

/// The names and colours that all battles share. Their timers are in Timeline.h, their effects in Magic.h.
namespace velumen::MissionUtil {

inline constexpr char SENameStep[] = "mission_step_se";
inline constexpr char SENameMagicCircle[] = "mission_magic_circle_se";
inline constexpr char SENameSkillcutin1[] = "mission_skillcutin1_se";
inline constexpr char SENameSkillcutin2[] = "mission_skillcutin2_se";
inline constexpr char SENameBuff[] = "mission_buff_se";
inline constexpr char SENameAttack[] = "mission_attack_se";
inline constexpr char SENameHit[] = "mission_hit_se";
inline constexpr char SENameFail[] = "mission_fail_se";
inline constexpr char SENameLeaderbattleCutin[] = "leaderbattle_cutin_se";
inline constexpr char SENameCardSparkle[] = "card_sparkle_se";
inline constexpr char SENameLeaderbattleCharge[] = "leaderbattle_charge_se";
inline constexpr char SENameElevatorShine[] = "elevator_shine_se";
inline constexpr char SENameLeaderbattleBeam1[] = "leaderbattle_beam1_se";
inline constexpr char SENameLeaderbattleBeam2[] = "leaderbattle_beam2_se";
inline constexpr char SENameWin[] = "mission_win_se";
inline constexpr char SENameLose[] = "mission_lose_se";
inline constexpr char SENameExpUp[] = "exp_up_se";
inline constexpr char SENameItemGet[] = "item_get_se";
inline constexpr char SENameDisasterAppearance1[] = "disaster_appearance1_se";
inline constexpr char SENameDisasterAppearance2[] = "disaster_appearance2_se";
inline constexpr char SENameDisasterDamage[] = "disaster_damage_se";
inline constexpr char SENameDisasterContinue[] = "disaster_continue_se";
inline constexpr char SENameDisasterDown[] = "disaster_down_se";

// {0} is the speaker.
inline constexpr char VoiceNameKunrenStart[] = "voice_{0}_mission_start_1";
inline constexpr char VoiceNameDisasterStart[] = "voice_{0}_disaster_select_1";
inline constexpr char VoiceNameLeaderSkill[] = "voice_{0}_leader_skill_1";
inline constexpr char VoiceNameMissionSkill[] = "voice_{0}_mission_skill_1";
inline constexpr char VoiceNameKunrenWin[] = "voice_{0}_kunren_win_1";
inline constexpr char VoiceNameDisasterWin1[] = "voice_{0}_disaster_win_1";
inline constexpr char VoiceNameDisasterWin2[] = "voice_{0}_disaster_win_2";
inline constexpr char VoiceNameKunrenLose[] = "voice_{0}_kunren_lose_1";
inline constexpr char VioceNameDisasterContinue1[] = "voice_{0}_disaster_continue_1";
inline constexpr char VioceNameDisasterContinue2[] = "voice_{0}_disaster_continue_2";

void PlaySE(std::string_view fileName);
/// An empty slot says nothing.
void PlayVoice(std::string_view pattern, CharaId speaker);

/// White for those who have none.
Color GetCountryColor(KuniType country);
Color GetCharacterColor(CharaId chara);
/// Round the name of a character's skill.
Color GetSkillNameOutlineColor(CharaId chara);

/// The kinds of magic that each wizard has.
enum class ResourceType {
  TeamSkillBG,
  TeamSkillStart,
  LeaderSkillMainMagicCircle,
  LeaderSkillMagicCircle,
  BattleMagicCircleAnm,
  BattleMagicCircle,
  LeaderSkillMain,
  BattleBeam,
  BattleCharge,
  TeamAttackCharge,
  TeamAttackMove,
};

/// The bundle with all magic that is not one mini character's own.
inline constexpr char kBasicEffects[] = "mission_basic_effect";

/// "isetin_battle_beam"; empty for one who has no such magic. The two attacks need the mini character.
std::string GetResoureName(CharaId chara, ResourceType type, MissionCharaId mini = MissionCharaId::none);
/// "isetin_teamskill_07"
std::string GetTeamSkillName(CharaId chara, MissionCharaId mini);

/// Asks for every picture below the object, so that none is late for its cue.
void FetchPictures(Object& object);

}  // namespace velumen::MissionUtil
