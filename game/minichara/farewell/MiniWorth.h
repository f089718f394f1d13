#pragma once

#include <span>

#include "game/data/RewardInfo.h"
#include "game/minichara/data/MiniFacts.h"

namespace velumen {

/// One section of what parting with a mini character gives.
struct MiniWorth {
  enum class Quality { Rarity, Traits, Positions, Parameters, LeaderSkill, MissionSkill, Medals };

  Quality quality{};
  /// The traits of one colour, the positions or the medals of one kind; else the one rarity, sum or level.
  std::vector<int> subjects;

  /// Traits have one for each rank and worth, all else a single one. Its equal rewards are summed.
  struct Row {
    int rank = 0;
    RewardGroupId worth{};
    std::vector<RewardInfo> rewards;
  };
  std::vector<Row> rows;
};

/// In the order in which they are shown.
std::vector<MiniWorth> WorthOf(const MiniCopy& mini);

/// All that these give together: the rarest first, then by id.
std::vector<RewardInfo> RewardsForTrading(std::span<const int> row_ids);

}  // namespace velumen
