#pragma once

#include <functional>
#include <string>

#include "game/data/player/daily/LoginBonusInfo.h"

namespace velumen {

/// Where the days of a bonus stand on its card, which has two rows of four slots, and how each is marked.
struct StampCard {
  enum EventLoginType { Event = 4, EventLoop = 5, EventFixedDate = 6, OldFixedDate = 99999 };
  static constexpr int kSlotsInRow = 4, kSlots = 8;

  enum class Mark { None, Stamped, Missed, Today };
  struct Slot {
    int place = 0;  ///< from `kSlotsInRow` on in the second row
    std::string label;
    RewardInfo reward;
    int box_rarity = 0;  ///< 1 to 4: a closed box stands for the day's several rewards
    Mark mark = Mark::None;
    bool is_reached = false;
  };

  /// Of a longer bonus it shows the eight days among which today is.
  explicit StampCard(const EventLoginBonusInfo& bonus);

  std::vector<Slot> slots;
  bool is_one_day = false;  ///< the slots are the rewards of its only day
  bool is_dated = false;
  bool is_single_row = false;
  std::vector<RewardInfo> todays_rewards;  ///< none if today is not on the card
};

/// The picture behind the card.
std::string StampCardBackground(const EventLoginBonusInfo& bonus,
                                const std::function<bool(const std::string&)>& exists);

}  // namespace velumen
