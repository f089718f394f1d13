#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"

namespace velumen {

class Image;
class Label;
struct RovoraBattleInfo;

/// How one fight of a continuous battle went: points, finds, damage, and what both sides have left.
class RovoraResultWindow : public Component {
 public:
  /// After a win a tap takes it away behind the curtain, and `callback` comes. After a loss a tap only calls
  /// `onTapScreen`.
  void Initialize(const RovoraBattleInfo& info, Callback<> callback, Callback<> onTapScreen);
  void SetPushedOnTapScreen(bool flag) { _isPushedOnTapScreen = flag; }

 private:
  void ShowDrops(const RovoraBattleInfo& info);
  void ShowParty(const RovoraBattleInfo& info);
  void OnClickTapScreenButton();

  Link<Object> winTitle{this, "winTitle"}, loseTitle{this, "loseTitle"}, itemParent{this, "items"},
      spAttackBonus{this, "bonus"};
  Link<Label> acquiredEventPoint{this, "points/amount"}, eventPointBonus{this, "pointBonus/amount"},
      totalEventPoint{this, "total/amount"};
  Link<Label> damage{this, "damage"}, buff{this, "buff/amount"}, debuff{this, "debuff/amount"},
      spAttackBonusNum{this, "bonus/amount"};
  Link<Label> partyHp{this, "partyHp"}, disasterHp{this, "disasterHp"}, tapScreenImage{this, "tapHint"};
  Link<Image> partyHpBar{this, "partyGauge/fill"}, disasterHpBar{this, "disasterGauge/fill"},
      iconImage{this, "disasterIcon"};
  Links<Label> charaScores{this, "score"}, charaSpAttackNums{this, "special"};
  Operation tap{this, "Tap", &RovoraResultWindow::OnClickTapScreenButton};

  Tween _itemSeq;
  Callback<> _closeCallback, _onTapScreenCallback;
  bool _isPushedOnTapScreen = false, _isWin = false;
};

}  // namespace velumen
