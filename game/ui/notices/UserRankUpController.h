#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class CanvasGroup;
class EffectAnimator;
class Image;
class Label;

/// The celebration of a new rank: a lantern gathers light and opens into a magic circle (mahoujin), the ranks
/// spring up in it, and the gauges stand below. Until that is over it takes no tap.
class UserRankUpController : public Component {
 public:
  /// `callback` comes half a second after the tap that closes it.
  void InitRankUp(int before, int after, Callback<> callback);
  void OnOkButton();

 private:
  Routine StartAnimation();
  Routine Finish();

  Link<EffectAnimator> rankupAnimator{this, "rankupAnimator"};
  Link<Image> tapScreenObj{this, "tapScreenObj"};
  Link<Object> mahoujinAlphaTrans{this, "mahoujinAlphaTrans"};
  Link<Object> mahoujinAddTrans{this, "mahoujinAddTrans"};
  Link<Object> beforeLevelText{this, "beforeLevelText"};
  Link<Object> afterLevelText{this, "afterLevelText"};
  Link<Label> triangleText{this, "triangleText"};
  Link<Object> tp{this, "tp"};
  Link<Object> mp{this, "mp"};
  Link<CanvasGroup> buttonAlpha{this, "buttonAlpha"};
  Link<Object> kiraParticles{this, "kiraParticles"};
  Setting<int> reviewPopupRank{this, "reviewPopupRank", 11};
  Operation ok{this, "OnOkButton", &UserRankUpController::OnOkButton};

  Callback<> closeCallback;
  bool reviewPopup = false;
  bool takes_tap = false;
};

}  // namespace velumen
