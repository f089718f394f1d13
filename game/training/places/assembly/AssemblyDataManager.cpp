/*
 * Runs the rules of the Assembly place: lessons fill a stock of parts, Place moves them one by one
 * into the assembly under way, and Complete joins that assembly to the machine and starts it. The
 * accident percent and its zone carry over from one assembly to the next until ClearMachine resets
 * them. While turns of operation remain, Running feeds the bonuses of the completed parts into the
 * lesson rules; otherwise it gives 0.
 */
#include "game/training/places/assembly/AssemblyDataManager.h"

#include <algorithm>

#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<AssemblyDataManager> registered(SpecialCommandId::Assembly);

constexpr int kPartsForTrait = 6;

}  // namespace

// Positions are saved as whole tenths, cut off toward zero: 12.38 is stored as 123 and comes back
// as 12.3. Restore must divide by the same 10.
static void Store(const AssemblyDataManager::Placed& placed, IkuseiDataCrypt::TupleThreeIntT& table) {
  table.value1 = ToInt(placed.parts);
  table.value2 = TruncateToInt(placed.pos.x * 10);
  table.value3 = TruncateToInt(placed.pos.y * 10);
}

static void Restore(AssemblyDataManager::Placed& placed, const IkuseiDataCrypt::TupleThreeIntT& table) {
  placed = {AssemblyDataManager::PartsType{table.value1}, {table.value2 / 10.0f, table.value3 / 10.0f}};
}

void AssemblyDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(assembledPartsList, &IkuseiSaveData::assembly_assembled_parts_list);
  carry(assemblingPartsList, &IkuseiSaveData::assembly_assembling_parts_list);
  carry(accidentPercent, &IkuseiSaveData::assembly_accident_percent);
  carry(accidentZone, &IkuseiSaveData::assembly_accident_zone);
  carry(myPartsNumDic, &IkuseiSaveData::assembly_my_parts_num_dic);
  carry(operationRemainingTurnNum, &IkuseiSaveData::assembly_operation_remaining_turn_num);
  carry(favorableRemainingNum, &IkuseiSaveData::assembly_favorable_remaining_num);
}

void AssemblyDataManager::BuildPlace() {
  ReadTuning(SpecialCommandId::Assembly, costStamina, lotteryRate, bonusValue, bonusMax, accidentRange,
             capOfRisingRun, capOfFallingRun, luckProbability, luckBonus, unluckProbability, firstZone,
             partsBeforeZoneMoves, zoneShift, secondPartRate);
  firstZone = TunedWithin("firstZone", firstZone, 0, 100);
  CheckTunedWeights("lotteryRate", lotteryRate);
  for (const auto& [least, most] : accidentRange) CheckTunedRange("accidentRange", least, most);
  // After a comeback the stock and the machine come from the save, so the starting values below
  // must not overwrite them. The tuning above is not saved and is read each time.
  if (IsComeback()) return;
  for (int level = 1; level <= kLevels; ++level) myPartsNumDic[PartsType{level}] = 0;
  ClearMachine();
}

Notices AssemblyDataManager::BeforeStep(ComebackTimingType step) {
  // The check keeps the count from falling below 0.
  if (step == ComebackTimingType::OnStartActionSelect && IsOperating()) --operationRemainingTurnNum;
  return {};
}

// ---- Parts ----

void AssemblyDataManager::GainPart() {
  // Levels start at 1 and the draw at 0, so a draw of 2 gives Lv3. If the lottery yields nothing,
  // the part is Lv1.
  ++myPartsNumDic[PartsType{dice.Lottery(lotteryRate).value_or(0) + 1}];
}

Notices AssemblyDataManager::SuccessedCommu(ParamType type) {
  GainPart();
  const bool gains_two = dice.Judge(secondPartRate);
  if (gains_two) GainPart();
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  notices.push_back(NoticeInfo::Text(Localized("IKUSEI_DATA_ASSEMBLY_DATA_NOTICE_TEXT", gains_two ? 2 : 1)));
  return notices;
}

// ---- Building ----

Display AssemblyDataManager::Place(PartsType parts, Vec2 pos) {
  // The outcome is settled before the flow is chosen: a part that holds is a free command, while a
  // jam or a collapse goes through Command and pays the finish cost.
  const PartsAssemblyType outcome = ExecPartsAssembly(parts, pos);
  TurnFlow flow(*this);
  if (outcome == PartsAssemblyType::Success) return flow.FreeCommand({});
  if (outcome == PartsAssemblyType::Favorable)
    return flow.FreeCommand({NoticeInfo::Of(NoticeType::SpecialCommand, kFavorableCutIn, luckBonus)});
  return flow.Command(TurnFlow::Fires::SkillsAndItems,
                      [&] { return ExecFailed(outcome == PartsAssemblyType::Malfunction); });
}

AssemblyDataManager::PartsAssemblyType AssemblyDataManager::ExecPartsAssembly(PartsType parts, Vec2 pos) {
  using enum PartsType;
  using enum PartsAssemblyType;
  // The part is spent whatever the outcome. The stock is not checked here, so CanPlace has to hold
  // beforehand.
  --myPartsNumDic[parts];
  // A favorable part skips everything below: no dice, no rise of the percent, no shift of the zone
  // and no caps.
  if (favorableRemainingNum > 0) {
    --favorableRemainingNum;
    assemblingPartsList.push_back({parts, pos});
    return Success;
  }
  // This judges the percent before the new part adds to it. With a zone from 70, a part that lifts
  // 60 to 75 cannot jam; the next one can.
  if (accidentPercent >= accidentZone && dice.Judge(unluckProbability)) return Malfunction;
  const auto [least, most] = AccidentRange(parts);
  // The dice get at least one side even if least equals most. The clamp turns 97 plus 5 into
  // exactly 100, which the next line tests for.
  accidentPercent = std::clamp(accidentPercent + least + dice.RollDice(std::max(most - least, 1)), 0, 100);
  if (accidentPercent == 100) return Failed;

  // The new part is not counted yet. With a limit of 5, three completed and two fitted parts let
  // the sixth move the zone. A positive shift lowers its start and so widens it.
  if (std::ssize(assembledPartsList) + std::ssize(assemblingPartsList) >= partsBeforeZoneMoves)
    accidentZone = std::clamp(accidentZone - zoneShift[IndexOf(parts)], 0, 100);
  assemblingPartsList.push_back({parts, pos});
  // The new part must already be in the list for these runs. The caps only ever lower the percent,
  // and 2, 3, 4, 5, 4, 3 earns both in turn.
  if (EndsWith({Lv2, Lv3, Lv4, Lv5})) accidentPercent = std::min(accidentPercent, capOfRisingRun);
  if (EndsWith({Lv5, Lv4, Lv3})) accidentPercent = std::min(accidentPercent, capOfFallingRun);
  if (!dice.Judge(luckProbability)) return Success;
  favorableRemainingNum = luckBonus;
  return Favorable;
}

bool AssemblyDataManager::EndsWith(std::initializer_list<PartsType> last) const {
  // The size is checked first, since taking more elements from a span than it has is undefined.
  // Only levels are compared, not positions.
  return assemblingPartsList.size() >= last.size() &&
         std::ranges::equal(std::span(assemblingPartsList).last(last.size()), last, {}, &Placed::parts);
}

// Leaves the assembly under way alone; ExecFailed clears that itself.
void AssemblyDataManager::ClearMachine() {
  assembledPartsList.clear();
  accidentPercent = favorableRemainingNum = 0;
  accidentZone = firstZone;
}

Notices AssemblyDataManager::ExecFailed(bool isMalfunction) {
  // A failure loses the completed parts as well as those just fitted.
  ClearMachine();
  assemblingPartsList.clear();
  return {isMalfunction ? NoticeInfo::Of(NoticeType::SpecialCommand, kMalfunctionCutIn) : NoticeInfo(),
          NoticeInfo::Of(NoticeType::SpecialCommand, kFailedCutIn), Pay(FinishCost())};
}

Display AssemblyDataManager::Complete() {
  return TurnFlow(*this).Command(TurnFlow::Fires::SkillsAndItems, [this] { return ExecComplete(); });
}

Notices AssemblyDataManager::ExecComplete() {
  const std::vector<Placed> fitted = std::exchange(assemblingPartsList, {});
  // The extra turn makes up for the countdown at the start of the next one: three parts set 4, and
  // the following turns see 3, 2 and 1.
  operationRemainingTurnNum = std::ssize(fitted) + 1;
  assembledPartsList.insert(assembledPartsList.end(), fitted.begin(), fitted.end());
  // Only the parts of this assembly count toward the trait, so four and then two give none.
  return {NoticeInfo::Of(NoticeType::SpecialCommand, kCompleteCutIn), Pay(FinishCost()),
          std::ssize(fitted) >= kPartsForTrait ? AddPartnerCharacteristic(1) : NoticeInfo()};
}

Display AssemblyDataManager::Disassemble() {
  ClearMachine();
  return TurnFlow(*this).FreeCommand({NoticeInfo::Of(NoticeType::SpecialCommand, kDisassemblyCutIn)});
}

// ---- What the machine does ----

int AssemblyDataManager::GetAssembledPartsNum(PartsType parts) const {
  return std::ranges::count(assembledPartsList, parts, &Placed::parts);
}

int AssemblyDataManager::GetPartsBonus(PartsType parts) const {
  // The cap is per level: three parts worth 5 with a maximum of 12 give 12.
  return std::min(GetAssembledPartsNum(parts) * bonusValue[IndexOf(parts)], bonusMax[IndexOf(parts)]);
}

std::string AssemblyDataManager::GetPartsEffect(PartsType parts) const {
  return Format(LocalizedGroup("IKUSEI_DATA_ASSEMBLY_DATA_PART_EFFECT_LV{0}", ToInt(parts)),
                bonusValue[IndexOf(parts)]);
}

std::string AssemblyDataManager::GetActivatedEffect(PartsType parts) const {
  return Format(LocalizedGroup("IKUSEI_DATA_ASSEMBLY_DATA_ACTIVATED_PART_EFFECT_LV{0}", ToInt(parts)),
                GetPartsBonus(parts));
}

int AssemblyDataManager::GetCommuBonus(ParamType type) const {
  const int bonus = IkuseiDataManager::GetCommuBonus(type);
  // A lesson without a bonus of its own gains none from the machine.
  return bonus > 0 ? bonus + Running(PartsType::Lv3) : bonus;
}

int AssemblyDataManager::GetConsumeStaminaAtCommuBaseValue(ParamType type) {
  const auto cost = static_cast<float>(IkuseiDataManager::GetConsumeStaminaAtCommuBaseValue(type));
  // The bonus is negated to lower the cost, and rounding comes last.
  return RoundHalfAway(cost * IkuseiUtil::PercentMore(-Running(PartsType::Lv4)));
}

void AssemblyDataManager::ChangeCommuEffectBySpecialCommand(ParamValue& gain, ParamType) {
  gain *= IkuseiUtil::PercentMore(Running(PartsType::Lv5));
}

}  // namespace velumen::Ikusei
