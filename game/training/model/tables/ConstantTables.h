#pragma once

#include <span>

#include "game/data/TrainingKinds.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// The numbers that every training (iku) run goes by, one a row. A commu is a lesson.
struct IkuConstant {
  static constexpr int kIndex = 38;

  // The chance to join a lesson: "Small" for a partner whose bonus in it is below 10.
  float Small_JoinCommuRate_Random = 0;
  float Small_JoinCommuRate_Bonus = 0;
  float Large_JoinCommuRate_Random = 0;
  float Large_JoinCommuRate_Bonus = 0;

  float CommuEffectValue = 0;          ///< the factor of a great success
  int Correction_CommuBigSuccess = 0;  ///< its chance

  // A rest. The trap: "Middle" is the great one, and is tried first.
  int Large_StaminaRecoveryValue = 0;
  int Large_StaminaRecoveryRate = 0;
  int Middle_StaminaRecoveryValue = 0;
  int Middle_StaminaRecoveryRate = 0;
  int Small_StaminaRecoveryValue = 0;
  int Small_StaminaRecoveryRate = 0;  ///< no rule reads it

  int CommuEXP = 0;
  int CommuLevel_NeedEXP = 0;

  // By a partner's love: below 30, 50, 70, and from there.
  float Partner_FavorabilityEffect_1 = 0, Partner_FavorabilityEffect_2 = 0;
  float Partner_FavorabilityEffect_3 = 0, Partner_FavorabilityEffect_4 = 0;
  // From the best condition to the worst.
  float ConditionEffect_1 = 0, ConditionEffect_2 = 0, ConditionEffect_3 = 0;
  float ConditionEffect_4 = 0, ConditionEffect_5 = 0;

  float Small_Main_FavorabilityEffect = 0;  ///< no rule reads these two
  float Large_Main_FavorabilityEffect = 0;

  // The weights of the ranks of traits.
  float CharacteristcN_LotteryRate = 0, CharacteristcR_LotteryRate = 0;
  float CharacteristcSR_LotteryRate = 0, CharacteristcSSR_LotteryRate = 0;

  float Injured_CommuEffect = 0;     ///< divides the gain that is shown while injured
  float ConditionChangeValue_1 = 0;  ///< the turns that a good condition surely lasts
  float ConditionChangeValue_2 = 0;  ///< how much likelier its end gets with each further one

  // The factor of the chance of a great success, for each ten turns.
  float TurnEffect_1 = 0, TurnEffect_2 = 0, TurnEffect_3 = 0, TurnEffect_4 = 0, TurnEffect_5 = 0;
  int Turn_ControlSubEpisode = 0;  ///< the garden has no sub-episodes up to this turn

  void Read(const CSV& csv);
};

/// The numbers of each place, which it reads by their position.
class SpecialCommandConstant {
 public:
  static constexpr int kIndex = 44;

  void Read(const CSV& csv);

  /// One that is missing is logged and gives 0.
  float GetValue(SpecialCommandId id, int position) const;
  std::span<const float> GetAllValue(SpecialCommandId id) const { return rows.Get(id); }

 private:
  RowGroups<SpecialCommandId, float> rows;
};

namespace DataManager {
inline const IkuConstant& iku_constant() { return Table<IkuConstant>(); }
inline const SpecialCommandConstant& special_command_constant_table() {
  return Table<SpecialCommandConstant>();
}
}  // namespace DataManager

}  // namespace velumen
