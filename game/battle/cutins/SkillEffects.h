#pragma once

#include <optional>

#include "engine/templates/Link.h"

// What a member's skill did, at the end of its cut-in: a number, or a mark.
namespace velumen {

class CanvasGroup;
class DigitRow;
class Image;
class Label;
struct MissionCharacterInfo;

class MissionMemberSkillCutInEffectInterface : public Component {
 public:
  virtual void Initialize(const MissionCharacterInfo& member) = 0;
  virtual void PlayAnimation() = 0;
};

/// A stamp that names the first buff that is no mere power.
class MissionMemberSkillCutInEffectImage : public MissionMemberSkillCutInEffectInterface {
 public:
  static bool Suits(const MissionCharacterInfo& member);
  void Initialize(const MissionCharacterInfo& member) override;
  void PlayAnimation() override;

 private:
  Link<CanvasGroup> stamp{this, "stamp"};
  Link<Image> effectImage{this, "effectImage"};
  Link<Label> effectText{this, "effectText"};
};

/// The power that the skill adds, or what it takes from the rival if it adds none. Where there is a gauge, it
/// then flies there as a spark.
class MissionMemberSkillCutInEffectNum : public MissionMemberSkillCutInEffectInterface {
 public:
  void Initialize(const MissionCharacterInfo& member) override;
  void PlayAnimation() override;

  /// The left end of the gauge, on the screen.
  std::optional<Vec2> gaugeLeftPos;
  Event<> OnReachedGauge;

 private:
  void RunToGauge();

  Link<CanvasGroup> numImagesParent{this, "numImagesParent"};
  Link<DigitRow> digits{this, "digits"};
  Link<Object> sing{this, "sing"}, caption{this, "caption"};
  Link<Object> gaugeChargeParticle{this, "gaugeChargeParticle"}, gaugeSideParticle{this, "gaugeSideParticle"},
      gaugePointParticle{this, "gaugePointParticle"};
};

}  // namespace velumen
