#pragma once

#include <string>
#include <vector>

#include "game/data/Ids.h"
#include "game/data/RewardType.h"

namespace velumen {

/// One prize, wherever it comes from.
struct RewardInfo {
  RewardType type = RewardType::none;
  int id = 0;  ///< of an item, a card, a title …, as `type` says
  int count = 0;
  int phonograph_id = 0;  ///< a voice of the voice player that comes with it; 0 for none

  /// As the player reads it. Empty for the kinds that have no name, and for what is not released yet.
  std::string GetName() const;

  friend bool operator==(const RewardInfo&, const RewardInfo&) = default;
};

/// Prizes that are given together.
struct RewardGroup {
  std::vector<RewardInfo> info;
  /// Set in the groups of `RewardGroupTable` alone: one put together elsewhere has no id, whatever it holds.
  RewardGroupId table_id = RewardGroupId::none;

  int count() const { return static_cast<int>(info.size()); }
};

}  // namespace velumen
