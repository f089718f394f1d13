/*
 * Names the sound effects and voice lines of a climb by occasion, so that callers ask for a moment
 * such as a heal or a sprung trap and need not know which sound belongs to it.
 */
#pragma once

#include <vector>

#include "game/data/CharaId.h"

namespace velumen {

/// What is heard on a climb. A "mass" is a room.
enum class DungeonSeType {
  RootSelect,
  RootDecision,
  MapMove,
  RovoraStart,
  DoorOpen,
  Finish,
  DoorClose,
  FloorClear,
  TresureNormal,
  TresureGold,
  DungeonContinue,
  BeastSkill,
  Heal,
  Mass_Battle,
  Battle_NomalDisaster,
  Battle_NomalDisasterDown,
  BattleDamageEffect,
  BattleDamage,
  BattleAvoid,
  SpecialiAttackCutIn,
  SpecialiAttackGlitterCutIn,
  SpecialiAttack,
  BattleDisasterDamage,
  BattleDisasterAvoid,
  BattleWin,
  BattleLose,
  Mass_HealCutin,
  CharaHeal,
  Mass_CharaResurrection,
  Mass_TresureTrap,
  Mass_TresureCutIn,
  SkillGetFirst,
  SkillGet,
  SkillGetMultiple,
  NewBlessingShow,
  NewBlessingGet,
  NewBlessingNotGet,
  BlessingCutin,
  BlessingLvUp,
  FureaiCutin,
  ItemGet,
  SympathyExpUp,
  SympathyLvUp,
  SpecialDrop,
  KeyReturnWindow,
  TapSe,
  CancelSe,
  EnterSe
};

enum class DungeonVoiceType {
  RootSelect,
  HpDown,
  Win_RowToHigh,
  BattleStart_RowToHigh,
  Heal,
  Resurrection,
  TresureOrSkillGet,
  TresureTrap,
  DungeonStart,
  DungeonLose,
  Continue,
  Win_SuperDisaster
};

void PlaySe(DungeonSeType type);
// For callers that already know who talks, such as the victim of a trap or the member just
// revived. The overload for a list leaves that pick to the callee and accepts an empty list.
void PlayVoice(DungeonVoiceType type, CharaId speaker);
/// One of them speaks, if there is one.
void PlayVoice(DungeonVoiceType type, const std::vector<CharaId>& speakers);

}  // namespace velumen
