/*
 * Gives the stamina of a rest and draws the items that drop. For a rest, skills add to the chance,
 * one roll picks the amount, and items scale it. Drops are kept in storage.dropItemList, and their
 * numbers are counted from it anew.
 */
#include <algorithm>

#include "game/data/tables/training/ResinTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

void IkuseiDataManager::AddActionNum(KeyActionType type) {
  storage.currentActionType = type;
  ++storage.actionNumDic[type];
}

Notices IkuseiDataManager::ExecRest() {
  // Must come before any skill is activated: ApplyTimedEffect refuses stamina by partners while
  // Rest is the current action.
  AddActionNum(KeyActionType::Rest);
  int chance = constants.Middle_StaminaRecoveryRate;
  ApplySkillEffects(IkuEffectType::RestChance, {},
                    [&](const SkillEffect& effect) { chance += effect.value1; });
  return {NoticeInfo::Text(Localized("IKUSEI_DATA_NOTICE_REST_TEXT")), ProcessRest(chance)};
}

NoticeInfo IkuseiDataManager::ProcessRest(int greatSuccessProb) {
  if (greatSuccessProb == kUsualRestChance) greatSuccessProb = constants.Middle_StaminaRecoveryRate;
  const int roll = dice.RollDice(100);
  // The second bound takes what the first leaves: with a chance of 30 and a Large rate of 50, a
  // roll of 29 gives Middle, 30 Large and 50 Small.
  int amount = roll < greatSuccessProb                      ? constants.Middle_StaminaRecoveryValue
               : roll < constants.Large_StaminaRecoveryRate ? constants.Large_StaminaRecoveryValue
                                                            : constants.Small_StaminaRecoveryValue;
  CheckAndFireItemEffect(ItemEffectType::RestAmount,
                         [&](float factor) { amount = IkuseiUtil::Scaled(amount, factor); });
  return ChangeStamina(amount);
}

void IkuseiDataManager::ReloadDropProb() {
  const ResinTable::Info& spot = DataManager::resin_table().GetInfo(GetResinId());
  DropProbN = spot.prob_N();
  DropProbR = spot.prob_R();
}

std::pair<DropItemType, int> IkuseiDataManager::LotteryItemDrop() {
  const DropItemType type = JudgeDropR()   ? DropItemType::Rare
                            : JudgeDropN() ? DropItemType::Normal
                                           : DropItemType::None;
  // Stored before GetDropNum counts, so this drop is included: a second Rare gives {Rare, 2}.
  if (type != DropItemType::None) storage.dropItemList.push_back(type);
  return {type, GetDropNum(type)};
}

int IkuseiDataManager::DropNumN() const {
  return std::ranges::count(storage.dropItemList, DropItemType::Normal);
}
int IkuseiDataManager::DropNumR() const {
  return std::ranges::count(storage.dropItemList, DropItemType::Rare);
}

int IkuseiDataManager::GetDropNum(DropItemType type) const {
  return type == DropItemType::Rare ? DropNumR() : type == DropItemType::Normal ? DropNumN() : 0;
}

}  // namespace velumen::Ikusei
