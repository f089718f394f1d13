#include <algorithm>

#include "engine/values/Numbers.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/training/model/IkuseiTrace.h"

// Items are changed where they stand, never as copies: one effect can fire others (a trait that is held
// raises a parameter, which items multiply), and a copy put back would undo what those used up.

namespace velumen::Ikusei {

namespace {

constexpr ItemEffectType kTimedItemEffects[] = {ItemEffectType::Stamina, ItemEffectType::Condition,
                                                ItemEffectType::TraitOfColor, ItemEffectType::FixedTrait};
constexpr CharacteristicId kFixedTrait{10};

using Items = OrderedMap<int, ItemInfo>;

template <class Visit>
void ForEachItem(Items& items, Visit visit) {
  for (auto entry = items.begin(); entry != items.end(); ++entry) visit(entry.key(), entry.value());
}

template <class Visit>
void ForEachEffectInUse(Items& items, Visit visit) {
  ForEachItem(items, [&](int key, ItemInfo& item) {
    for (ItemEffectInfo& effect : item.effects) {
      if (effect.state == ItemStateType::InUse) visit(key, effect);
    }
  });
}

void ChangeStates(ItemInfo* item, ItemStateType from, ItemStateType to) {
  if (!item) return;
  for (ItemEffectInfo& effect : item->effects) {
    if (effect.state == from) effect.state = to;
  }
}

}  // namespace

std::vector<ItemInfo> IkuseiDataManager::GetItemInfoList() const {
  std::vector<ItemInfo> items;
  for (const auto& [key, item] : storage.itemInfoDic) items.push_back(item);
  return items;
}

std::vector<ItemStateType> IkuseiDataManager::GetItemStateList() const {
  std::vector<ItemStateType> states;
  for (const auto& [key, item] : storage.itemInfoDic) states.push_back(item.State());
  return states;
}

int IkuseiDataManager::GetUnUseItemNum() const {
  return std::ranges::count_if(GetItemStateList(), [](ItemStateType state) {
    return state == ItemStateType::UnUsed || state == ItemStateType::CannotUse;
  });
}

bool IkuseiDataManager::IsItemUseAvailable() const {
  return CurrentTiming() == IkuSkillTriggerTime::before_action && !IsShowingTerminalArea;
}

Notices IkuseiDataManager::UseItem(int key) {
  ItemInfo* item = FindOrNull(storage.itemInfoDic, key);
  if (!item) return {};
  if (item->data.type != ItemType::ikusei) {
    IkuseiUtil::DisplayLogIfDebugOrEditor("エラー\n育成用ではないアイテムです", 5);
    return {};
  }
  const auto gives_stamina = [](const ItemEffectInfo& effect) {
    return effect.Type() == ItemEffectType::Stamina;
  };
  if (Stamina() >= MaxStamina && AnyWhere(item->effects, gives_stamina))
    return {NoticeInfo::Text(Localized("IKUSEI_DATA_RECOVER_STAMINA_MAX_TEXT"))};

  Notices notices;
  for (ItemEffectInfo& effect : item->effects) {
    const bool at_once = effect.data.use_type == ItemUseType::after_use;
    if (at_once) Append(notices, ActivateItem(effect.data, key, true));
    effect.state = at_once ? ItemStateType::Used : ItemStateType::InUse;
  }
  Log().AddLogSystemMessageOneBox(
      Localized("IKUSEI_DATA_USE_ITEM_LOG", item->data.name, item->data.effect_description));
  return notices;
}

Notices IkuseiDataManager::ActivateItem(const ItemEffectTable::Info& effect, int itemDicKey,
                                        bool addActivatedItemIdxSet) {
  NoticeInfo notice;
  switch (ItemEffectType{effect.effect_type}) {
    case ItemEffectType::Stamina:
      notice = ChangeStamina(TruncateToInt(effect.effect_value));
      break;
    case ItemEffectType::Condition:
      notice = ChangeCondition(ConditionType{effect.effect_code});
      notice.value3 = 1;  // an item was spent, so it is told even if nothing changed
      break;
    case ItemEffectType::TraitOfColor:
      notice = AddCharacteristicFromType(CharacteristicType{effect.effect_code});
      break;
    case ItemEffectType::FixedTrait:
      notice = AddCharacteristic(kFixedTrait);
      break;
    default:
      return {};
  }
  if (addActivatedItemIdxSet) storage.activatedItemIdxSet.insert(itemDicKey);
  return {notice};
}

Notices IkuseiDataManager::ActivateItem() {
  Notices notices;
  ForEachEffectInUse(storage.itemInfoDic, [&](int key, ItemEffectInfo& effect) {
    const bool is_due = effect.data.trigger_type == ToInt(CurrentTiming()) &&
                        std::ranges::count(kTimedItemEffects, effect.Type()) > 0;
    if (!is_due || !dice.Judge(effect.data.key_prob)) return;
    Append(notices, ActivateItem(effect.data, key, true));
    effect.NoteFired();
  });
  Append(notices, SpecialCommandActivateItem());
  return notices;
}

void IkuseiDataManager::CheckAndFireItemEffect(ItemEffectType type, const ItemAction& action) {
  std::optional<float> sum;
  const ItemAction add_up = [&sum](float value) { sum = sum.value_or(0) + value; };
  const ItemAction& fire = type == ItemEffectType::ParameterGain ? add_up : action;
  ForEachEffectInUse(storage.itemInfoDic, [&](int key, ItemEffectInfo& effect) {
    if (effect.Type() != type || !dice.Judge(effect.data.key_prob)) return;
    fire(effect.data.effect_value);
    storage.activatedItemIdxSet.insert(key);
    effect.NoteFired();
  });
  CheckAndFireSpecialCommandItemEffect(type, fire);
  if (sum) action(*sum);
}

void IkuseiDataManager::ChangeSubEpiProbByItem(int& charaProb, int& spotProb) {
  CheckAndFireItemEffect(ItemEffectType::SubEpisodeChance, [&](float value) {
    charaProb += TruncateToInt(value);
    spotProb += TruncateToInt(value);
  });
}

void IkuseiDataManager::PlusItemProgressTurn() {
  ForEachItem(storage.itemInfoDic, [](int, ItemInfo& item) {
    if (item.State() != ItemStateType::InUse) return;
    ++item.progressTurn;
    for (ItemEffectInfo& effect : item.effects) {
      const bool for_some_turns = effect.data.use_type == ItemUseType::after_use_on_special_turn;
      if (for_some_turns && effect.data.key_value <= item.progressTurn) effect.state = ItemStateType::Used;
    }
  });
  PlusSpecialCommandItemProgressTurn();
  storage.activatedItemIdxSet.clear();
}

void IkuseiDataManager::SetCannotUseItemState(int key) {
  ChangeStates(FindOrNull(storage.itemInfoDic, key), ItemStateType::UnUsed, ItemStateType::CannotUse);
}

void IkuseiDataManager::SetUnUseItemState(int key) {
  ChangeStates(FindOrNull(storage.itemInfoDic, key), ItemStateType::CannotUse, ItemStateType::UnUsed);
}

void IkuseiDataManager::SetCannotUseItemState(ItemID id) {
  for (const auto& [key, item] : storage.itemInfoDic) {
    if (item.data.id == id) SetCannotUseItemState(key);
  }
}

void IkuseiDataManager::SetUnUseItemState(ItemID id) {
  for (const auto& [key, item] : storage.itemInfoDic) {
    if (item.data.id == id) SetUnUseItemState(key);
  }
}

ItemTable::Info IkuseiDataManager::EventItemInfo() {
  const ItemID id = DataManager::user_training_data().event_item_id;
  return id == ItemID{0} ? ItemTable::Info() : DataManager::item_table().GetInfo(id);
}

bool IkuseiDataManager::IsUsedEventItem() const {
  constexpr ItemID kLastsTheWholeRun{19};
  constexpr int kTurnsPerPart = 12;  // really played, unlike the serial numbers
  const ItemID id = EventItemInfo().id;
  const auto effects = DataManager::item_effect_table().GetInfo(id);
  if (id == ItemID{0} || id == kLastsTheWholeRun || effects.empty()) return false;
  return effects.front().effect_value <
         static_cast<float>((CurrentPartNo() - 1) * kTurnsPerPart + CurrentTurnNo());
}

}  // namespace velumen::Ikusei
