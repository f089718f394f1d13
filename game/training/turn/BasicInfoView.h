#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/training/model/Definitions.h"

namespace velumen {
class CanvasGroup;
class Image;
class Label;
class Particles;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

/// The stamina as a bar that changes its colour as it runs low, and a second one for what exceeds it.
class StaminaView : public Component {
 public:
  void Build() override { Draw(currentStamina); }
  /// Counts to it.
  void SetStamina(int num);
  void SetMaxStamina(int num);

 private:
  void Draw(float value);

  Link<Image> staminaBar{this, "staminaBar"};
  Link<Image> exceedStaminaBar{this, "exceedStaminaBar"};
  Link<Label> staminaText{this, "staminaText"};
  PictureList barSprites{this, "barSprites"};  // low, middle, high
  int currentStamina = 100, maxStamina = 100;
  int band = -1;
  Tween counting, blinking;
};

/// The two counters of chests, and the chest that flies into one from the middle of the screen.
class DropView : public Component {
 public:
  void SetDropNum(int numN, int numR);
  /// With the count to show afterwards.
  Task DropItem(std::pair<DropItemType, int> drop);

 private:
  Links<Image> treasureBox{this, "treasureBox"};  // normal, rare
  Links<Label> treasureNum{this, "treasureNum"};
  Link<Image> moveTresureBox{this, "moveTresureBox"};
  Link<Particles> dropParticle{this, "dropParticle"};
};

/// The header: part, turns left, stamina, chests and condition. It begins out of view. What places put below
/// it stays where it is when the header slides.
class BasicInfoView : public Component {
 public:
  Link<QxButton> conditionButton{this, "conditionButton"};
  Link<QxButton> helpButton{this, "helpButton"};
  Link<StaminaView> stamina{this, "stamina"};
  Link<DropView> drops{this, "drops"};
  /// For tutorials: the pieces beside the stamina.
  Links<Object> transformExceptForStaminaBar{this, "piece"};

  void Build() override;
  void Show(bool isAnimate = true) { Slide(true, isAnimate); }
  void Hide(bool isAnimate = true) { Slide(false, isAnimate); }
  void SetTurnRemainingNum(int num);
  void SetPartNum(int num);
  void SetCondition(ConditionType type);
  /// Tells what the condition does, for three seconds or until it is called again.
  void ToggleConditionDesc(ConditionType type);

 private:
  void Slide(bool in, bool isAnimate);

  Link<Object> moveInObject{this, "moveInObject"};
  Link<Label> partNum{this, "partNum"};
  Link<Label> turnRemainingNum{this, "turnRemainingNum"};
  Link<CanvasGroup> conditionDescGroup{this, "conditionDescGroup"};
  Link<Label> conditionDescText{this, "conditionDescText"};
  PictureList conditionSprites{this, "conditionSprites"};
  Tween viewMoveSeq, turnNumSeq, partNumSeq, conditionDescSeq;
};

}  // namespace velumen::Ikusei
