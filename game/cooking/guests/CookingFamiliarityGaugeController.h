#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/CharaId.h"

namespace velumen {

class EffectAnimator;
class Image;
class Label;

/// A heart that fills with a wizard's affection (familiarity), and leaps at each new level.
class CookingFamiliarityGaugeController : public Component {
 public:
  /// It stands at `before`.
  void SetGauge(CharaId chara, int before, int after);
  /// A second for each level that it passes through.
  Running UpGauge();
  void SkipUpGauge();

 private:
  Routine Rise();
  float FillOf(int level) const;
  void SetFill(float amount);
  void ShowLevelUp(int level);

  Link<Image> fill{this, "fill"};
  Link<Object> stars{this, "stars"}, gaugeUpObj{this, "gaugeUpObj"};
  Link<Label> levelText{this, "levelText"}, beforeLevelText{this, "beforeLevelText"},
      afterLevelText{this, "afterLevelText"};
  Link<EffectAnimator> upAnimator{this, "heart"};
  /// Between these shares of its picture's height the heart has paper.
  Setting<Vec2> paper{this, "paper"};

  int beforeExp = 0, afterExp = 0, maxLevel = 0;
  Running rising;
  Tween sequence;
};

}  // namespace velumen
