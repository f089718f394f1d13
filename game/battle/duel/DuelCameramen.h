#pragma once

#include <span>

#include "game/battle/model/DisasterCutInData.h"
#include "game/battle/model/MissionCharacterInfo.h"
#include "game/battle/rig/Cameraman.h"

// The halves of the leaders' duel. Both run on one clock, so they flash, zoom and fire together.
namespace velumen {

struct BattleDisaster;
class CloseUp;
class DisasterCloseUp;
class Image;
class MiniCloseUp;

/// What both kinds of half do alike: the team's charge, the flash, the curtains, the beam's glare.
class DuelCameraman : public Cameraman {
 public:
  /// When the beams are fired.
  static const float kBeamTime;

  virtual void PlayAnimation() = 0;

 protected:
  static constexpr float baseCameraSize = 2.5f;

  void PlayCommon(const Ref<CloseUp>& subject);
  /// The strong shake now, the weak one a second later.
  void Quake();

  Link<Object> background{this, "background"}, mainObject{this, "mainObject"};
  Link<Object> chargeParent{this, "chargeParent"}, chargeLeaderParent{this, "chargeLeaderParent"};
  Links<Object> chargeSlots{this, "chargeSlot"};
  std::vector<Ref<Object>> chargeParticleList;
  Ref<Object> chargeLeaderParticle;

 private:
  Link<Image> whiteCurtain{this, "whiteCurtain"}, blackCurtain{this, "blackCurtain"};
  Link<Object> beamFade{this, "beamFade"};
};

/// A leader gathers its team's magic, is seen from very near, and fires. The rival's is a mirror image.
class MissionLeaderBattleCameraman : public DuelCameraman {
 public:
  /// `team` is dealt out to the nine places that the magic comes from.
  void Initialize(const MissionCharacterInfo& leader, std::span<const MissionCharacterInfo> team);
  void PlayAnimation() override;

  /// The part of its motion "attack" at which a leader holds still to fire.
  static float StopTime(CharaId chara, Rarity rarity);

 private:
  void MovePanel(Vec2 to, float scale, float seconds);
  void StepBack();

  Link<MiniCloseUp> chara{this, "chara"};
  Link<Object> panel{this, "panel"}, wandParent{this, "wandParent"};
  Link<Object> footMahoujin{this, "footMahoujin"}, footMahoujinParent{this, "footMahoujinParent"};
  Link<Object> beamMahoujin{this, "beamMahoujin"}, beamMahoujinParent{this, "beamMahoujinParent"};
  Link<Object> beamParent{this, "beamParent"}, dust{this, "dust"};
  Ref<Object> footMahoujinParticle, beamMahoujinParticle, beamParticle, wandParticle;
  bool is_own = true;
  float stop_time = 0;
};

/// A Disaster in the upper half, filmed as its data says.
class MissionDisasterLeaderBattleCameraman : public DuelCameraman {
 public:
  void Initialize(const BattleDisaster& shown);
  void PlayAnimation() override;

 private:
  Link<DisasterCloseUp> disaster{this, "disaster"};
  Link<Image> backdrop{this, "backdrop"};
  Link<Object> dustParent{this, "dustParent"}, beamParent{this, "beamParent"};
  Ref<Object> mainParticle, eyeParticle, dustParticle;
  DisasterLeaderBattleData data;
};

}  // namespace velumen
