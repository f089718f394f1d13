/*
 * Filters and sorts mini characters for several lists, with saved settings chosen by view.
 * LoadView sets the view, reads its file or falls back to its defaults, and then computes
 * shibori_check; SortInfo needs that flag up to date, since it skips the whole filter when it is
 * false. Admits combines the table row of a mini with the state of the player's copy, such as its
 * acquired positions and skill levels. KeysOf turns the chosen sort into a list of numbers,
 * compared from the first on, smaller ones first.
 */
#include "game/data/filters/MissionShibori.h"

#include "game/data/filters/Criteria.h"
#include "game/data/filters/SavedFilter.h"
#include "game/data/filters/Sorting.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/missions/MissionSkillEffectTable.h"
#include "game/data/tables/missions/MissionSkillTable.h"

namespace velumen {
namespace {

using Row = MissionCharacterTable::Info;

bool HasEventBonus(const MissionShibori& filter, const MiniCopy& mini) {
  return DataManager::eventEffective().IsMissionCharaEventStarted(mini, filter.actual_view);
}

// A position counts when it is both acquired and ticked, and one such position is enough. A mini
// with positions 2, 1, 3 that has acquired only the first fails a filter that ticks position 1,
// and passes once it has its second too.
bool AdmitsPositions(const Flags<3>& ticked, const Row& row, const MiniCopy& mini) {
  return (mini.acquired_positions[0] && ticked.Admits(row.position1)) ||
         (mini.acquired_positions[1] && ticked.Admits(row.position2)) ||
         (mini.acquired_positions[2] && ticked.Admits(row.position3));
}

// The order of the kinds must match that of skill_shibori, as both are read with the same index.
// One effect can be of several kinds: effect_type 1 with target 1 sets kinds 0, 1 and 2, because
// target 1 counts both as support and as enemy.
bool IsOfTickedKind(const Flags<10>& ticked, const MissionSkillEffectTable::Info& effect) {
  const std::array<bool, 10> kinds = {
      effect.effect_type == 1 || effect.effect_type == 2,
      MissionShibori::IsSupportSkill(effect.target),
      MissionShibori::IsEnemySkill(effect.target),
      !effect.key_contry.empty(),
      !effect.key_position.empty(),
      !effect.key_characteristic_type.empty() || !effect.key_characteristic.empty(),
      !effect.key_character.empty(),
      !effect.key_weather.empty(),
      !effect.key_place.empty(),
      effect.effect_type >= 3 && effect.effect_type <= 6,
  };
  for (std::size_t i = 0; i < kinds.size(); ++i) {
    if (kinds[i] && ticked[i]) return true;
  }
  return false;
}

bool AdmitsSkills(const MissionShibori& filter, const Row& row, const MiniCopy& mini) {
  SkillSearch search(filter.IsSkillTypeShibori(), filter.free_word_shibori);
  for (const auto& [id, level] : MissionShibori::GetSkillDict(row, mini)) {
    // The description goes in as a lambda, so its table is read only if the search calls it.
    search.See(IsOfTickedKind(filter.skill_shibori,
                              DataManager::mission_skill_effect_table().GetSkillInfoByLevel(id, level)),
               [&] { return DataManager::mission_skill_table().GetSkillinfoByLevel(id, level).description; });
  }
  return search.Found();
}

// Country and character widen each other: with kuni_subete false, either tick lets a mini through.
// The free word is looked at inside AdmitsSkills, so it has no effect while skill_subete is true.
bool Admits(const MissionShibori& filter, const MiniCopy& mini) {
  const Row& row = DataManager::mission_character_table().GetInfo(mini.card_id);
  return (filter.rarity_subete || filter.rarity_shibori.Admits(row.rarity)) &&
         (filter.kuni_subete || filter.kuni_shibori.Admits(row.kuni) ||
          filter.chara_shibori.Admits(row.chara_id)) &&
         filter.favorite_shibori.Admits(mini.favorite) &&
         filter.tokkou_shibori.Admits(HasEventBonus(filter, mini)) &&
         (filter.position_subete || AdmitsPositions(filter.position_shibori, row, mini)) &&
         (filter.tokusei_subete ||
          AdmitsTraits(filter.tokusei_shibori, filter.tokusei_type_subete, mini.tokusei)) &&
         (filter.skill_subete || AdmitsSkills(filter, row, mini));
}

// A true jun_direction gives a negative dir, so large values lead. Keys with a fixed minus keep
// the larger value first in both directions.
SortKeys KeysOf(const MissionShibori& filter, const MiniCopy& mini) {
  const Row& row = DataManager::mission_character_table().GetInfo(mini.card_id);
  const double dir = Direction(filter.jun_direction);
  const double rarity = Key(row.rarity), chara = Key(row.chara_id), id = Key(mini.card_id);
  const double time = Key(mini.get_time), score = mini.score,
               sum = BonusKey(mini.commu_bonus, SortBonus::all);
  // A chosen bonus overrides type_sort altogether.
  if (filter.bonus_sort != SortBonus::none) {
    return {dir * BonusKey(mini.commu_bonus, filter.bonus_sort), -rarity, dir * id, dir * time};
  }
  // The special bonus counts only while an event applies to this mini; otherwise the key is 0.
  // With bonuses 2 and 5 and an event for the first mini alone, the values are 2 and 0, so the
  // first leads in descending order. As a lambda, it asks about the event only for the two sorts
  // that use it.
  const auto event_bonus = [&] { return HasEventBonus(filter, mini) ? mini.special_bonus : 0; };
  // Decides which of the two breaks ties first in the rovora sorts by rarity, character and event
  // bonus; the other sorts do not use it.
  const auto [first, second] =
      filter.sort_add_status == SortAddStatus::power ? std::pair(score, sum) : std::pair(sum, score);
  switch (filter.type_sort) {
    case MissionSortType::rearity:
      return {dir * rarity, -sum, id, dir * time};
    case MissionSortType::kyara:
      return {dir * chara, -rarity, dir * id, -sum, dir * time};
    case MissionSortType::zukan_num:
      return {dir * id, -sum, -time};
    case MissionSortType::get_time:
      return {dir * time};
    case MissionSortType::score:
      return {dir * score, -sum, -rarity, dir * id, dir * time};
    case MissionSortType::tokkou:
      return {dir * event_bonus(), -sum, -rarity, dir * id, dir * time};
    case MissionSortType::rovoraHp:
      return {dir * sum, dir * score, dir * rarity, dir * id, dir * time};
    case MissionSortType::rovoraRearity:
      return {dir * rarity, dir * first, dir * second, dir * id, dir * time};
    case MissionSortType::rovoraKyara:
      return {dir * chara, dir * rarity, dir * id, dir * first, dir * second, dir * time};
    case MissionSortType::rovoraTokkou:
      return {dir * event_bonus(), dir * first, dir * second, dir * rarity, dir * id, dir * time};
    default:
      return {};
  }
}

}  // namespace

void MissionShibori::LoadView(MissionViewMode view) {
  actual_view = view;
  LoadShibori();
  SetShiboriCheck();
}

void MissionShibori::LoadShibori() {
  if (auto saved = ReadFilter<MissionShibori>(GetPath(actual_view))) {
    // Fields ties references, so this writes through to the saved members and leaves actual_view
    // and shibori_check alone.
    Fields() = saved->Fields();
  } else {
    ShiborikomiReset();
    SetDefaultValue(actual_view);
  }
}

// The file follows this object's view, not the one inside info.
void MissionShibori::SaveShibori(const MissionShibori& info) const {
  WriteFilter(GetPath(actual_view), info);
}

std::string_view MissionShibori::GetPath(MissionViewMode view) {
  switch (view) {
    case MissionViewMode::ichiran:
      return "/mi_ichiran.sh";
    case MissionViewMode::wakare:
      return "/mi_wakare.sh";
    case MissionViewMode::ikkatsu_select:
      return "/mi_party.sh";
    case MissionViewMode::kyoka_select:
      return "/mi_kyo_select.sh";
    case MissionViewMode::RovoraEvent:
      return "/mi_rovora.sh";
    default:
      return "/mt.sh";
  }
}

void MissionShibori::DeleteShiboriInfo() {
  using enum MissionViewMode;
  for (const MissionViewMode view : {ichiran, wakare, ikkatsu_select, kyoka_select})
    RemoveFilter(GetPath(view));
  DataManager::mission_shibori_info().ShiborikomiReset();
}

// shibori_check is not carried over, so it becomes false, in step with the cleared ticks. Each
// trait of the table then gets an entry without a tick.
void MissionShibori::ShiborikomiReset() {
  *this = {.jun_direction = jun_direction,
           .type_sort = type_sort,
           .bonus_sort = bonus_sort,
           .display_type = display_type,
           .sort_add_status = sort_add_status,
           .actual_view = actual_view};
  for (const CharacteristicId id : DataManager::characteristic_table().GetAllId())
    tokusei_shibori[id] = false;
}

// Only wakare runs upwards, so its lowest rarity comes first; kyoka_select also sorts by rarity,
// but from the highest.
void MissionShibori::SetDefaultValue(MissionViewMode view) {
  const bool by_rarity = view == MissionViewMode::wakare || view == MissionViewMode::kyoka_select;
  bonus_sort = SortBonus::none;
  type_sort = by_rarity                              ? MissionSortType::rearity
              : view == MissionViewMode::RovoraEvent ? MissionSortType::score
                                                     : MissionSortType::get_time;
  jun_direction = view != MissionViewMode::wakare;
}

void MissionShibori::SetShiboriCheck() {
  shibori_check = rarity_shibori.Any() || !kuni_subete || !chara_subete || chara_shibori.Any() ||
                  favorite_shibori.Any() || position_shibori.Any() || !tokusei_subete ||
                  skill_shibori.Any() || !free_word_shibori.empty() || tokkou_shibori.Any();
}

MyMini::List MissionShibori::SortInfo(MyMini::List minis) const {
  if (shibori_check) std::erase_if(minis, [&](const auto& mini) { return !Admits(*this, *mini); });
  return SortedBy(std::move(minis), [&](const auto& mini) { return KeysOf(*this, *mini); });
}

IconDisplayType MissionShibori::ValueOfSort() const {
  if (bonus_sort == SortBonus::all) return IconDisplayType::AllVal;
  // Counts on IconDisplayType listing the parameters from PaVal on in the order of SortBonus: a
  // bonus of value 0 gives PaVal itself, one of value 2 the type two places later.
  if (bonus_sort <= SortBonus::pride)
    return IconDisplayType{ToInt(IconDisplayType::PaVal) + ToInt(bonus_sort)};
  return type_sort == MissionSortType::rearity ? IconDisplayType::Rarity : IconDisplayType::Rank;
}

// An array rather than a map, so that both entries survive with their own levels when the two ids
// are equal.
std::array<std::pair<MissionSkillId, int>, 2> MissionShibori::GetSkillDict(const Row& row,
                                                                           const MiniCopy& mini) {
  return {{{row.leader_skill_id, mini.leader_skill_lv}, {row.mission_skill_id, mini.normal_skill_lv}}};
}

}  // namespace velumen
