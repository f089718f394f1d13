/*
 * Keeps the gauge of potions brewed and pays out each one. The first three of a round add stamina;
 * the fourth sets it to a fixed value, adds growth items and a trait, and empties the gauge.
 * Growth items have a count of their own, which is added to the rare drops for display and left
 * out of them for the server.
 */
#include "game/training/places/potion/PotionDataManager.h"

#include <algorithm>

#include "game/data/player/training/PartResultInfo.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {
const RegisterPlace<PotionDataManager> registered(SpecialCommandId::Potion);
}

void PotionDataManager::BuildPlace() {
  // Takes up the four values that stand before the stamina limit in the tuning, so that the limit
  // is read from its own place.
  std::array<int, 4> unused{};
  ReadTuning(SpecialCommandId::Potion, consumeTurn, recoverStaminaAtNormal, setStaminaAtBigSuccess,
             setStaminaAtSpecialSuccess, getItemNumAtBigSuccess, getItemNumAtSpecialSuccess, unused,
             termsStamina);
}

void PotionDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(potionMakeGaugeNum, &IkuseiSaveData::potion_make_gauge_num);
  carry(potionBigSuccessNum, &IkuseiSaveData::potion_big_success_num);
  carry(potionGrowthItemNum, &IkuseiSaveData::potion_growth_item_num);
  // The count is later passed as a number of copies to insert, where -1 would turn into a huge
  // unsigned value.
  if (potionGrowthItemNum < 0) throw DamagedRecord("the saved run has fewer growth items than none");
}

void PotionDataManager::SetStamina(int value) {
  // The upper bound is the higher of the usual limit and the present stamina. With a limit of 100
  // and a stamina of 130, 150 stays 130 and 110 gives 110; once it has fallen to 95, 120 gives
  // 100.
  storage.stamina = std::clamp(value, 0, std::max(MaxStamina, storage.stamina));
}

// ---- The potion ----

Display PotionDataManager::MakePotion() {
  return TurnFlow(*this).Command(IsConsumeTurn(), [this] { return ExecMakePotion(); });
}

Notices PotionDataManager::ExecMakePotion() {
  AddActionNum(KeyActionType::Special);
  if (++potionMakeGaugeNum < makeGaugeMaximum)
    return {NoticeInfo::Of(NoticeType::SpecialCommand, CommuResultType::Success),
            ChangeStamina(recoverStaminaAtNormal)};

  const bool is_injured = Condition() == ConditionType::Injury;
  const int before = Stamina();
  // Written straight to the storage, because SetStamina would cut the value down to the limit.
  storage.stamina = std::max(is_injured ? setStaminaAtSpecialSuccess : setStaminaAtBigSuccess, 0);
  Notices notices = {NoticeInfo::Of(NoticeType::SpecialCommand, CommuResultType::GreatSuccess),
                     NoticeInfo::Of(NoticeType::Stamina, before, Stamina())};
  for (int items = is_injured ? getItemNumAtSpecialSuccess : getItemNumAtBigSuccess; items > 0; --items) {
    // Counted before the notice is made, so the total in it includes this item.
    ++potionGrowthItemNum;
    notices.push_back(NoticeInfo::Of(NoticeType::ItemDrop, DropItemType::Rare, DropNumR()));
  }
  notices.push_back(
      AddCharacteristic(LotteryCharacteristicRankDic(GetPartnerCharacterCharacteristicRankDic())));
  potionMakeGaugeNum = 0;
  ++potionBigSuccessNum;
  return notices;
}

// ---- Results ----

SpecialCommandInfo PotionDataManager::GetSpecialCommandInfo() const {
  return {.magic_potion_great_success_count = potionBigSuccessNum,
          .magic_potion_item_count = potionGrowthItemNum};
}

int PotionDataManager::GetAPISendDropNum(DropItemType type) const {
  // Names the base class on purpose: the override would add the growth items, which the server
  // already gets as magic_potion_item_count.
  return type == DropItemType::Rare ? IkuseiDataManager::DropNumR() : GetDropNum(type);
}

std::vector<DropItemType> PotionDataManager::GetDropItemShownScenarioResult() const {
  std::vector<DropItemType> drops = storage.dropItemList;
  drops.insert(drops.end(), potionGrowthItemNum, DropItemType::Rare);
  return drops;
}

}  // namespace velumen::Ikusei
