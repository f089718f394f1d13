/*
 * Answers questions about one mini character by joining the player's copy of it with the static
 * tables and the running event. Lists in the copy may be shorter than the number of parameters, so
 * loops over them stop at the shorter side. UnlockablesOf gathers what points buy, and
 * CheckEndOfGrowth builds on it together with limits, skills and items. The last functions turn
 * enum values into texts and picture names.
 */
#include "game/minichara/data/MiniFacts.h"

#include <numeric>

#include "game/data/player/events/EventEffective.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/data/tables/missions/MissionGrowthTables.h"
#include "game/data/tables/rewards/ItemEffectTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

// The n-th item of this type belongs to the n-th parameter, so the order of the items matters. One
// parameter that an item can raise further and whose limit is still below the border is enough.
bool ItemsCanRaiseALimit(const MiniCopy& mini) {
  const auto items = DataManager::item_table().GetItemsbyType(ItemType::growth_limit_release_item);
  const int border = DataManager::global_info().MAX_MIssionCharacter_Growing_Item_Border;
  for (std::size_t i = 0; i < std::min({items.size(), mini.commu_limit_up.size(), mini.commu_limit.size()});
       ++i) {
    const auto effects = DataManager::item_effect_table().GetInfo(items[i].id);
    if (!effects.empty() && mini.commu_limit_up[i] < effects.front().key_value &&
        mini.commu_limit[i] < border)
      return true;
  }
  return false;
}

}  // namespace

const MissionCharacterTable::Info& RowOf(const MiniCopy& mini) {
  return DataManager::mission_character_table().GetInfo(mini.card_id);
}

MiniParams ParamsOf(const MiniCopy& mini) {
  MiniParams params{};
  std::copy_n(mini.commu_bonus.begin(), std::min(params.size(), mini.commu_bonus.size()), params.begin());
  return params;
}

int Total(const MiniParams& params) { return std::accumulate(params.begin(), params.end(), 0); }

int GetCommuBonus(const MiniCopy& mini, SortBonus bonus) {
  const MiniParams params = ParamsOf(mini);
  const std::size_t index = ToInt(bonus);
  // `all` and other numbers past the five parameters give the sum; a negative one turns huge in
  // the conversion and does so too.
  return index < params.size() ? params[index] : Total(params);
}

std::array<MissionCharaPosition, 3> PositionsOf(const MissionCharacterTable::Info& row) {
  return {row.position1, row.position2, row.position3};
}

bool HasPosition(const MiniCopy& mini, MissionCharaPosition position) {
  const auto positions = PositionsOf(RowOf(mini));
  for (std::size_t i = 0; i < positions.size(); ++i) {
    // A position counts once it is acquired, not when the table merely offers it.
    if (mini.acquired_positions[i] && positions[i] == position) return true;
  }
  return false;
}

float StartedBonus(const MiniCopy& mini) {
  return DataManager::eventEffective().IsMissionCharaEventStarted(mini, MissionViewMode::none)
             ? mini.special_bonus
             : 0;
}

std::vector<Unlockable> UnlockablesOf(const MiniCopy& mini) {
  std::vector<Unlockable> all;
  for (const auto& [trait, points] : mini.to_unlock_tokusei) {
    // Zero points on a trait that is already there mean that it was had from the start. With
    // points it stays in, even when it is gained.
    if (points == 0 && std::ranges::count(mini.tokusei, trait) > 0) continue;
    all.push_back(
        {.trait = trait,
         .points = points,
         .need = DataManager::mission_chara_tokusei_table().GetTokuseiNeedPoint(mini.card_id, trait)});
  }
  const MissionCharacterTable::Info& row = RowOf(mini);
  for (int i = 0; i < std::ssize(mini.position_grow_status); ++i) {
    // The first position needs no points, so status 0 is about the second one, whose need is
    // looked up under 2.
    const MissionCharaPosition position = PositionsOf(row)[i + 1];
    const int points = mini.position_grow_status[i];
    if (position == MissionCharaPosition::none || (mini.acquired_positions[i + 1] && points == 0)) continue;
    all.push_back(
        {.position = position,
         .position_index = i,
         .points = points,
         .need = DataManager::mission_chara_need_point_table().GetPositionNeedPoint(row.rarity, i + 2)});
  }
  return all;
}

bool CheckEndOfGrowth(const MiniCopy& mini) {
  for (std::size_t i = 0; i < std::min(mini.commu_bonus.size(), mini.commu_limit.size()); ++i) {
    if (mini.commu_bonus[i] < mini.commu_limit[i]) return false;
  }
  // The lower of the two skills has to reach the maximum: 10 and 9 out of 10 is not the end.
  return std::min(mini.normal_skill_lv, mini.leader_skill_lv) >= mini.skill_lv_max &&
         std::ranges::all_of(UnlockablesOf(mini), &Unlockable::IsGained) && !ItemsCanRaiseALimit(mini);
}

std::string PositionName(MissionCharaPosition position) {
  constexpr const char* kNames[] = {"SKY", "LAND", "MARINE", "LEADER"};
  const std::size_t index = ToInt(position) - 1;
  // Position 0 wraps round to a huge index and gets the blank too.
  if (index >= std::size(kNames)) return " ";
  return Localized(Format("HOME_GAME_PARTY_MINI_CHARA_POSITION_NAME_{0}", kNames[index]));
}

std::string PositionPicture(MissionCharaPosition position) {
  return Format("position_{0}", position == MissionCharaPosition::leader ? 0 : ToInt(position));
}

std::string RankPicture(MissionCharaRank rank) {
  constexpr const char* kNames[] = {"C", "B", "A", "S", "S_plus", "SS", "SS_plus", "SSS", "X"};
  // Ranks beyond either end are drawn as C or X.
  return Format("rank_{0}", kNames[std::clamp(ToInt(rank), 0, ToInt(MissionCharaRank::X))]);
}

}  // namespace velumen
