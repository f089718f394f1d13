#pragma once

#include "engine/templates/Link.h"
#include "game/event/screen/EventController.h"

namespace velumen {

class EventPointRewardController;
class EventRankingController;
class EventRankingRewardController;
class EventRewardPage;
class Label;
class QxTabButton;
class QxWindow;

/// The window round an event's reward lists. It shows the tab that was asked for; only the continuous battle
/// has two.
class EventRankingAndRewardController : public Component {
 public:
  /// Fills and opens it.
  void InitEventRankingAndReward(RankingOrReward initTabId);

 private:
  void OnTabButton(RankingOrReward tab);
  void OnBackButton();
  void ResetRankingAndReward();

  Link<QxWindow> window{this, "rewardWindow"};
  Link<EventRankingController> rankingController{this, "rankingPage"};
  Link<EventRankingRewardController> rankingRewardController{this, "rankingRewardPage"};
  Link<EventPointRewardController> pointRewardController{this, "pointPage"};
  Link<Object> battlePage{this, "battlePage"};
  Links<QxTabButton> tabButtons{this, "tab"};
  Link<Label> titleText{this, "title"};
  Link<Object> reprintEventCount{this, "reprintEventCount"};
  Link<Label> reprintEventCountText{this, "reprintEventCountText"};
  Operation on_tab{this, "OnTabButton", &EventRankingAndRewardController::OnTabButton};
  Operation on_back{this, "OnBackButton", &EventRankingAndRewardController::OnBackButton};
  Ref<EventRewardPage> continuousBattleRewardView;
};

}  // namespace velumen
