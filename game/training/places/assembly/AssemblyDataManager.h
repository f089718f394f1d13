#pragma once

#include <array>

#include "engine/base/Vec2.h"
#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The place where lessons give parts of five levels, and the player builds a machine of them. Each part
/// raises the accident percent: in the accident zone the machine may jam, and at 100 it falls apart. One that
/// is completed runs for a turn per part, and each level of part in it improves one rule.
class AssemblyDataManager : public IkuseiDataManager {
 public:
  static constexpr int kLevels = 5;
  enum class PartsType : int { Lv1 = 1, Lv2, Lv3, Lv4, Lv5 };
  enum class PartsAssemblyType : int { Success = 1, Favorable, Malfunction, Failed };
  /// The first value of its notices.
  enum Notice { kMalfunctionCutIn = 1, kFailedCutIn, kCompleteCutIn, kFavorableCutIn, kDisassemblyCutIn };

  /// A part on the work area.
  struct Placed {
    PartsType parts{};
    Vec2 pos;
  };

  int Held(PartsType parts) const { return FindOr(myPartsNumDic, parts, 0); }
  /// Of the assemblies that were completed, and of the one under way.
  const std::vector<Placed>& AssembledPartsList() const { return assembledPartsList; }
  const std::vector<Placed>& AssemblingPartsList() const { return assemblingPartsList; }
  int AccidentPercent() const { return accidentPercent; }
  int AccidentZone() const { return accidentZone; }
  int OperationRemainingTurnNum() const { return operationRemainingTurnNum; }
  /// So many more parts go in without any risk.
  int FavorableRemainingNum() const { return favorableRemainingNum; }
  bool IsAssembling() const { return !assemblingPartsList.empty(); }
  bool IsOperating() const { return operationRemainingTurnNum > 0; }
  /// Of an assembly, whether it is completed or falls apart.
  CommandCost FinishCost() const { return {1, costStamina}; }
  bool CanPlace(PartsType parts) const { return Held(parts) > 0 && !IsOperating() && CanPay(FinishCost()); }

  /// The least and the most that it adds to the percent.
  std::array<int, 2> AccidentRange(PartsType parts) const { return accidentRange.at(IndexOf(parts)); }
  int GetAssembledPartsNum(PartsType parts) const;
  /// What one part does, and what all of that level in the machine do.
  std::string GetPartsEffect(PartsType parts) const;
  std::string GetActivatedEffect(PartsType parts) const;

  // The commands. The choice goes on after a part that holds, and after a disassembly.
  Display Place(PartsType parts, Vec2 pos);
  Display Complete();
  Display Disassemble();

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  Notices BeforeStep(ComebackTimingType step) override;
  Notices SuccessedCommu(ParamType type) override;

  // Levels 1 to 5, while the machine runs.
  void ChangeGetCharacteristicProbFromSpecialCommand(float& prob) override {
    prob += Running(PartsType::Lv1);
  }
  int CharaSubEpiProb() const override {
    return IkuseiDataManager::CharaSubEpiProb() + Running(PartsType::Lv2);
  }
  int SpotSubEpiProb() const override {
    return IkuseiDataManager::SpotSubEpiProb() + Running(PartsType::Lv2);
  }
  int GetCommuBonus(ParamType type) const override;
  int GetConsumeStaminaAtCommuBaseValue(ParamType type) override;
  void ChangeCommuEffectBySpecialCommand(ParamValue& gain, ParamType) override;

  PartsAssemblyType ExecPartsAssembly(PartsType parts, Vec2 pos);

 private:
  static int IndexOf(PartsType parts) { return ToInt(parts) - 1; }
  int GetPartsBonus(PartsType parts) const;
  int Running(PartsType parts) const { return IsOperating() ? GetPartsBonus(parts) : 0; }
  bool EndsWith(std::initializer_list<PartsType> last) const;
  void GainPart();
  void ClearMachine();
  Notices ExecFailed(bool isMalfunction);
  Notices ExecComplete();

  std::vector<Placed> assembledPartsList, assemblingPartsList;
  int accidentPercent = 0, accidentZone = 0;
  OrderedMap<PartsType, int> myPartsNumDic;
  int operationRemainingTurnNum = 0, favorableRemainingNum = 0;

  using ByLevel = std::array<int, kLevels>;
  ByLevel lotteryRate{}, bonusValue{}, bonusMax{}, zoneShift{};
  std::array<std::array<int, 2>, kLevels> accidentRange{};
  int costStamina = 0, capOfRisingRun = 0, capOfFallingRun = 0, luckProbability = 0, luckBonus = 0;
  int unluckProbability = 0, firstZone = 0, partsBeforeZoneMoves = 0, secondPartRate = 0;
};

}  // namespace velumen::Ikusei
