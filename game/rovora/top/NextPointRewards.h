#pragma once

#include <optional>

#include "game/data/RewardInfo.h"

namespace velumen {

struct EventTopInfo;

/// What lies ahead on an event's ladder of points.
struct NextPointRewards {
  NextPointRewards(const EventTopInfo& ladder, int points);

  /// The first prize of the next rung, and whether that rung opens a story of the tower.
  std::optional<RewardInfo> reward;
  bool is_story = false;
  /// The next SSR partner card, and the points that it is still away.
  std::optional<RewardInfo> ssr_card;
  int points_to_card = 0;
};

}  // namespace velumen
