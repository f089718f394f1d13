#pragma once

#include "game/battle/model/DisasterCutInData.h"
#include "game/battle/rig/Cameraman.h"

namespace velumen {

struct BattleDisaster;
class CanvasGroup;
class DigitRow;
class DisasterCloseUp;
class Image;

/// What the battle did to the Disaster, in digits that fly together.
class MissionDisasterDamageNum : public Component {
 public:
  /// Below 0 nothing is shown.
  void Initialize(int damage);
  void PlayAnimation();

 private:
  Link<CanvasGroup> numImagesParent{this, "numImagesParent"};
  Link<DigitRow> digits{this, "digits"};
  bool is_shown = false;
};

/// The Disaster darkens, and then fades away or comes back in its next form. One that keeps its form has no
/// such cut-in: nothing happens then.
class MissionDisasterClosingCutIn : public Component {
 public:
  void Initialize(const BattleDisaster& shown);
  void PlayAnimation();
  void SkipToResult() { Node().SetActive(false); }

 private:
  static constexpr float baseCameraSize = 5;

  void TintTo(Color to, float seconds);

  Link<CanvasGroup> whole{this, "whole"};
  Link<Cameraman> cameraman{this, "cameraman"};
  Link<Image> curtain{this, "curtain"};
  Link<DisasterCloseUp> beforeDisaster{this, "beforeDisaster"}, afterDisaster{this, "afterDisaster"};
  Link<Object> particleParent{this, "particleParent"}, remains{this, "remains"};
  Link<MissionDisasterDamageNum> damageNum{this, "damageNum"};
  std::vector<Ref<Object>> particle;
  Ref<Object> switchingParticle;
  DisasterClosingData data;
  DisasterDisappearCutinType type{};
  std::string damageSound;
  Color tint;
};

}  // namespace velumen
