// A vote: the player joins a team and casts his tickets. The rest of the town votes by the hour.

#include <algorithm>

#include "sample/server/rules/event/Events.h"

namespace velumen::sample {
namespace {

constexpr int kVote = 2;  // its row of "EventTable"

enum VoteState { kNothingOut, kInterimIsOut, kBeingCounted, kDecided };

void JoinTeam(Call& call) {
  Json& vote = RunningEventOfKind(call, EventKind::vote);
  const int team = call.body.Get<int>("team_no"), joined = vote.Get("vote_chosen_team_no", 0);
  RefuseUnless(team >= 1 && team <= std::ssize(vote["vote_teams"].Items()) &&
               (joined == 0 || joined == team));
  vote.Set("vote_chosen_team_no", team);
}

void CastVotes(Call& call) {
  constexpr int kCoinsForAVote = 100;
  constexpr const char* kThanks = "投票的謝禮";
  Json& vote = RunningEventOfKind(call, EventKind::vote);
  RefuseUnless(vote.Get("vote_chosen_team_no", 0) != 0);
  const int ticket = vote.Get<int>("vote_item_id"), cast = call.ledger.Held(ticket);
  const int before = vote.Get("vote_count", 0);
  call.answer.Set("vote_count", vote.Set("vote_count", before + cast));
  const Json ladder = vote["vote_rewards"];
  call.ledger.Pay(ticket, cast);
  if (cast > 0) call.ledger.SendPresent({RewardType::item, kCoins, kCoinsForAVote * cast}, kThanks);
  for (const Json& rung : ladder.Items()) {
    if (const int needed = rung.Get<int>("need_num"); before < needed && needed <= before + cast)
      call.ledger.SendGroup(rung.Get<int>("reward_group_id"), kThanks);
  }
  call.ledger.Write(call.answer);
}

/// The standings are out from the third day; the count takes half a day.
void CountVotes(Call& call) {
  constexpr int kDaysToInterim = 2, kHoursOfCounting = 12;
  EventOnStage(call);  // dates the vote while it runs, so that nobody hears the end of one that he never saw
  Json& vote = EventOf(call, kVote);
  const DateTime interim = vote.Get<DateTime>("event_prepare_end_time").AddSeconds(1).AddDays(kDaysToInterim);
  const DateTime end = vote.Get<DateTime>("event_end_time");
  const VoteState state = call.now < interim                           ? kNothingOut
                          : call.now <= end                            ? kInterimIsOut
                          : call.now <= end.AddHours(kHoursOfCounting) ? kBeingCounted
                                                                       : kDecided;
  vote.Set("vote_state", state);
  vote.Set("vote_interim_time", interim.ToString());
  // The town is split so evenly that each of the player's votes wins a hundred others over.
  const Json winner = std::ranges::max(vote["vote_interim_result"].Items(), {}, [&](const Json& team) {
    const bool is_his = team.Get<int>("team_no") == vote.Get("vote_chosen_team_no", 0);
    return team.Get<int>("vote_count") + (is_his ? 100 * vote.Get("vote_count", 0) : 0);
  })["team_no"];
  vote.Set("vote_win_team_no", state == kDecided ? winner : Json(0));
}

void AnnounceWinner(Call& call) {
  const Json vote = EventOf(call, kVote);
  if (vote.Get("vote_win_team_no", 0) == 0 ||
      !call.Player().FirstTime("vote " + vote["event_end_time"].ToText()))
    return;
  Json& result = call.answer.Set("event_vote_result", Json::Object());
  for (const char* key : {"event_id", "vote_theme", "vote_teams", "vote_win_team_no"})
    result.Set(key, vote[key]);
}

const Rules registered{{"game/eventVoteSelect", JoinTeam},
                       {"game/eventVotePut", CastVotes},
                       Before("game/home", CountVotes),
                       After("game/home", AnnounceWinner)};

}  // namespace
}  // namespace velumen::sample
