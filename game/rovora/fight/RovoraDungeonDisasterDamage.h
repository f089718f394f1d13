#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"

namespace velumen {

class CanvasGroup;
class DigitRow;
class Label;

/// The number that pops up where a blow lands on a Disaster, or the word for one that missed.
class RovoraDungeonDisasterDamage : public Component {
 public:
  void ShowNum(int power);
  void ShowMiss();

 private:
  void Clear(float scale);

  Link<CanvasGroup> canvasGroup{this, "canvasGroup"};
  Link<DigitRow> digits{this, "digits"};
  Link<Label> missText{this, "missText"};
  Tween playing;
};

}  // namespace velumen
