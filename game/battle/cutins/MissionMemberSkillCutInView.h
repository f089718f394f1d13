#pragma once

#include <span>

#include "game/battle/model/MissionCharacterInfo.h"
#include "game/battle/rig/Cameraman.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;
class MiniCloseUp;
class MissionMemberSkillCutInEffectInterface;

/// Sweeps past a member's face, then follows the keys of its table while it casts.
class MissionMemberSkillCameraman : public Cameraman {
 public:
  void Initialize(const MissionCharacterInfo& member);
  void PlayAnimation();

 private:
  void FadeAura();

  Link<MiniCloseUp> miniChara{this, "miniChara"};
  Link<Object> bgParticleParent{this, "bgParticleParent"}, skillParticleParent{this, "skillParticleParent"};
  Link<Object> mahoujin{this, "mahoujin"}, mahoujinParticleParent{this, "mahoujinParticleParent"};
  Ref<Object> bgParticle, mahoujinParticle, skillParticle;
  MemberCutInMotionInfo motion;
};

/// The band of one position, in which its members' skills are shown one after the other, 3 s each.
class MissionMemberSkillCutInView : public Component {
 public:
  static constexpr float LandCutInHeight = 460, SkyMarineCutInHeight = 410, SkyMarineIphoneXCutInHeight = 550;

  /// True once it hides its position, false when it begins to close.
  Event<bool> OnCovers;
  /// That member's power has flown into the gauge.
  Event<PositionOrderType> OnReachedGauge;

  /// The members of one position whose skills fire, in the order of their phases. At least one.
  void Initialize(std::span<const MissionCharacterInfo> members);
  /// For a mission: each cut-in ends with what the skill did. `gauge` is a point of the screen.
  void ShowEffects(std::optional<Vec2> gauge);
  void PlayAnimation(BattlePhaseType phase);

 private:
  struct Turn {
    MissionCharacterInfo member;
    Ref<MissionMemberSkillCameraman> cameraman;
    Ref<MissionMemberSkillCutInEffectInterface> effect;
  };

  void Open(const Turn& turn);
  void MoveEdges(float part);
  void SlideSashes();

  Link<Object> band{this, "band"}, maskObj{this, "maskObj"}, pictures{this, "pictures"};
  Link<Object> skillName{this, "skillName"}, textStarParticle{this, "textStarParticle"};
  Link<Label> skillNameText{this, "skillNameText"};
  Link<Object> upEdge{this, "upEdge"}, downEdge{this, "downEdge"};
  Link<Image> cutInObiTop{this, "cutInObiTop"}, cutInObiUnder{this, "cutInObiUnder"};
  TemplateLink cameramanPrefab{this, "cameramanPrefab"}, powerNumPrefab{this, "powerNumPrefab"},
      effectImagePrefab{this, "effectImagePrefab"};
  std::vector<Turn> turns;
  float height = LandCutInHeight;
};

}  // namespace velumen
