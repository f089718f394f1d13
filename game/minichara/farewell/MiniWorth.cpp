/*
 * Works out what a mini character gives when it leaves. `WorthOf` splits this into sections by
 * quality, each with its subjects and reward rows, and `RewardsForTrading` adds up the rows of
 * several mini characters into one list. Both the preview and the final question draw on the same
 * sections, so their amounts agree. Rewards are merged in `AddRewards` at both levels.
 */
#include "game/minichara/farewell/MiniWorth.h"

#include <map>

#include "engine/values/OrderedMap.h"
#include "game/data/filters/Sorting.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/missions/MedalTable.h"
#include "game/data/tables/missions/MissionCharacterBarterTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/ui/traits/MiniTokuseiButton.h"

namespace velumen {
namespace {

// Rewards are equal if type and id match: 30 and 20 of the same item become one entry of 50. New
// ones go to the end, so the order of first appearance is kept.
void AddRewards(std::vector<RewardInfo>& sum, const std::vector<RewardInfo>& more) {
  for (const RewardInfo& reward : more) {
    const auto same = std::ranges::find_if(
        sum, [&](const RewardInfo& held) { return held.type == reward.type && held.id == reward.id; });
    if (same == sum.end()) {
      sum.push_back(reward);
    } else {
      same->count += reward.count;
    }
  }
}

// Adds a subject to the section and its rewards to the fitting row. Only traits fill in rank and
// worth; for the rest both keep their defaults, so all subjects of such a section meet in one row.
// Two traits with the same rank and reward group share a row with doubled rewards, while a
// differing rank or group opens a new one.
void AddSubject(MiniWorth& section, MiniWorth::Quality quality, int subject, RewardGroupId group) {
  section.quality = quality;
  section.subjects.push_back(subject);
  MiniWorth::Row added;
  if (quality == MiniWorth::Quality::Traits)
    added = {DataManager::characteristic_table().GetInfo(CharacteristicId{subject}).rank, group};
  const auto same = std::ranges::find_if(section.rows, [&](const MiniWorth::Row& row) {
    return row.rank == added.rank && row.worth == added.worth;
  });
  AddRewards((same == section.rows.end() ? section.rows.emplace_back(added) : *same).rewards,
             DataManager::reward_group_table().GetInfo(group).info);
}

}  // namespace

std::vector<MiniWorth> WorthOf(const MiniCopy& mini) {
  using Quality = MiniWorth::Quality;
  const MissionCharacterBarterTable& barter = DataManager::mission_character_barter_table();
  const MissionCharacterTable::Info& row = RowOf(mini);
  std::vector<MiniWorth> sections;
  AddSubject(sections.emplace_back(), Quality::Rarity, ToInt(row.rarity), barter.GetRarityReward(row.rarity));

  // The map puts the colours in the order of their type, and within a colour the traits stay in
  // the order of `GetOrderTokusei`.
  std::map<CharacteristicType, MiniWorth> by_color;
  for (const CharacteristicId trait : GetOrderTokusei(mini.tokusei))
    AddSubject(by_color[DataManager::characteristic_table().GetInfo(trait).type], Quality::Traits,
               ToInt(trait), barter.GetTokuseiReward(trait));
  for (const auto& [color, section] : by_color) sections.push_back(section);

  MiniWorth positions;
  for (int slot = 0; const MissionCharaPosition position : PositionsOf(row)) {
    // `slot++` stands first so that it also counts positions that are skipped; behind the other
    // conditions it would lose step with `acquired_positions`. Afterwards it counts from 1: the
    // second position reads entry 1 and asks for the reward of slot 2.
    const bool counts = mini.acquired_positions[slot++] && position != MissionCharaPosition::none &&
                        position != MissionCharaPosition::leader;
    if (counts)
      AddSubject(positions, Quality::Positions, ToInt(position), barter.GetPositionReward(slot, position));
  }
  if (!positions.subjects.empty()) sections.push_back(positions);

  // The section shows the sum, but the reward is looked up from the single parameters.
  AddSubject(sections.emplace_back(), Quality::Parameters, Total(ParamsOf(mini)),
             barter.GetParameterReward(ParamsOf(mini)));
  // Level 1 is where a skill starts and earns no section; level 2 is the first that does.
  if (const int level = mini.leader_skill_lv; level > 1)
    AddSubject(sections.emplace_back(), Quality::LeaderSkill, level, barter.GetLeaderSkillReward(level));
  if (const int level = mini.normal_skill_lv; level > 1)
    AddSubject(sections.emplace_back(), Quality::MissionSkill, level, barter.GetMissionSkillReward(level));

  OrderedMap<int, MiniWorth> by_kind;
  for (const MedalId medal : mini.acquired_medal_ids)
    AddSubject(by_kind[DataManager::medal_table().GetInfo(medal).key_type], Quality::Medals, ToInt(medal),
               barter.GetMedalReward(medal));
  // Sorting touches only the ids that are shown. The rewards have been summed by now and do not
  // depend on that order.
  for (const auto& [kind, section] : by_kind) std::ranges::sort(sections.emplace_back(section).subjects);
  return sections;
}

std::vector<RewardInfo> RewardsForTrading(std::span<const int> row_ids) {
  std::vector<RewardInfo> sum;
  for (const int row_id : row_ids) {
    for (const MiniWorth& section : WorthOf(*DataManager::my_mini().GetCardInfo(row_id))) {
      for (const MiniWorth::Row& row : section.rows) AddRewards(sum, row.rewards);
    }
  }
  // The rarity key is negated so that the highest comes first, and the id decides between equals.
  // Rewards other than items are not looked up in the item table and count as having no rarity.
  return SortedBy(std::move(sum), [](const RewardInfo& reward) {
    const Rarity rarity = reward.type == RewardType::item
                              ? DataManager::item_table().GetInfo(ItemID{reward.id}).rarity
                              : Rarity::none;
    return SortKeys{-Key(rarity), Key(reward.id)};
  });
}

}  // namespace velumen
