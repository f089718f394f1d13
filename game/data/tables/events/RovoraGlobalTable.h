#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The constants of the tower (Rovora), one a row.
class RovoraGlobalTable {
 public:
  static constexpr int kIndex = 133;

  void Read(const CSV& csv);

  /// The old key, and how many of the event's keys one of them is worth.
  ItemID GetExChangeRovoraKeyItemId() const { return ItemID{Number(6)}; }
  int GetExchangeKeyRate() const { return Number(7); }

  /// Playing with the beast.
  int GetNaturalRecoveryMax() const { return Number(8); }
  int GetRecoveryContactPointIntervalMinutes() const { return Number(9); }
  int GetRecoverySatietyIntervalMinutes() const { return Number(10); }
  int GetSatietyDegreeMax() const { return Number(11); }
  int GetUseFoodItemCount() const { return Number(12); }

  /// The most that the event bonuses of a training party add up to, and that a friend's card brings.
  int GetRovoraTokkouLimit() const { return Number(13); }
  int GetRovoraFriendTokkouLimit() const { return Number(14); }

  /// A climb. Heals and chances are in per cent.
  int GetContinueManaIshiCount() const { return Number(15); }
  int GetHealValue() const { return Number(17); }
  int GetResurrectionHealValuePercentage() const { return Number(18); }
  int GetResurrectionAllHealValuePercentage() const { return Number(19); }
  int GetTreasureDropProbability() const { return Number(20); }
  int GetBeastHealPercentuale() const { return Number(21); }
  int GetYakusaiEventCharacteristAppearCount() const { return Number(22); }

  /// A mini character's power is the base and its score divided by the coefficient.
  int GetKakuseiCharaBasePower() const { return Number(23); }
  int GetKakuseiCharaPowerCoefficient() const { return Number(24); }

  /// A first strike is the power times the value of the trait's rarity, divided by `GetFirstStrikeValue`.
  int GetFirstStrikeValue_N_Rarity() const { return Number(25); }
  int GetFirstStrikeValue_R_Rarity() const { return Number(26); }
  int GetFirstStrikeValue_SR_Rarity() const { return Number(27); }
  int GetFirstStrikeValue_SSR_Rarity() const { return Number(28); }
  int GetFirstStrikeValue() const { return Number(29); }
  /// The party's power is divided by it.
  int GetBeastSurpriseAttackKeyValue() const { return Number(30); }

 private:
  /// 0 if there is none.
  int Number(int id) const { return values.Get(id); }

  RowMap<int, int> values;
};

namespace DataManager {
inline const RovoraGlobalTable& rovora_global_table() { return Table<RovoraGlobalTable>(); }
}  // namespace DataManager

}  // namespace velumen
