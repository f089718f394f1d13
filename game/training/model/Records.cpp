/*
 * Builds a run's skills and items from the table rows and decides when two of them count as equal.
 * An item's effects carry their own states, and the item's state is worked out from them at each
 * call. Comparisons look at identity and progress, not at the other copied columns.
 */
#include "game/training/model/Records.h"

#include "game/data/tables/Search.h"

namespace velumen::Ikusei {

SkillInfo SkillInfo::Of(IkuSkillId id, int level, PartnerType partner) {
  const auto effects = DataManager::training_skill_effect_table().GetSkillinfoByLevelt(id, level);
  const auto terms = DataManager::training_skill_terms_table().GetSkillinfoByLevelt(id, level);
  return {
      .possessionPartnerCharacter = partner,
      .data = DataManager::training_skill_data_table().GetSkillinfoByLevelt(id, level),
      .effectList = {effects.begin(), effects.end()},
      .termList = {terms.begin(), terms.end()},
  };
}

bool SkillInfo::Has(IkuEffectType type) const {
  return AnyWhere(effectList, Is(&TrainingSkillEffectTable::Info::effect_type, type));
}

bool SkillInfo::operator==(const SkillInfo& other) const {
  return elapsedTurnCount == other.elapsedTurnCount && activationCount == other.activationCount &&
         possessionPartnerCharacter == other.possessionPartnerCharacter && data.id == other.data.id &&
         data.level == other.data.level;
}

ItemEffectInfo ItemEffectInfo::Of(const ItemEffectTable::Info& row) {
  ItemEffectInfo effect{row};
  // Effects of other kinds keep `UnUsed`, the default of the field.
  if (row.use_type == ItemUseType::ever || effect.Type() == ItemEffectType::OnTheServer)
    effect.state = ItemStateType::InUse;
  return effect;
}

void ItemEffectInfo::NoteFired() {
  // Firing uses up this one use type. An effect of another type keeps its state, however often it
  // fires.
  if (data.use_type == ItemUseType::after_use_one_time) state = ItemStateType::Used;
}

bool ItemEffectInfo::operator==(const ItemEffectInfo& other) const {
  // Rows under the same id are told apart by `no`.
  return data.id == other.data.id && data.no == other.data.no && state == other.state;
}

ItemInfo ItemInfo::Of(ItemID id) {
  ItemInfo item{.data = DataManager::item_table().GetInfo(id)};
  for (const auto& row : DataManager::item_effect_table().GetInfo(id))
    item.effects.push_back(ItemEffectInfo::Of(row));
  return item;
}

// One effect in use puts the whole item in use. Otherwise the last effect that is not `UnUsed`
// decides: {Used, UnUsed} gives `Used`, and an item without effects is `UnUsed`.
ItemStateType ItemInfo::State() const {
  ItemStateType state = ItemStateType::UnUsed;
  for (const ItemEffectInfo& effect : effects) {
    if (effect.state == ItemStateType::InUse) return effect.state;
    if (effect.state != ItemStateType::UnUsed) state = effect.state;
  }
  return state;
}

bool ItemInfo::operator==(const ItemInfo& other) const {
  // Effects are compared pairwise and in order, so the order of the table rows matters.
  return progressTurn == other.progressTurn && data.id == other.data.id && effects == other.effects;
}

}  // namespace velumen::Ikusei
