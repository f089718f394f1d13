#pragma once

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The place where a tired main character brews. Every fourth potion is a great success: stamina beyond the
/// usual limit, growth items and a trait.
class PotionDataManager : public IkuseiDataManager {
 public:
  static constexpr int makeGaugeMaximum = 4;

  int PotionMakeGaugeNum() const { return potionMakeGaugeNum; }
  bool CanExec() const { return Stamina() <= termsStamina; }
  bool IsConsumeTurn() const { return consumeTurn == 1; }

  /// The command. The first value of its notice is a `CommuResultType`.
  Display MakePotion();

  /// What lies beyond the limit can fall, but not rise.
  void SetStamina(int value) override;

  // The player sees growth items among the rare drops; the server counts them apart.
  int DropNumR() const override { return IkuseiDataManager::DropNumR() + potionGrowthItemNum; }
  int GetAPISendDropNum(DropItemType type) const override;
  std::vector<DropItemType> GetDropItemShownScenarioResult() const override;

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  SpecialCommandInfo GetSpecialCommandInfo() const override;

 private:
  Notices ExecMakePotion();

  int potionMakeGaugeNum = 0, potionBigSuccessNum = 0, potionGrowthItemNum = 0;

  int consumeTurn = 0, recoverStaminaAtNormal = 0, termsStamina = 0;
  int setStaminaAtBigSuccess = 0, getItemNumAtBigSuccess = 0;
  int setStaminaAtSpecialSuccess = 0, getItemNumAtSpecialSuccess = 0;  // while injured
};

}  // namespace velumen::Ikusei
