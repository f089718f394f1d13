/*
 * Filters and sorts the player's cards for several views, with saved settings chosen by view.
 * SetView sets the view, loads its file or its defaults, and then works out shibori_check, which
 * SortInfo consults before it filters at all. Admits weighs the table row of a card against the
 * ticks, and for skills and traits also takes the level of the copy into account, through
 * GetSkillLevels and GetTokuseiList. KeysOf turns the chosen sort into numbers that are compared
 * in turn, smaller ones first.
 */
#include "game/data/filters/ShiboriInfo.h"

#include "engine/values/Numbers.h"
#include "game/data/filters/Criteria.h"
#include "game/data/filters/SavedFilter.h"
#include "game/data/filters/Sorting.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/tables/cards/CardGiveCharacteristicTable.h"
#include "game/data/tables/cards/CardGrownListTable.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/training/TrainingSkillTables.h"

namespace velumen {
namespace {

using CardRow = CharacterCardTable::Info;

// Skill levels come from the level of the card, so a copy can pass or fail as it grows. The free
// word is matched against the description with its values filled in, and the effects are looked up
// only if the search calls the lambda.
bool AdmitsSkills(const ShiboriInfo& filter, const CardRow& card, int card_level) {
  SkillSearch search(filter.IsSkillTypeShibori(), filter.free_word_shibori);
  for (const auto& [id, level] : ShiboriInfo::GetSkillLevels(card, card_level)) {
    const auto& skill = DataManager::training_skill_data_table().GetSkillinfoByLevelt(id, level);
    search.See(filter.skill_shibori.Admits(skill.type), [&] {
      const auto effects = DataManager::training_skill_effect_table().GetSkillinfoByLevelt(id, level);
      return TrainingSkillEffectTable::GetValueReplacedDescription(skill.description, effects, false);
    });
  }
  return search.Found();
}

// The tests for skills and traits stand last because they walk the growth rows of the card; a card
// refused earlier never reaches them.
bool Admits(const ShiboriInfo& filter, const CardCopy& copy) {
  const CardRow& card = DataManager::character_card_table().GetInfo(copy.card_id);
  return (filter.rarity_subete || filter.rarity_shibori.Admits(card.rarity)) &&
         (filter.kuni_subete || AdmitsOrigin(filter.kuni_shibori, filter.chara_shibori, card)) &&
         filter.favorite_shibori.Admits(copy.favorite) &&
         filter.tokkou_shibori.Admits(DataManager::eventEffective().IsCardEventStarted(copy.card_id)) &&
         (filter.attribute_subete || filter.attribute_shibori.Admits(card.attribute)) &&
         (filter.skill_subete || AdmitsSkills(filter, card, copy.level)) &&
         (filter.tokusei_subete || AdmitsTraits(filter.tokusei_shibori, filter.tokusei_type_subete,
                                                ShiboriInfo::GetTokuseiList(card, copy.level)));
}

SortKeys KeysOf(const ShiboriInfo& filter, const CardCopy& copy) {
  const CardRow& card = DataManager::character_card_table().GetInfo(copy.card_id);
  const double dir = Direction(filter.jun_direction);
  const double rarity = Key(card.rarity), id = Key(copy.card_id), level = copy.level,
               time = Key(copy.get_time);
  // A chosen bonus replaces type_sort. Among equal bonuses the higher rarity comes first in either
  // direction, as its minus does not depend on dir.
  if (filter.bonus_sort != SortBonus::none) {
    return {dir * BonusKey(copy.commu_bonus_rates, filter.bonus_sort), -rarity, dir * id, -level, -time};
  }
  switch (filter.type_sort) {
    case SortType::rearity:
      return {dir * rarity, dir * id, -level, -time};
    case SortType::kyara:
      return {dir * Key(card.chara_id), -rarity, dir * id, -level, -time};
    case SortType::zukan_num:
      return {dir * id, -level, -time};
    case SortType::get_time:
      // Copies received at the same time are told apart by row number, which turns round with the
      // sort.
      return {dir * time, dir * copy.row_id};
    case SortType::level:
      return {dir * level, -rarity, dir * id, -time};
    case SortType::limit_count:
      return {dir * copy.limit_break_count, -rarity, -level, dir * id, -time};
    default:
      return {};
  }
}

}  // namespace

void ShiboriInfo::SetView(KyaraViewMode view) {
  actual_view = view;
  LoadShibori();
  SetShiboriCheck();
}

void ShiboriInfo::LoadShibori() {
  if (auto saved = ReadFilter<ShiboriInfo>(GetPath(actual_view))) {
    // Assigning through the tied references changes only the saved members; the current view stays
    // as SetView has just set it.
    Fields() = saved->Fields();
  } else {
    ShiboriKomiReset();
    SetDefaultValue(actual_view);
  }
}

// The settings come from info, but the file is that of this object's view.
void ShiboriInfo::SaveShibori(const ShiboriInfo& info) const { WriteFilter(GetPath(actual_view), info); }

std::string_view ShiboriInfo::GetPath(KyaraViewMode view) {
  switch (view) {
    case KyaraViewMode::party:
      return "/ik_party.sh";
    case KyaraViewMode::ichiran:
      return "/ik_ichiran.sh";
    case KyaraViewMode::wakare:
      return "/ik_wakare.sh";
    case KyaraViewMode::kyoka:
      return "/ik_kyouka.sh";
    case KyaraViewMode::kyoka_select:
      return "/ik_kyo_select.sh";
    case KyaraViewMode::party_scenario:
      return "/ik_party_scenario.sh";
    default:
      return "/t.sh";
  }
}

void ShiboriInfo::DeleteShiboriInfo() {
  using enum KyaraViewMode;
  for (const KyaraViewMode view : {party, ichiran, wakare, kyoka, kyoka_select, party_scenario}) {
    RemoveFilter(GetPath(view));
  }
  DataManager::shibori_info().ShiboriKomiReset();
}

// The old shibori_check is carried over although the ticks are gone, so SetShiboriCheck has to run
// before the next SortInfo, as it does in SetView.
void ShiboriInfo::ShiboriKomiReset() {
  *this = {.jun_direction = jun_direction,
           .type_sort = type_sort,
           .bonus_sort = bonus_sort,
           .actual_view = actual_view,
           .shibori_check = shibori_check};
  const CharacteristicTable& traits = DataManager::characteristic_table();
  for (const CharacteristicId id : traits.GetAllId()) {
    // Traits with search_flag 1 get no entry in the map; the others start without a tick.
    if (traits.GetInfo(id).search_flag != 1) tokusei_shibori[id] = false;
  }
}

// wakare and kyoka start from the lowest rarity, kyoka_select from the highest, and the other
// views from the newest card.
void ShiboriInfo::SetDefaultValue(KyaraViewMode view) {
  const bool cheapest_first = view == KyaraViewMode::wakare || view == KyaraViewMode::kyoka;
  bonus_sort = SortBonus::none;
  type_sort = cheapest_first || view == KyaraViewMode::kyoka_select ? SortType::rearity : SortType::get_time;
  jun_direction = !cheapest_first;
}

// Ticks in kuni_shibori need no mention, as they matter only while kuni_subete is false, and that
// sets the flag by itself. Clearing the subete flag of rarity, attribute or skill does not set it
// without a tick or a free word.
void ShiboriInfo::SetShiboriCheck() {
  shibori_check = rarity_shibori.Any() || !kuni_subete || chara_shibori.Any() || favorite_shibori.Any() ||
                  skill_shibori.Any() || attribute_shibori.Any() || !tokusei_subete ||
                  !free_word_shibori.empty() || tokkou_shibori.Any();
}

MyCard::List ShiboriInfo::SortInfo(MyCard::List cards) const {
  if (shibori_check) std::erase_if(cards, [&](const auto& card) { return !Admits(*this, *card); });
  return SortedBy(std::move(cards), [&](const auto& card) { return KeysOf(*this, *card); });
}

// The traits given to the card come first, in table order. One gained by growth is added only if
// it is not there yet. The type is tested as well because type_id names a trait only in rows of
// that type; in skill rows it is a skill.
std::vector<CharacteristicId> ShiboriInfo::GetTokuseiList(const CardRow& card, int level) {
  std::vector<CharacteristicId> traits;
  for (const auto& gift : DataManager::card_give_characteristic_table().GetInfo(card.id)) {
    traits.push_back(gift.tokusei_id);
  }
  for (const auto& growth : DataManager::card_grown_list_table().GetInfo(card.id, level)) {
    const CharacteristicId trait{growth.type_id};
    if (growth.type == CardGrownType::commu_characteristic && std::ranges::count(traits, trait) == 0) {
      traits.push_back(trait);
    }
  }
  return traits;
}

// Each skill of the card starts at level 1, and growth rows overwrite that or add a skill the card
// did not begin with. A later row wins, so their order matters: values 2 and then 3 for one skill
// leave level 3. A fraction is cut off, so 2.9 would give 2.
OrderedMap<IkuSkillId, int> ShiboriInfo::GetSkillLevels(const CardRow& card, int level) {
  OrderedMap<IkuSkillId, int> levels;
  for (const IkuSkillId id : card.skill_id) levels[id] = 1;
  for (const auto& growth : DataManager::card_grown_list_table().GetInfo(card.id, level)) {
    if (growth.type == CardGrownType::skill) levels[IkuSkillId(growth.type_id)] = TruncateToInt(growth.value);
  }
  return levels;
}

// Goes through GetSkillLevels so that a skill which grows several times is still listed once.
std::vector<IkuSkillId> ShiboriInfo::GetSkillList(const CardRow& card, int level) {
  std::vector<IkuSkillId> skills;
  for (const auto& [id, skill_level] : GetSkillLevels(card, level)) skills.push_back(id);
  return skills;
}

}  // namespace velumen
