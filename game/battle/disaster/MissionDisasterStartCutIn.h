#pragma once

#include "game/battle/model/DisasterCutInData.h"
#include "game/battle/rig/Cameraman.h"

namespace velumen {

struct BattleDisaster;
class DisasterCloseUp;
class Image;
class Label;

/// A Disaster's entrance: it stands frozen while the camera finds it, then stirs. It covers the screen from
/// 0.33 s to 2.87 s.
class MissionDisasterStartCutIn : public Component {
 public:
  void Initialize(const BattleDisaster& shown);
  void PlayAnimation();
  void SkipToResult() { Node().SetActive(false); }

 private:
  static constexpr float baseCameraSize = 5;

  void Switch();
  void Stir();

  Link<Cameraman> cameraman{this, "cameraman"};
  Link<Image> curtain{this, "curtain"};
  Link<DisasterCloseUp> disaster{this, "disaster"};
  Link<Object> innerParent{this, "innerParent"}, tag{this, "tag"};
  Link<Label> nameText{this, "nameText"};
  std::vector<Ref<Object>> innerCutInParticle;
  Ref<Object> switchingParticle;
  DisasterStartData data;
};

}  // namespace velumen
