/*
 * Plays the dungeon's sound effects and voices by turning an event into a name and handing it to
 * AudioManager. An effect has one fixed name. A voice has a pair of patterns, chosen by event and
 * in one case by speaker too; one of the pair is drawn at random and the speaker's id is put in
 * for {0}. A voice event or speaker without takes is passed over in silence.
 */
#include "game/rovora/dungeon/DungeonSounds.h"

#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

// There is no default, so a compiler that checks switches over enums can point out a new value
// without a case. Several values share a file, and replacing such a file changes the sound of each
// of them.
const char* FileOf(DungeonSeType type) {
  switch (type) {
    using enum DungeonSeType;
    case RootSelect:
      return "rovora_dungeon_rootselect_se";
    case RootDecision:
      return "rovora_dungeon_rootselect_enter_se";
    case MapMove:
      return "rovora_dungeon_moving_se";
    case RovoraStart:
      return "rovora_start_se";
    case DoorOpen:
      return "rovora_dungeon_dooropning_se";
    case Finish:
      return "rovora_finish_se";
    case DoorClose:
      return "rovora_dungeon_doorclosing_se";
    case FloorClear:
      return "rovora_dungeon_floorclear_se";
    case TresureNormal:
      // The spelling is part of the name that AudioManager receives; changing it here alone would
      // ask for another sound.
      return "tresure_nomal_se";
    case TresureGold:
      return "tresure_gold_se";
    case DungeonContinue:
      return "rovora_dungeon_continue_cutin_se";
    case BeastSkill:
      return "rovora_dungeon_beastskill_se";
    case Heal:
      return "rovora_dungeon_recovery_se";
    case Mass_Battle:
      return "rovora_dungeon_disaster_notice_se";
    case Battle_NomalDisaster:
      return "disaster_appearance2_se";
    case Battle_NomalDisasterDown:
      return "disaster_down_se";
    case BattleDamageEffect:
      return "rovora_dungeon_damage_effect_se";
    case BattleDamage:
      return "rovora_dungeon_damage_se";
    case BattleAvoid:
      return "rovora_dungeon_avoid_se";
    case SpecialiAttackCutIn:
      return "rovora_dungeon_specialattack_se";
    case SpecialiAttackGlitterCutIn:
      return "rovora_dungeon_specialattack_glitter_se";
    case SpecialiAttack:
      return "rovora_dungeon_specialattack_se";
    case BattleDisasterDamage:
      return "mission_hit_se";
    case BattleDisasterAvoid:
      return "mission_fail_se";
    case BattleWin:
      return "mission_win_se";
    case BattleLose:
      return "mission_lose_se";
    case Mass_HealCutin:
      return "rovora_dungeon_recovery_cutin_se";
    case CharaHeal:
      return "rovora_dungeon_recovery_se";
    case Mass_CharaResurrection:
      return "rovora_dungeon_revival_cutin_se";
    case Mass_TresureTrap:
      return "rovora_dungeon_trap_se";
    case Mass_TresureCutIn:
      return "rovora_dungeon_trap_cutin_se";
    case SkillGetFirst:
      return "rovora_dungeon_get_cutin_se";
    case SkillGet:
      return "rovora_dungeon_skill_get_se";
    case SkillGetMultiple:
      return "rovora_dungeon_skill_get_se";
    case NewBlessingShow:
      return "rovora_dungeon_blessing_cutin_se";
    case NewBlessingGet:
      return "rovora_dungeon_get_cutin_se";
    case NewBlessingNotGet:
      return "rovora_dungeon_yawn_se";
    case BlessingCutin:
      return "rovora_dungeon_get_cutin_se";
    case BlessingLvUp:
      return "rovora_dungeon_get_cutin_se";
    case FureaiCutin:
      return "rovora_dungeon_fureai_cutin_se";
    case ItemGet:
      return "item_get_se";
    case SympathyExpUp:
      return "rovora_sympathy_exp_up_se";
    case SympathyLvUp:
      return "rovora_sympathy_level_up_se";
    case SpecialDrop:
      return "rovora_special_drop_se";
    case KeyReturnWindow:
      return "rovora_dungeon_keyreturn_se";
    case TapSe:
      return "tap_se";
    case CancelSe:
      return "cancel_se";
    case EnterSe:
      return "enter_se";
  }
  // Reached by a value that has no case above; the name is then empty.
  return "";
}

/// The two takes of which one is played. {0} is the speaker.
using Takes = std::pair<const char*, const char*>;

// The speakers with takes of their own are tested first, because the last test, up to 21, would
// catch them too. So 7 gets stamina_3 and iku_feel_4, 8 gets stamina_1 and iku_feel_4, and 22 gets
// a pair of null pointers, for which PlayVoice plays nothing.
Takes HpDownTakes(int speaker) {
  if (speaker == 3) return {"voice_{0}_iku_feel_5", "voice_{0}_iku_feel_4"};
  if (speaker == 4 || speaker == 7) return {"voice_{0}_stamina_3", "voice_{0}_iku_feel_4"};
  if (speaker == 14) return {"voice_{0}_stamina_3", "voice_{0}_iku_feel_5"};
  if (speaker <= 21) return {"voice_{0}_stamina_1", "voice_{0}_iku_feel_4"};
  return {};
}

Takes TakesOf(DungeonVoiceType type, int speaker) {
  // Puts one take in both places, so the random draw makes no difference. The pair holds pointers
  // to string literals, which outlive the call.
  const auto only = [](const char* take) { return Takes{take, take}; };
  switch (type) {
    using enum DungeonVoiceType;
    case RootSelect:
      return only("dungeon_rootselect_rovora_{0}");
    case HpDown:
      return HpDownTakes(speaker);
    case Win_RowToHigh:
      return {"voice_{0}_disaster_win_1", "voice_{0}_disaster_win_2"};
    case BattleStart_RowToHigh:
      return {"voice_{0}_mission_skill_1", "voice_{0}_mission_start_1"};
    case Heal:
      return {"voice_{0}_iku_feel_3", "voice_{0}_iku_feel_2"};
    case Resurrection:
      return only("voice_{0}_stamina_2");
    case TresureOrSkillGet:
      return only("dungeon_get_rovora_{0}");
    case TresureTrap:
      return only("dungeon_trap_rovora_{0}");
    case DungeonStart:
      return only("dungeon_start_{0}");
    case DungeonLose:
      return only("dungeon_lose_{0}");
    case Continue:
      return only("dungeon_continue_rovora_{0}");
    case Win_SuperDisaster:
      return only("dungeon_win_{0}");
  }
  return {};
}

}  // namespace

void PlaySe(DungeonSeType type) { AudioManager::Instance()->PlaySe(FileOf(type)); }

void PlayVoice(DungeonVoiceType type, CharaId speaker) {
  const int id = static_cast<int>(speaker);
  const auto [first, second] = TakesOf(type, id);
  // The null check comes before Format, as an empty pair has no pattern to fill in. A draw of 0
  // takes the first: speaker 5 with Heal then gives voice_5_iku_feel_3, otherwise
  // voice_5_iku_feel_2.
  if (first && id > 0)
    AudioManager::Instance()->PlayVoice(Format(Service<Random>().Range(0, 2) ? second : first, id));
}

void PlayVoice(DungeonVoiceType type, const std::vector<CharaId>& speakers) {
  // The speaker is drawn before the takes are looked up: if the one drawn has none, nothing is
  // played, even if another in the list has some.
  if (!speakers.empty()) PlayVoice(type, Service<Random>().Pick(speakers));
}

}  // namespace velumen
