#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/event/screen/EventScreenContent.h"

namespace velumen {

class CanvasGroup;
class EventBingoController;
class EventBoxGachaController;
class EventRankingAndRewardController;
class EventTopController;

enum class RankingOrReward { Ranking = 1, RankingReward, PointReward, Vote, BattlePoint, BattleReward };

/// Any event but the tower: its top, and the three screens behind it.
class EventController : public EventScreenContent {
 public:
  enum class SubScreen { None, Top, RankingAndReward, BoxGacha, Bingo };

  /// The one that this object lies in.
  static Ref<EventController> Above(const Component& part) {
    return part.Node().FindAbove<EventController>();
  }

  void Initialize() override { InitEventController(); }
  /// Loads the event's pictures and music, and shows its top.
  void InitEventController();

  /// `between` runs when the old one has faded out. Nothing happens, not even that, if it is shown already.
  void ChangeScreen(SubScreen screen, Callback<> between = {});
  /// The top hears of it, and looks at its badge again.
  void BackToTop();
  void OpenRankingOrReward(RankingOrReward tab);
  void OpenBoxGacha();
  /// Asks the server for the card first.
  void OpenBingo();

  /// For windows: it lies over the bars of home.
  Link<Object> winParent{this, "winParent"};

 private:
  Routine Load();
  Routine Switch(SubScreen screen, Callback<> between);
  Ref<CanvasGroup> CanvasOf(SubScreen screen) const;

  Link<EventTopController> eventTopController{this, "eventTop"};
  Link<EventRankingAndRewardController> rankingAndRewardController{this, "rankingAndReward"};
  Link<EventBoxGachaController> eventBoxGachaController{this, "boxGacha"};
  Link<EventBingoController> eventBingoController{this, "bingo"};
  SubScreen actualScreenId = SubScreen::None;
  Running switching;
};

}  // namespace velumen
