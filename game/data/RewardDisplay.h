#pragma once

#include <string>

#include "game/data/RewardInfo.h"

namespace velumen::DataManager {

// What the player sees of a reward. Every screen that shows one asks here.

/// Items of one kind share a picture: all potions of a rarity, all voting tickets. Empty for a potion of a
/// rarity that has none.
std::string GetItemSpriteFileName(ItemID id);

/// Each is empty where the reward has none.
struct RewardSpriteNames {
  std::string icon;
  std::string frame;
  std::string count_frame;
  /// The icon lies in this sheet, which no scene loads by itself: load it, and set the icon when it is there.
  std::string sheet;
};
RewardSpriteNames GetRewardInfoSpriteNames(const RewardInfo& reward);

struct RewardTexts {
  std::string name;
  std::string description;
};
RewardTexts GetRewardInfoNameDesc(const RewardInfo& reward);

}  // namespace velumen::DataManager
