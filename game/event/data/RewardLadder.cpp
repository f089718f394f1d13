/*
 * Builds reward ladders from the player's event data or from the table of re-runs, and finds how
 * far a count of points or votes has come on them. The builders turn parallel lists into rungs.
 * ReachedRungs then counts the rungs that are met, and the two index functions go on from there
 * past rungs that a test skips. Ladders must rise in points, because the search stops at the first
 * rung that is too high.
 */
#include "game/event/data/RewardLadder.h"

#include <algorithm>

#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/EventVoteInfo.h"
#include "game/data/player/home/BackgroundInfo.h"
#include "game/data/player/home/ShougouInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/rewards/RewardGroupTable.h"

namespace velumen {
namespace {

const RegisterTable<MultipleReplayPointRewardTable> replay_ladders;

// An id of 0 stands for no story, so it is ruled out before the player's data is asked.
bool HasStory(int id) { return id > 0 && DataManager::scenario_select_info().EventStoryIsUnlocked(id); }

// A rung is reached at exactly its points: with rungs at 100, 200 and 300, a count of 200 gives 2
// and a count of 99 gives 0.
int ReachedRungs(int count, const RewardLadder& ladder) {
  return std::ranges::find_if(ladder, [count](const LadderRung& rung) { return count < rung.point; }) -
         ladder.begin();
}

}  // namespace

RewardLadder PointLadder() {
  const EventTopInfo& top = DataManager::event_info_list().Current().actualTopInfo;
  RewardLadder ladder;
  // The length of `reward` drives the loop, so the other two lists must be at least as long.
  for (std::size_t i = 0; i < top.reward.size(); ++i)
    ladder.push_back({top.reward_point[i], top.reward[i], top.event_scenario_id[i]});
  return ladder;
}

RewardLadder VoteLadder() {
  const EventVoteInfo& vote = DataManager::event_vote_info();
  RewardLadder ladder;
  // The rungs get no story, so event_scenario_id keeps its 0.
  for (std::size_t i = 0; i < vote.reward.size(); ++i)
    ladder.push_back({vote.reward_vote_count[i], vote.reward[i]});
  return ladder;
}

RewardLadder ReplayLadder(MultipleReplayEventId id, int run) {
  constexpr int kFirstRunWithLess = 5;
  const auto& row = DataManager::multipleReplayPointRewardTable().GetRewardInfos(id);
  RewardLadder ladder;
  for (std::size_t i = 0; i < row.reward.size(); ++i) {
    // All three conditions must hold. In run 5 a flagged rung with rewards is left out, but a
    // flagged one whose group is empty, such as one that only opens a story, stays.
    const bool is_hidden = run >= kFirstRunWithLess && row.hidden_flg[i] == 1 &&
                           DataManager::reward_group_table().GetInfo(row.reward[i]).count() > 0;
    if (!is_hidden) ladder.push_back({row.reward_point[i], row.reward[i], row.event_scenario_id[i]});
  }
  return ladder;
}

bool SkipRewardItem(const LadderRung& rung) {
  const RewardGroup group = DataManager::reward_group_table().GetInfo(rung.reward);
  if (group.info.empty()) return HasStory(rung.event_scenario_id);
  for (const RewardInfo& reward : group.info) {
    // The first title or background settles the answer, and rewards behind it are not looked at. A
    // group with neither is not skipped.
    if (reward.type == RewardType::title) return DataManager::shougou_info().HasTitle(ShougouId{reward.id});
    if (reward.type == RewardType::background)
      return DataManager::background_info().HasBackground(BackgroundId{reward.id});
  }
  return false;
}

// With rungs at 100, 200 and 300, a count of 100 and a second rung that is skipped, `done` goes
// from 1 to 2 and the result is index 1.
int GetNextGetItem(int count, const RewardLadder& ladder, const RungTest& skips) {
  int done = ReachedRungs(count, ladder);
  while (done < std::ssize(ladder) && skips(ladder[done])) ++done;
  return done - 1;
}

int GetNextRewardGroupIdIndex(int point, const RewardLadder& ladder, const RungTest& skips) {
  const int size = std::ssize(ladder);
  // The first case also keeps a finished ladder from giving an index past its end. An empty ladder
  // gives -1, so check for that before using the result as an index.
  return ReachedRungs(point, ladder) == size ? size - 1 : GetNextGetItem(point, ladder, skips) + 1;
}

void MultipleReplayPointRewardTable::Read(const CSV& csv) {
  for (const CSV& run : RunsOfKeys(csv)) {
    Info info;
    for (const SingleRow row : run) {
      info.reward_point.push_back(row[3].As<int>());
      info.reward.push_back(row[4].MayBeEmpty().As<RewardGroupId>());
      info.event_scenario_id.push_back(row[5].MayBeEmpty().As<int>());
      info.scenario_count += !row[5].Text().empty();
      info.hidden_flg.push_back(row[6].Optional().As<int>());
    }
    // The entry is assigned whole: a second run of rows with the same id would replace the first,
    // so the rows of one re-run have to stand together.
    dict[run.front()[0].As<MultipleReplayEventId>()] = std::move(info);
  }
}

const MultipleReplayPointRewardTable::Info& MultipleReplayPointRewardTable::GetRewardInfos(
    MultipleReplayEventId id) const {
  // An unknown id gives an empty row, so ReplayLadder returns no rungs and GetHaveStoryCount
  // returns 0.
  const auto found = dict.find(id);
  return found == dict.end() ? EmptyRow<Info>() : found->second;
}

int MultipleReplayPointRewardTable::GetHaveStoryCount(MultipleReplayEventId id) const {
  return std::ranges::count_if(GetRewardInfos(id).event_scenario_id, HasStory);
}

}  // namespace velumen
