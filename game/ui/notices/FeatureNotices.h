#pragma once

#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// The notices whose windows belong to a feature: `Service<FeatureNotices>()`. The feature listens from the
/// start of the program and opens its window under `parent`. The queue waits for as long as somebody holds
/// `closed` without having called it; so it passes over a notice to which nobody listens.
struct FeatureNotices : Living {
  /// A constant beside the feature's window: `listen` is called whenever the notices are made.
  struct Listener {
    explicit Listener(void (*listen)(FeatureNotices&));
  };
  FeatureNotices();

  struct Turn {
    Ref<Object> parent;
    Callback<> closed;
  };
  struct VoteResult {
    std::string theme;
    EventId event_id{};
    int winner_no = 0;
    std::string winner_name;
  };

  /// Explorers are back from the tower (Rovora); what they brought is in the tower's own record.
  Event<const Turn&> ShowTowerRewards;
  /// One of the tower's tasks, as the answer has it.
  Event<const Turn&, const Json&> ShowRovoraTask;
  /// A pack's id in the stone shop, and whether another follows.
  Event<const Turn&, int, bool> ShowRankPack;
  Event<const Turn&, const VoteResult&> ShowVoteResult;
  /// The class that the player has reached in the week's league.
  Event<const Turn&, int> ShowWeeklyClassUp;
  /// A pass's name, and its place in `LoginBonusInfo::pass_daily_login_bonus_info`.
  Event<const Turn&, const std::string&, int> ShowPassDailyBonus;
};

}  // namespace velumen
