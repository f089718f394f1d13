#pragma once

#include <vector>

#include "game/data/RewardInfo.h"
#include "game/rovora/tables/RovoraDungeonTables.h"

// What is worked out before a climb.
namespace velumen {

/// What a floor can drop, the special chest's first; without what has dropped as often as it may. No counts.
std::vector<RewardInfo> PossibleDrops(EventId event, DungeonId floor);

/// The traits that the event's Disasters are weak against: its own, then the others by rank.
std::vector<CharacteristicId> ExtractEffectiveCharacteristics(EventId event);

/// How many times a floor's keys the player may spend at once.
struct OpenKeyRates {
  /// The device notes them, so that one that opens late is announced once.
  OpenKeyRates(EventId event, const RovoraDungeonData::Info& floor);

  std::vector<RovoraDungeonKeyRateTable::Info> rates;  ///< the lowest first
  bool has_new_one = false;
};

}  // namespace velumen
