#pragma once

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The place where lessons build up passion for a dance, which takes several turns and raises one parameter
/// in each. Holding (keeping) back draws another dance and makes it stronger.
class DanceDataManager : public IkuseiDataManager {
 public:
  static constexpr int kMaxPassion = 100, kMostKeepBacks = 3;
  /// The first value of its notices. That of a dance goes on with its `DanceType` and its parameter.
  static constexpr int kKeepBackCutIn = 1, kDanceCutIn = 2;
  /// By the stamina at its start.
  enum class DanceType { Big = 1, Middle, Small };

  int PassionPoint() const { return passionPoint; }
  int KeepBackNum() const { return keepBackNum; }
  bool CanDancing() const { return Stamina() >= consumeStaminaBetween20And40; }
  bool CanKeepBack() const { return keepBackNum < kMostKeepBacks; }
  bool IsConsumeTurnKeepBack() const { return consumeTurnKeepBack == 1; }
  /// The size of a dance that begins with so much stamina, and what it takes at its end: as much as it wants
  /// at its beginning.
  DanceType SizeAt(int stamina) const;
  int StaminaOf(DanceType size) const;
  CommandCost DanceCost() const { return {consumeTurnDancing, StaminaOf(SizeAt(Stamina()))}; }
  CommandCost KeepBackCost() const { return {IsConsumeTurnKeepBack(), -recoveryStaminaKeepBack}; }
  bool IsDancing() const { return dancingTurn != 0 && dancingTurn <= consumeTurnDancing; }
  /// Draws one if none is waiting.
  ParamType GetSelectedDance();

  // The commands.
  Display Dance();
  Display KeepBack();

  Notices ExecCommu(ParamType type) override { return WithUrge(IkuseiDataManager::ExecCommu(type)); }
  Notices ExecCommuForceRest() override { return WithUrge(IkuseiDataManager::ExecCommuForceRest()); }
  Notices ExecRest() override { return WithUrge(IkuseiDataManager::ExecRest()); }

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  Notices SuccessedCommu(ParamType type) override;
  void ExecSpecialCommandProcessOnStartTurn() override;
  std::optional<Notices> ExecForcedAction() override;

 private:
  /// A full gauge adds a line.
  Notices WithUrge(Notices notices) const;
  void LotteryDance(ParamType excluded);
  DanceType GetDanceType() const { return SizeAt(danceStartStamina); }
  Notices ExecDancing();
  Notices ExecDancingFinish();

  int passionPoint = 0, dancingTurn = 0, keepBackNum = 0, danceStartStamina = 0;
  ParamType selectedDance = ParamType::None;
  OrderedMap<ParamType, int> danceLotteryRateDic;

  int consumeTurnDancing = 0, consumeTurnKeepBack = 0, recoveryStaminaKeepBack = 0,
      rateOfIncreaseKeepBack = 0;
  int consumeStaminaOver60 = 0, consumeStaminaBetween40And60 = 0, consumeStaminaBetween20And40 = 0;
  int getParamConsume60Stamina = 0, getParamConsume40Stamina = 0, getParamConsume20Stamina = 0;
  int getPassionValueLowest = 0, getPassionValueHighest = 0, lotteryRateInitial = 0, lotteryRatePlusValue = 0;
  int injuryProbAfterDancing = 0;
};

}  // namespace velumen::Ikusei
