/*
 * Reads the numbers that training goes by, from two tables in which the position of a row gives
 * its meaning. `IkuConstant` puts fixed rows into named fields, while `SpecialCommandConstant`
 * keeps a list of values for each place, to be asked for by index.
 */
#include "game/training/model/tables/ConstantTables.h"

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "game/core/requests/ErrorManager.h"
#include "game/training/model/Definitions.h"

namespace velumen {

namespace {
const RegisterTable<IkuConstant> of_all_runs;
const RegisterTable<SpecialCommandConstant> of_places;
}  // namespace

void IkuConstant::Read(const CSV& csv) {
  constexpr std::size_t kNeededRows = 44;
  // Rows 0 to 43 must be there before the first is read. With exactly 44 rows the last constant,
  // row 44, falls back to 0.
  if (csv.size() < kNeededRows) throw TableError("the constants of training are too few");
  // The rows are not filtered, and the value is in the third cell. Rows 30 to 34, 37 and 38 are
  // skipped, but they must stay in the file: without one of them, each later constant would be
  // read from the wrong row.
  const auto at = [&](int row) { return csv[row][2]; };
  *this = {
      .Small_JoinCommuRate_Random = at(0),
      .Small_JoinCommuRate_Bonus = at(1),
      .Large_JoinCommuRate_Random = at(2),
      .Large_JoinCommuRate_Bonus = at(3),
      .CommuEffectValue = at(4),
      .Correction_CommuBigSuccess = at(5),
      .Large_StaminaRecoveryValue = at(6),
      .Large_StaminaRecoveryRate = at(7),
      .Middle_StaminaRecoveryValue = at(8),
      .Middle_StaminaRecoveryRate = at(9),
      .Small_StaminaRecoveryValue = at(10),
      .Small_StaminaRecoveryRate = at(11),
      .CommuEXP = at(12),
      .CommuLevel_NeedEXP = at(13),
      .Partner_FavorabilityEffect_1 = at(14),
      .Partner_FavorabilityEffect_2 = at(15),
      .Partner_FavorabilityEffect_3 = at(16),
      .Partner_FavorabilityEffect_4 = at(17),
      .ConditionEffect_1 = at(18),
      .ConditionEffect_2 = at(19),
      .ConditionEffect_3 = at(20),
      .ConditionEffect_4 = at(21),
      .ConditionEffect_5 = at(22),
      .Small_Main_FavorabilityEffect = at(23),
      .Large_Main_FavorabilityEffect = at(24),
      .CharacteristcN_LotteryRate = at(25),
      .CharacteristcR_LotteryRate = at(26),
      .CharacteristcSR_LotteryRate = at(27),
      .CharacteristcSSR_LotteryRate = at(28),
      .Injured_CommuEffect = at(29),
      .ConditionChangeValue_1 = at(35),
      .ConditionChangeValue_2 = at(36),
      .TurnEffect_1 = at(39),
      .TurnEffect_2 = at(40),
      .TurnEffect_3 = at(41),
      .TurnEffect_4 = at(42),
      .TurnEffect_5 = at(43),
      .Turn_ControlSubEpisode = csv.size() > kNeededRows ? at(44).As<int>() : 0,
  };
}

void SpecialCommandConstant::Read(const CSV& csv) {
  // A value's position counts only the rows of its own place. From "1,0.5", "2,7", "1,3", place 1
  // gets 0.5 at position 0 and 3 at position 1.
  rows.Read(csv, KeyAt{0}, [](SingleRow row) { return row[1].As<float>(); });
}

float SpecialCommandConstant::GetValue(SpecialCommandId id, int position) const {
  const std::span<const float> values = rows.Get(id);
  // `std::ssize` is signed, so the comparison with `position` stays between signed numbers. Three
  // values allow the positions 0 to 2.
  if (position >= 0 && position < std::ssize(values)) return values[position];
  log::Error("特集コマンドデータがありません");
  ErrorManager::Instance()->DisplayLog(
      Format("特集コマンドデータがありません  id:{0} num:{1}", Ikusei::NameOf(id), position), 2);
  return 0;
}

}  // namespace velumen
