#pragma once

#include <vector>

#include "engine/values/Json.h"
#include "game/data/RewardType.h"

namespace velumen::sample {

/// Items that many rules name.
constexpr int kCoins = 1, kFreeStones = 2, kPaidStones = 3;

/// One prize, of any kind.
struct Reward {
  RewardType type = RewardType::item;
  int id = 0;  ///< of an item, a card, a title …, as `type` says
  int count = 1;

  /// {"type", "id", "count"}, as all answers write one.
  static Reward FromJson(const Json& written);
  Json ToJson() const;

  friend bool operator==(const Reward&, const Reward&) = default;
};

/// The prizes of a group of "RewardGroupTable", so many times over. None for an id that it does not have.
std::vector<Reward> RewardsOf(int reward_group_id, int times = 1);
Json ToJson(const std::vector<Reward>& rewards);

}  // namespace velumen::sample
