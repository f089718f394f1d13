#pragma once

#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/event/bingo/rules/EventBingoInfo.h"

namespace velumen {

class BingoBall;
class BingoMass;
class BingoNumSelectController;
class CanvasGroup;

/// Shows a roll: the balls, the panels that they open, full lines, banners, and at last what was won. The
/// screen below takes no touches meanwhile.
class BingoAnimationController : public Component {
 public:
  /// The answer is applied; `field` is still as it was before.
  Routine Play(AcquiredBingoDataClass roll, Ref<BingoNumSelectController> field, Ref<Object> createWinParent);

 private:
  void MakeBalls(const std::vector<int>& numbers, const BingoNumSelectController& field);
  Routine Lottery(int card_size);
  Routine PanelOpen();
  Routine Winning(AcquiredBingoDataClass roll, Ref<BingoNumSelectController> field);
  Routine StageClearAnimation();
  Routine CompleteAnimation();
  Routine HoldCompleteBanner();
  void BingoSkip();
  void SkipCompleteAnimation() { holding_banner.Stop(); }

  Link<Object> cover{this, "rollCover"}, effectParent{this, "ballParent"};
  Link<CanvasGroup> playBackGroup{this, "playBackGroup"};
  Link<CanvasGroup> stageClearAnimationGroup{this, "stageClearAnimationGroup"};
  Link<CanvasGroup> completeAnimationGroup{this, "completeAnimationGroup"};
  Link<Object> completeAnimationObj{this, "completeAnimationObj"};
  Link<Object> skipButton{this, "skipButton"}, completeSkipButton{this, "completeSkipButton"};
  Link<Object> ballInitPos{this, "ballInitPos"};
  Links<Object> ballTargetPos{this, "ballTargetPos"};
  Operation skip{this, "BingoSkip", &BingoAnimationController::BingoSkip};
  Operation skip_complete{this, "SkipCompleteAnimation", &BingoAnimationController::SkipCompleteAnimation};

  std::vector<Ref<BingoBall>> ballList;
  std::vector<Ref<BingoMass>> hitMassList;
  Running lottery, holding_banner;
  bool is_skipped = false;
};

}  // namespace velumen
