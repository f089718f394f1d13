/*
 * Finds the reward group for each quality of a mini character that is parted with. Rows are
 * grouped by kind, and the public methods turn their arguments into the one or two terms that a
 * row of that kind must match. Parameters are the exception: there the terms are the limits of a
 * range. Each method prices a single quality, so the caller has to gather the groups itself.
 */
#include "game/data/tables/missions/MissionCharacterBarterTable.h"

#include <numeric>

#include "game/data/tables/Search.h"
#include "game/data/tables/cards/CharacteristicTable.h"

namespace velumen {
namespace {

const RegisterTable<MissionCharacterBarterTable> registered;

}  // namespace

void MissionCharacterBarterTable::Read(const CSV& csv) {
  // Column 2 is both the key and `type`, so its numbers must agree with the values of `Kind`,
  // which run from 1 for `Rarity` to 7 for `Medal`.
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return Info{
        .type = row[2],
        .term1 = row[3],
        .term2 = row[4],
        .reward = row[5],
    };
  });
}

RewardGroupId MissionCharacterBarterTable::GetRarityReward(Rarity rarity) const {
  return Reward(Kind::Rarity, ToInt(rarity));
}

RewardGroupId MissionCharacterBarterTable::GetMissionSkillReward(int level) const {
  return Reward(Kind::MissionSkill, level);
}

RewardGroupId MissionCharacterBarterTable::GetLeaderSkillReward(int level) const {
  return Reward(Kind::LeaderSkill, level);
}

RewardGroupId MissionCharacterBarterTable::GetPositionReward(int position_count,
                                                             MissionCharaPosition position) const {
  return Reward(Kind::Position, position_count, ToInt(position));
}

RewardGroupId MissionCharacterBarterTable::GetTokuseiReward(CharacteristicId tokusei_id) const {
  // The rows know no trait ids, only rank and type, so the trait's own table must be read before
  // this is called.
  const CharacteristicTable::Info& trait = DataManager::characteristic_table().GetInfo(tokusei_id);
  return Reward(Kind::Trait, trait.rank, ToInt(trait.type));
}

RewardGroupId MissionCharacterBarterTable::GetParameterReward(std::span<const int> parameters) const {
  // The 64-bit start value makes the whole sum 64-bit, so large parameters cannot overflow an int.
  const std::int64_t sum = std::accumulate(parameters.begin(), parameters.end(), std::int64_t{0});
  // Both limits belong to the range: parameters 50, 60 and 40 sum to 150, which fits a row from
  // 100 to 150 as well as one from 150 to 200. The earlier row then wins.
  return FirstWhere(rows.Get(Kind::Parameters),
                    [&](const Info& row) { return row.term1 <= sum && sum <= row.term2; })
      .reward;
}

RewardGroupId MissionCharacterBarterTable::GetMedalReward(MedalId id) const {
  return Reward(Kind::Medal, ToInt(id));
}

// For kinds with a single term; `term2` is not looked at.
RewardGroupId MissionCharacterBarterTable::Reward(Kind kind, int term1) const {
  return FirstWhere(rows.Get(kind), Is(&Info::term1, term1)).reward;
}

RewardGroupId MissionCharacterBarterTable::Reward(Kind kind, int term1, int term2) const {
  return FirstWhere(rows.Get(kind), [&](const Info& row) { return row.term1 == term1 && row.term2 == term2; })
      .reward;
}

}  // namespace velumen
