#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class Animator;
class Image;
class Label;

/// The gauge of the beast's trust (sympathy): the level, the way to the next, and how a new one is
/// celebrated. Its template is `SympathyGauge`. `RovoraEventSympathyPresenter` lets it run through a gain.
class RovoraEventSympathyView : public Component {
 public:
  /// Empty, and without effects.
  void Initialize();
  void SetExpBarFillAmount(float fill);
  void SetLevelText(int level);
  void SetActiveLevelMax(bool is_max);
  Tween UpdateExpBarAnimation(float fill, bool play_sound);
  /// If it is stopped early, the bar stays as it is.
  Task ShowLevelUpAnimation(bool empty_the_bar);

 private:
  Link<Image> _expBar{this, "fill"};
  Link<Label> _levelText{this, "level"}, _levelUpEffectText{this, "newLevel"},
      _levelMaxText{this, "levelMax"};
  Link<Object> _levelMaxEffect{this, "maxSparks"};
  Link<Animator> _levelUpAnimator{this, "levelUp"};
};

using RovoraResultSympathyView = RovoraEventSympathyView;

}  // namespace velumen
