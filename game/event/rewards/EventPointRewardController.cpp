/*
 * Shows a reward ladder for either the event's points or its votes, and casts the votes. Both Init
 * methods set their texts and pass a ladder with its count to ShowLadder, which lays out the page,
 * fills the list and keeps the last finished rung in topNum. Vote compares that index with the one
 * found after the server's answer, shows the newly reached rungs one by one, and fills the page
 * again. The vote page must therefore have been filled before a vote is cast.
 */
#include "game/event/rewards/EventPointRewardController.h"

#include "engine/text/Label.h"
#include "game/core/endpoints/PresentEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/Environment.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/EventVoteInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/event/data/EventEndpoints.h"
#include "game/event/pieces/EventPieces.h"
#include "game/event/rewards/EventAchievementRewardInfoController.h"
#include "game/event/rewards/MissionEventScoreRewardWindow.h"
#include "game/event/screen/EventController.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/RewardCells.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<EventPointRewardController> registered;

}  // namespace

void EventPointRewardController::InitEventPointReward() {
  const int points = EventTopInfo::actual_point();
  const ItemID item = DataManager::event_info_list().GetEventPointID();
  titleText->SetKey("HOME_GAME_EVENT_REWARD_POINT_LABEL");
  nowGetItemText->SetText(
      Localized("HOME_GAME_EVENT_NOW_GET_ITEM_LABEL", DataManager::item_table().GetInfo(item).name));
  nowGetPointText->SetText(Util::Get3DigitSring(points) + " pt");
  ShowLadder(PointLadder(), points, /*isVote=*/false);
}

void EventPointRewardController::InitVoteEventPointReward() {
  const EventVoteInfo& vote = DataManager::event_vote_info();
  const int itemCount = DataManager::my_item().GetitemCount(vote.vote_item_id);
  titleText->SetKey("HOME_GAME_EVENT_REWARD_VOTE_LABEL");
  nowGetItemText->SetKey("HOME_GAME_EVENT_ACHIEVE_REWARD_VOTE_TAB");
  nowGetPointText->SetText(Util::Get3DigitSring(vote.vote_count));
  voteButton->SetUsable(itemCount > 0);
  nowVoteItemText->SetText(Localized("HOME_GAME_EVENT_NOW_GET_VOTE",
                                     DataManager::item_table().GetInfo(vote.vote_item_id).name, itemCount));
  ShowLadder(VoteLadder(), vote.vote_count, /*isVote=*/true);
}

void EventPointRewardController::ShowLadder(const RewardLadder& ladder, int count, bool isVote) {
  LayOut(isVote);
  std::vector<EventAchievementRewardInfoController::Info> rows;
  for (const LadderRung& rung : ladder) {
    // A rung that SkipRewardItem picks out is masked even if the count has not reached its
    // threshold.
    rows.push_back({rung, isVote, count >= rung.point || SkipRewardItem(rung),
                    DataManager::event_info_list().GetReplayEventId()});
  }
  list->Show<EventAchievementRewardInfoController>(std::move(rows));
  topNum = GetNextGetItem(count, ladder);
  // The list opens at the first rung after the last finished one. With ten rungs, a topNum of 3
  // jumps to row 4, 9 stays at row 9, and -1 starts at row 0. An empty ladder would ask for row
  // -1, hence the check.
  if (!ladder.empty()) list->JumpTo(std::min<int>(topNum + 1, ladder.size() - 1));
}

void EventPointRewardController::LayOut(bool isVote) {
  const bool tall = Util::IsIphoneX();
  const auto put = [](Place& place, Vec2 size, Vec2 at) {
    place.SetSize(size);
    place.SetAnchored(at);
  };
  Place& view = list->Node().place;
  voteButtonObj->SetActive(isVote);
  if (isVote) {
    // The list is about 118 less high here than on the ordinary points page, and its anchor about
    // 59 higher, which keeps the top edge in place if the pivot is in the middle.
    put(view, {683.1f, tall ? 641.2f : 615.7f}, {1.5f, tall ? -13.6f : -26.4f});
  } else if (DataManager::event_info_list().GetEventType() == EventType::multipleReplayEvent) {
    // It has no tabs and no title, and the list takes their room.
    titleText->Node().SetActive(false);
    put(scrollBgTrans->place, {699.3f, tall ? 838.66f : 801.31f}, {1.76f, tall ? -36.328f : -55});
    put(view, {699.3f, tall ? 828.65f : 789.83f}, {1.76f, tall ? -36.328f : -53.5f});
    nowGetPointPos->place.SetAnchoredY(tall ? 417 : 373);
  } else {
    put(view, {683.1f, tall ? 759.75f : 734.23f}, {1.5f, tall ? -72.925f : -85.682f});
  }
}

Routine EventPointRewardController::Vote() {
  // Kept from before the request, because filling the page again overwrites topNum.
  const int done_before = topNum;
  // Without a successful vote the page keeps the counts it shows.
  if (!co_await Posted(EventVotePut())) co_return;
  Post(PresentApi());
  co_await Called(
      [](Callback<> closed) { ShowEventNotice(Localized("HOME_GAME_EVENT_VOTE_COMPLETE_MESSAGE"), closed); });
  const RewardLadder ladder = VoteLadder();
  const int votes = DataManager::event_vote_info().vote_count;
  const int done = GetNextGetItem(votes, ladder);
  // With rung 2 done before and rung 5 now, rungs 3, 4 and 5 are looked at. Each window is
  // awaited, so they never lie on top of each other.
  for (int i = done_before + 1; i <= done; ++i) {
    if (ladder[i].point <= votes) co_await ShowReached(ladder[i]);  // else it is passed over
  }
  InitVoteEventPointReward();
}

// The rung is taken by value, so the routine owns its copy while it waits for the window.
Routine EventPointRewardController::ShowReached(LadderRung rung) {
  const auto panel = Instantiate<MissionEventScoreRewardWindow>(EventController::Above(*this)->winParent);
  panel->Node().FindBelow<Label>()->SetKey("HOME_GAME_EVENT_REWARD_VOTE_TITLE");  // its title
  panel->rewardText->SetText(Localized("HOME_GAME_EVENT_GET_REWARD", rung.point));
  DataManager::GetRewardItemList(DataManager::reward_group_table().GetInfo(rung.reward), panel->itemBase);
  const Ref<QxWindow> window = panel->GetWindow();
  // Bound before the window is presented, since the wait below ends only when the window closes.
  panel->GetCloseButton()->OnClick.Add(window, [window] { window->Dismiss(); });
  co_await Called([&](Callback<> closed) { window->Present(closed); });
}

}  // namespace velumen
