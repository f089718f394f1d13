#pragma once

#include "game/data/MissionCharaPosition.h"
#include "game/data/Rarity.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// What parting with a mini character gives. Each look-up takes the first row that fits, or gives `none`.
class MissionCharacterBarterTable {
 public:
  static constexpr int kIndex = 14;

  enum class Kind { Rarity = 1, MissionSkill, LeaderSkill, Position, Trait, Parameters, Medal };

  struct Info {
    Kind type{};
    int term1 = 0;
    int term2 = 0;
    RewardGroupId reward{};
  };

  void Read(const CSV& csv);

  RewardGroupId GetRarityReward(Rarity rarity) const;
  RewardGroupId GetMissionSkillReward(int level) const;
  RewardGroupId GetLeaderSkillReward(int level) const;
  RewardGroupId GetPositionReward(int position_count, MissionCharaPosition position) const;
  /// By the rank and class of a trait (tokusei).
  RewardGroupId GetTokuseiReward(CharacteristicId tokusei_id) const;
  /// By the sum of the parameters.
  RewardGroupId GetParameterReward(std::span<const int> parameters) const;
  RewardGroupId GetMedalReward(MedalId id) const;

 private:
  RewardGroupId Reward(Kind kind, int term1) const;
  RewardGroupId Reward(Kind kind, int term1, int term2) const;

  RowGroups<Kind, Info> rows;
};

namespace DataManager {
inline const MissionCharacterBarterTable& mission_character_barter_table() {
  return Table<MissionCharacterBarterTable>();
}
}  // namespace DataManager

}  // namespace velumen
