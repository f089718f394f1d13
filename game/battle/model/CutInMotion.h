#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Vec2.h"
#include "engine/time/Ease.h"
#include "game/battle/model/BattleTypes.h"
#include "game/data/Ids.h"

// The camera work of the cut-ins, as the tables and the Disasters' data write it: keys between "@", their
// values between "#". Times are frames, 30 a second; places are in the units of a stage (Cameraman.h).
namespace velumen {

/// "timing#x#y#duration#ease"
struct CutInPositionInfo {
  int timing = 0;
  Vec2 pos;
  int duration = 0;
  Ease ease{};
  friend bool operator==(const CutInPositionInfo&, const CutInPositionInfo&) = default;
};
using SkillMagicCirclePosInfo = CutInPositionInfo;

/// "timing#scale#duration#ease"
struct CutInScaleInfo {
  int timing = 0;
  float scale = 1;
  int duration = 0;
  Ease ease{};
  friend bool operator==(const CutInScaleInfo&, const CutInScaleInfo&) = default;
};

/// "frame#alpha", with an alpha from 0 to 255.
struct AuraFadeInfo {
  int targetFlame = 0;
  int alpha = 0;
};

/// These two keep the keys that stand before a faulty one,
std::vector<CutInPositionInfo> GetCutInPositionInfo(std::string_view text);
std::vector<CutInScaleInfo> GetCutInSizeInfo(std::string_view text);
/// and these give none then.
std::vector<AuraFadeInfo> GetAuraFadeInfo(std::string_view text);
std::vector<SkillMagicCirclePosInfo> GetSkillMagicCirclePosInfo(std::string_view text);

/// How a mini character's skill is filmed.
struct MemberCutInMotionInfo {
  std::vector<CutInPositionInfo> positionInfos;
  std::vector<CutInScaleInfo> sizeInfos, magicCircleScaleInfos;
  int shakeTiming = 0;
  int flash_timing = 0;  ///< 0 for the usual moment
  std::vector<AuraFadeInfo> auraFadeInfos;
  std::vector<SkillMagicCirclePosInfo> skillMagicCirclePosInfos;
  bool skill_motion_trigger = false;  ///< a leader who has a motion of its own
};

MemberCutInMotionInfo GetMemberCutInMotionInfo(MissionCharaId id);

/// A mini character's small attack: "x#y#charge#launch", and "#1" if the magic stays where it is.
struct AttackParticleInfo {
  Vec2 pos{0.8f, 0.58f};
  float charge = 0.2f, launch = 0.45f;  ///< in seconds
  SmallAttackMoveType move = SmallAttackMoveType::Normal;
};

/// A faulty text gives the defaults.
AttackParticleInfo GetAttackParticleInfo(std::string_view text, MissionCharaId of);
AttackParticleInfo GetAttackParticleInfo(MissionCharaId id);

}  // namespace velumen
