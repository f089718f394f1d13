#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The place where each lesson plants buds, and enough of a kind grow into herbs. What is harvested raises
/// the parameters at the end of the part; what is pruned makes later lessons plant more.
class GardenDataManager : public IkuseiDataManager {
 public:
  static constexpr int kMostSlots = 20;
  /// So much of the gauge plants one bud more.
  static constexpr int growthRateGaugeMaxValue = 100;

  /// The first value of its notices. Herbs and buds follow, and for a pruning the gauge before and after.
  enum GardenNoticeType { PruningFinish = 1, HarvestFinish, SetDefaultBottomArea, Hide };
  enum class HerbGrowthType { None, Small, Big };
  struct Plant {
    ParamType param = ParamType::None;
    HerbGrowthType growth = HerbGrowthType::None;
    explicit operator bool() const { return param != ParamType::None; }
    friend bool operator==(const Plant&, const Plant&) = default;
  };
  /// What a value of the gauge comes to.
  struct Growth {
    int buds = 0;     ///< for each lesson
    int percent = 0;  ///< of the way to one more
  };

  int GrowthRateValue() const { return growthRateValue; }
  Growth GrowthAt(int value) const;
  int GrowNumMax() const { return growNumMax; }
  int MaxHerbNumInGarden() const { return maxHerbNumInGarden; }
  Plant PlantAt(int slot) const { return FindOr(gardenInfoDic, slot); }
  int GetHerbNumInGarden() const;
  CommandCost HarvestCost() const { return {consumeTurnAtHarest == 1, consumeStaminaAtHarvest}; }
  CommandCost PruningCost() const { return {consumeTurnAtPruning == 1, consumeStaminaAtPruning}; }
  bool CanHarvest() const { return CanPay(HarvestCost()) && GetHerbNumInGarden() >= 1; }
  bool CanPruning() const { return CanPay(PruningCost()) && GetHerbNumInGarden() >= 2; }
  /// In this part, and what that will bring at its end.
  int GetHarvestNum(ParamType param, HerbGrowthType growth) const;
  int GetAddParam(ParamType param) const;

  // The commands.
  Display Harvest();
  Display Prune(const std::vector<int>& slots);

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  Notices SuccessedCommu(ParamType type) override;
  Notices BeforeStep(ComebackTimingType step) override;

 private:
  void GrowHerb();
  void PlusHerbBonus();
  Notices ExecHarvest();
  Notices ExecPruning(const std::vector<int>& slots);

  int growthRateValue = 0;
  OrderedMap<int, Plant> gardenInfoDic;
  OrderedMap<ParamType, OrderedMap<HerbGrowthType, int>> harvestNumCurrentPartDic;

  int consumeTurnAtHarest = 0, consumeStaminaAtHarvest = 0, consumeTurnAtPruning = 0,
      consumeStaminaAtPruning = 0;
  int growNumInitial = 0, growNumMax = 0, maxHerbNumInGarden = 0, changeNum = 0;
  int plusGrowthRateGaugeAtSmall = 0, plusGrowthRateGaugeAtBig = 0, plusParamAtSmall = 0, plusParamAtBig = 0;
};

}  // namespace velumen::Ikusei
