#pragma once

#include <string>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// A vote event: its teams, the player's votes and their ladder.
struct EventVoteInfo {
  struct Team {
    int team_no = 0;
    std::string team_name;
  };
  struct InterimResult {
    int team_no = 0;
    int vote_count = 0;
  };
  /// Values of `vote_state`.
  static constexpr int kInterimIsOut = 1, kBeingCounted = 2;

  EventVoteInfo() = default;
  explicit EventVoteInfo(const Json& event);

  /// Empty for a number that no team has.
  const std::string& TeamName(int team_no) const;

  std::string vote_theme;
  std::vector<Team> vote_teams;
  int vote_chosen_team_no = 0;  ///< 0 until the player has joined one
  ItemID vote_item_id{};
  int vote_count = 0;
  std::vector<RewardGroupId> reward;
  std::vector<int> reward_vote_count;
  int vote_state = 0;
  std::vector<InterimResult> vote_interim_result;
  DateTime vote_interim_date;
  int vote_win_team_no = 0;
};

namespace DataManager {
inline EventVoteInfo& event_vote_info() { return Record<EventVoteInfo>(); }
}  // namespace DataManager

}  // namespace velumen
