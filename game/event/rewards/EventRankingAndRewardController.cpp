/*
 * Opens the reward window on one tab and switches between its pages. InitEventRankingAndReward
 * picks the tabs the event type allows, shows the right page through OnTabButton, opens the window
 * and then fills the page of points or votes. A tap on a tab only changes what is visible and
 * loads nothing. Going back closes the window, clears the other pages and returns to the event's
 * top.
 */
#include "game/event/rewards/EventRankingAndRewardController.h"

#include "engine/text/Label.h"
#include "game/data/player/events/EventInfo.h"
#include "game/event/rewards/EventPointRewardController.h"
#include "game/event/rewards/EventRankingPages.h"
#include "game/event/screen/EventTopViewBase.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

const Registered<EventRankingAndRewardController> registered;

}  // namespace

void EventRankingAndRewardController::InitEventRankingAndReward(RankingOrReward initTabId) {
  using enum RankingOrReward;
  constexpr char kBattlePage[] = "ContinuousBattleRewardView";
  const EventInfo& events = DataManager::event_info_list();
  const bool is_battle = events.GetEventType() == EventType::continuousBattle;
  const bool has_tabs = events.GetEventType() != EventType::multipleReplayEvent;
  if (is_battle) initTabId = BattlePoint;
  for (int i = 0; i < std::ssize(tabButtons); ++i) {
    // RankingOrReward starts at 1, so index 4 is BattlePoint and index 5 is BattleReward. The
    // buttons must stand in the order of the enum.
    const RankingOrReward tab{i + 1};
    tabButtons[i]->Node().SetActive(has_tabs && (tab == initTabId || (is_battle && tab == BattleReward)));
  }
  titleText->SetKey(initTabId == Vote ? "HOME_GAME_EVENT_REWARD_VOTE_TITLE" : "HOME_GAME_EVENT_REWARD_LABEL");
  reprintEventCount->SetActive(events.GetCompletedMultipleCount() > 0);
  // Two completed runs give 3; with none the count is hidden.
  reprintEventCountText->SetText(std::to_string(events.GetCompletedMultipleCount() + 1));
  OnTabButton(initTabId);
  window->Open();

  // Votes and points share one page, so without this return the points would overwrite the votes.
  if (initTabId == Vote) return pointRewardController->InitVoteEventPointReward();
  pointRewardController->InitEventPointReward();
  // The page is made once and kept; later openings only fill it again.
  if (is_battle && !continuousBattleRewardView)
    continuousBattleRewardView = Instantiate<EventRewardPage>(kBattlePage, battlePage);
  if (continuousBattleRewardView) continuousBattleRewardView->InitEventPointReward();
}

void EventRankingAndRewardController::OnTabButton(RankingOrReward tab) {
  using enum RankingOrReward;
  for (int i = 0; i < std::ssize(tabButtons); ++i) tabButtons[i]->SetTab(RankingOrReward{i + 1} == tab);
  rankingController->Node().SetActive(tab == Ranking);
  rankingRewardController->Node().SetActive(tab == RankingReward);
  pointRewardController->Node().SetActive(tab == PointReward || tab == Vote || tab == BattlePoint);
  battlePage->SetActive(tab == BattleReward);
}

void EventRankingAndRewardController::OnBackButton() {
  // The pages are cleared in the callback of Close, not before the window is told to close.
  window->Close({this, [this] {
                   ResetRankingAndReward();
                   EventController::Above(*this)->BackToTop();
                 }});
}

void EventRankingAndRewardController::ResetRankingAndReward() {
  rankingController->ClearRankingInfo();
  rankingRewardController->ClearEventRankingReward();
  if (continuousBattleRewardView) continuousBattleRewardView->ClearEventPointReward();
}

}  // namespace velumen
