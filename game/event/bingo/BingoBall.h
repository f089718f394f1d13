#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class BingoMass;
class CanvasGroup;
class Image;
class Label;

/// A drawn number on its way from the drum. A miss (hazure) bursts, a hit flies to its panel.
class BingoBall : public Component {
 public:
  /// `panel` is none for a miss; `initNum` counts the roll's balls from 0.
  void Init(Ref<BingoMass> panel, int num, Vec2 start, Vec2 target, int initNum);
  void TurnOutBall() { Start(panel ? HitBall() : LoseBall()); }
  void MovePanel(int cardSize, float animTime);

 private:
  void MoveTargetBall(int initNum);
  Routine HitBall();
  Routine LoseBall();

  Link<Object> childRect{this, "childRect"};
  Link<CanvasGroup> ballCanvasGroup{this, "childRect"};
  Link<Image> ballImage{this, "ballImage"};
  Link<Label> ballHitText{this, "ballHitText"}, ballHazureText{this, "ballHazureText"};
  Link<Object> effectNumOpen{this, "effectNumOpen"}, effectCrush{this, "effectCrush"};
  Link<Object> effectColorChange{this, "effectColorChange"}, effectSlide{this, "effectSlide"};
  Ref<BingoMass> panel;
};

}  // namespace velumen
