#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/battle/model/GaugeBalance.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;

/// The tug of war of one position: the own bar grows from the left, the rival's from the right.
class MissionTrainingGauge : public Component {
 public:
  void GrowBar(float ratio, CampType camp);
  /// It bursts, and a spark flies to where the leaders' bar will be.
  void GoOut(PositionType position);
  /// On the screen.
  Vec2 LeftEnd() const;

 private:
  Link<Object> gaugeObject{this, "gaugeObject"}, ownBar{this, "ownBar"}, rivalBar{this, "rivalBar"};
  Link<Image> ownFlash{this, "ownFlash"}, rivalFlash{this, "rivalFlash"};
  Link<Object> lastParticle{this, "lastParticle"}, slideParticle{this, "slideParticle"};
  Tween sequence;
};

/// How the battle stands: three gauges and the leaders' bar against a rival, the HP of a Disaster.
class MissionGaugeView : public Component {
 public:
  void Initialize();
  void PlayAnimation();
  void SkipToResult() { Node().SetActive(false); }

  /// These do nothing against a Disaster.
  void AddTrainingBarSmallAttack(PositionType position, PositionOrderType order, CampType camp);
  void AddTrainingBarSkill(PositionType position, PositionOrderType order);
  void HideLeaderBattleGauge() { leaderBattleGauge->SetActive(false); }

  Ref<MissionTrainingGauge> GetTrainingPositionGauge(PositionType position) const {
    return gauges.at(LaneOf(position));
  }

 private:
  void PlayTraining();
  void FillLeaderBar();
  void TugOfWar();
  void PlayDisaster();
  void AnimateDisasterGauge(int beforeHp, int afterHp);
  void ShowHp(int hp);
  float DisasterBarWidth(int hp) const;

  Link<CanvasGroup> canvasGroup{this, "canvasGroup"};
  Links<MissionTrainingGauge> gauges{this, "gauge"};
  Link<Object> leaderBattleGauge{this, "leaderBattleGauge"}, leaderOwnBar{this, "leaderOwnBar"},
      leaderRivalBar{this, "leaderRivalBar"};
  Link<Object> leaderSparkParticle{this, "leaderSparkParticle"}, leaderClash{this, "leaderClash"};
  Link<CanvasGroup> disasterCanvasGroup{this, "disasterCanvasGroup"},
      disasterHpGroup{this, "disasterHpGroup"};
  Link<Object> disasterBar{this, "disasterBar"};
  Link<Image> disasterDamageBar{this, "disasterDamageBar"};
  Link<Label> disasterHp{this, "disasterHp"};
  GaugeBalance balance;
  Tween disasterHpTweener;
};

}  // namespace velumen
