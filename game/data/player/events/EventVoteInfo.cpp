/*
 * Reads a vote event's teams, reward ladder and interim result out of the event's JSON, and looks
 * up team names by number.
 */
#include "game/data/player/events/EventVoteInfo.h"

#include "game/data/AnswerReaders.h"
#include "game/data/tables/Search.h"

namespace velumen {

EventVoteInfo::EventVoteInfo(const Json& event)
    : vote_theme(event.Get("vote_theme", "")),
      vote_chosen_team_no(event.Get("vote_chosen_team_no", 0)),
      vote_item_id(event.Get("vote_item_id", ItemID{})),
      vote_count(event.Get("vote_count", 0)),
      vote_state(event.Get("vote_state", 0)),
      vote_interim_date(event.Get("vote_interim_time", DateTime())),
      vote_win_team_no(event.Get("vote_win_team_no", 0)) {
  for (const Json& team : DataManager::OptionalItems(event, "vote_teams"))
    vote_teams.push_back({team.Get("team_no", 0), team.Get("team_name", "")});
  // Unlike the teams and the interim result, the ladder is not optional. Both lists grow together,
  // so one index serves the votes needed and the reward.
  for (const Json& rung : event["vote_rewards"].Items()) {
    reward_vote_count.push_back(rung.Get<int>("need_num"));
    reward.push_back(rung.Get<RewardGroupId>("reward_group_id"));
  }
  // Holds team numbers only; TeamName supplies the name for each.
  for (const Json& team : DataManager::OptionalItems(event, "vote_interim_result"))
    vote_interim_result.push_back({team.Get("team_no", 0), team.Get("vote_count", 0)});
}

const std::string& EventVoteInfo::TeamName(int team_no) const {
  // A number that no team has gives the name of an empty team.
  return FirstWhere(vote_teams, Is(&Team::team_no, team_no)).team_name;
}

}  // namespace velumen
