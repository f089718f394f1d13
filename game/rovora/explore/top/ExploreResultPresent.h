/*
 * Declares the result window, its data and its running animations. InjectDataPack comes first and
 * Initialize then builds everything; after that only the skip and ok operations act on it.
 */
#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/rovora/explore/ExploreEndpoints.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;
class RovoraEventSympathyPresenter;

// SlotId and SlotTimeId find the duration's row, against which the bonuses in the result are
// measured.
struct ExploreResultDataPack {
  int SlotId = 0;
  int SlotTimeId = 0;
  RovoraExploreResultInfo::Info result;
  Callback<> CallBack;  ///< it begins to close
};

/// What a party has brought back: the rank's bar counts up, the trust grows, and the finds come one by one.
/// Opening it frees the slot.
class ExploreResultPresent : public QxWindow {
 public:
  void InjectDataPack(ExploreResultDataPack dataPack) { pack = std::move(dataPack); }
  void Initialize();

 private:
  void SetBoostValue();
  void InitRank();
  void SetRank(int counted_exp);
  void SetBeastSympathy();
  void SetDropItem(int item_id, int count);
  void SkipAnimation();
  void OnCloseScreen();

  Link<Object> _boostOnObject{this, "boosted"}, _boostOffObject{this, "unboosted"},
      _beastObject{this, "trustBlock"};
  Link<Label> _getUserExp{this, "gainedExp"}, _userRank{this, "rank"}, _expRemaining{this, "expRemaining"};
  Link<Label> _rankUp{this, "rankUp"}, _plusSympathyExp{this, "gainedTrust"};
  Link<Label> _boostBornusUserExpText{this, "bonusExp"}, _boostBornusSympathyExpText{this, "bonusTrust"},
      _boostBornusRovoraKeyCountText{this, "bonusKeys"};
  Link<Image> _expBar{this, "rankFill"}, _beastIcon{this, "beastFace"}, _rovoraKeyIcon{this, "keyIcon"};
  Link<Object> _rankMax{this, "rankMax"}, _rewardItemParent{this, "finds"}, _skipButton{this, "skipButton"};
  Link<RovoraEventSympathyPresenter> SympathyPresenter{this, "trust"};
  // Copied once for each find, under _rewardItemParent.
  TemplateLink _rewardItem{this, "find"};
  Operation skip{this, "Skip", &ExploreResultPresent::SkipAnimation};
  Operation ok{this, "Ok", &ExploreResultPresent::OnCloseScreen};

  ExploreResultDataPack pack;
  // Empty until Initialize, which needs the window itself to make it. The methods that append to
  // it or complete it do not test for that, so they may run only afterwards.
  std::optional<Sequence> resultSeq;
  // Given a real animation only when a rank-up is reached in the count.
  Tween rankUpImageSeq;
  // Set by InitRank and used up by SetRank when the count reaches the new rank.
  bool is_rank_up_due = false;
};

}  // namespace velumen
