#include "game/training/places/garden/GardenDataManager.h"

#include <algorithm>

#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<GardenDataManager> registered(SpecialCommandId::Garden);

/// In which the slots are planted: scattered, as if by chance.
constexpr int orderList[GardenDataManager::kMostSlots] = {6,  13, 4,  17, 10, 2,  19, 0, 16, 8,
                                                          12, 9,  15, 1,  3,  11, 14, 7, 18, 5};

}  // namespace

void GardenDataManager::BuildPlace() {
  ReadTuning(SpecialCommandId::Garden, consumeTurnAtHarest, consumeStaminaAtHarvest, consumeTurnAtPruning,
             consumeStaminaAtPruning, growNumInitial, growNumMax, maxHerbNumInGarden, changeNum,
             plusGrowthRateGaugeAtSmall, plusGrowthRateGaugeAtBig, plusParamAtSmall, plusParamAtBig);
  growNumMax = TunedWithin("growNumMax", growNumMax, growNumInitial);
  maxHerbNumInGarden = TunedWithin("maxHerbNumInGarden", maxHerbNumInGarden, 0, kMostSlots);
  const OrderedMap<int, Plant> saved = std::exchange(gardenInfoDic, {});
  for (int slot = 0; slot < maxHerbNumInGarden; ++slot) {
    const Plant plant = FindOr(saved, slot);
    gardenInfoDic[slot] = IkuseiUtil::CheckConditionParamCode(ToInt(plant.param)) ? plant : Plant();
  }
}

void GardenDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(growthRateValue, &IkuseiSaveData::growth_rate_value);
  carry(gardenInfoDic, &IkuseiSaveData::garden_info_dic);
  carry(harvestNumCurrentPartDic, &IkuseiSaveData::harvest_num_current_part_dic);
}

// ---- Growing ----

GardenDataManager::Growth GardenDataManager::GrowthAt(int value) const {
  const int buds = growNumInitial + value / growthRateGaugeMaxValue;
  return {buds, buds >= growNumMax ? 100 : value % growthRateGaugeMaxValue};
}

int GardenDataManager::GetHerbNumInGarden() const {
  return std::ranges::count_if(orderList, [this](int slot) { return bool(PlantAt(slot)); });
}

Notices GardenDataManager::SuccessedCommu(ParamType type) {
  GrowHerb();
  return IkuseiDataManager::SuccessedCommu(type);
}

void GardenDataManager::GrowHerb() {
  int buds = GrowthAt(growthRateValue).buds;
  for (const int slot : orderList) {
    if (buds <= 0 || !gardenInfoDic.contains(slot) || PlantAt(slot)) continue;
    gardenInfoDic[slot] = {dice.Pick(IkuseiUtil::ParamTypeList), HerbGrowthType::Small};
    --buds;
  }
  ParamValue of_kind;
  for (const auto& [slot, plant] : gardenInfoDic) of_kind.AddVal(plant.param, 1);
  for (const int slot : orderList) {
    if (PlantAt(slot) && of_kind.GetVal(PlantAt(slot).param) >= changeNum)
      gardenInfoDic[slot].growth = HerbGrowthType::Big;
  }
}

// ---- Pruning ----

Display GardenDataManager::Prune(const std::vector<int>& slots) {
  return TurnFlow(*this).Command(PruningCost().turns > 0, [&] { return ExecPruning(slots); });
}

Notices GardenDataManager::ExecPruning(const std::vector<int>& slots) {
  int herbs = 0, buds = 0;
  for (const int slot : slots) {
    if (!PlantAt(slot)) continue;
    ++(std::exchange(gardenInfoDic[slot], {}).growth == HerbGrowthType::Big ? herbs : buds);
  }
  const int before = growthRateValue;
  growthRateValue = std::min(before + herbs * plusGrowthRateGaugeAtBig + buds * plusGrowthRateGaugeAtSmall,
                             (growNumMax - growNumInitial) * growthRateGaugeMaxValue);
  return {NoticeInfo::Of(NoticeType::SpecialCommand, PruningFinish, herbs, buds, before, growthRateValue),
          Pay(PruningCost()),
          {NoticeType::WaitTouch},
          NoticeInfo::Of(NoticeType::SpecialCommand, PruningCost().turns > 0 ? Hide : SetDefaultBottomArea)};
}

// ---- The harvest ----

Display GardenDataManager::Harvest() {
  return TurnFlow(*this).Command(HarvestCost().turns > 0, [this] { return ExecHarvest(); });
}

Notices GardenDataManager::ExecHarvest() {
  int herbs = 0, buds = 0;
  for (int slot = 0; slot < kMostSlots; ++slot) {
    if (!PlantAt(slot)) continue;
    const Plant plant = std::exchange(gardenInfoDic[slot], {});
    ++(plant.growth == HerbGrowthType::Big ? herbs : buds);
    ++harvestNumCurrentPartDic[plant.param][plant.growth];
  }
  return {NoticeInfo::Of(NoticeType::SpecialCommand, HarvestFinish, herbs, buds),
          NoticeInfo::Of(NoticeType::SpecialCommand, Hide),
          {NoticeType::ShowMainCharacter},
          Pay(HarvestCost())};
}

int GardenDataManager::GetHarvestNum(ParamType param, HerbGrowthType growth) const {
  return FindOr(FindOr(harvestNumCurrentPartDic, param), growth);
}

int GardenDataManager::GetAddParam(ParamType param) const {
  return GetHarvestNum(param, HerbGrowthType::Small) * plusParamAtSmall +
         GetHarvestNum(param, HerbGrowthType::Big) * plusParamAtBig;
}

Notices GardenDataManager::BeforeStep(ComebackTimingType step) {
  if (step == ComebackTimingType::OnEndPart) PlusHerbBonus();
  return {};
}

void GardenDataManager::PlusHerbBonus() {
  for (const ParamType param : IkuseiUtil::ParamTypeList)
    AddCurrentParam(param, GetAddParam(param), ParamUpType::Special, /*isEffectedSkillAndItem=*/false);
  harvestNumCurrentPartDic.clear();
}

}  // namespace velumen::Ikusei
