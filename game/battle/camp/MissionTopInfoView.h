#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class Image;

enum class MissionEffectType { ParameterUp = 1, SkillUp, Disabled };

/// A badge with an arrow that keeps bobbing.
class MissionTopInfoEffectObj : public Component {
 public:
  void Initialize(MissionEffectType type);
  void PlayAnimation();

 private:
  Link<Image> effectImage{this, "effectImage"};
  Link<Object> upImage{this, "upImage"};
  PictureList effectSprites{this, "effectSprites"};
};

/// A bar for the top of the screen that fills after the leader's skill. The battle does not use it today.
class MissionTopInfoView : public Component {
 public:
  void Initialize();
  void PlayAnimation();
  void Hide() { Node().SetActive(false); }

 private:
  Link<Object> redBarImage{this, "redBarImage"};
  Link<Image> glow{this, "glow"};
  Link<MissionTopInfoEffectObj> leaderSkillEffectObj{this, "leaderSkillEffectObj"};
  float originalBarWidth = 0;
};

}  // namespace velumen
