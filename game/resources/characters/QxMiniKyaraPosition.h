#pragma once

#include "engine/objects/Object.h"

namespace velumen {

/// Where a mini character's head and the middle of its body are just now: from its feet, and without its
/// scale. `kyara->Node().FindBelow<QxMiniKyaraPosition>()`. A bone that the figure lacks is logged and gives
/// 0.
class QxMiniKyaraPosition : public Component {
 public:
  enum class Bone { Head, CenterBody };

  Vec2 GetPositionOfBone(Bone bone) const;
  float GetPositionXOfBone(Bone bone) const { return GetPositionOfBone(bone).x; }
  float GetPositionYOfBone(Bone bone) const { return GetPositionOfBone(bone).y; }
  float GetDiffX(Bone first, Bone second) const;
  /// An object that follows the bone, or none.
  Ref<Object> GetTransformBone(Bone bone) const;
};

}  // namespace velumen
