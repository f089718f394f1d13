/*
 * Finds the object that follows a bone of the figure and reads its local place. Both measuring
 * methods go through `GetTransformBone`, so a missing bone is logged there and counts as zero.
 */
#include "game/resources/characters/QxMiniKyaraPosition.h"

#include "engine/base/Log.h"
#include "engine/figures/Figure.h"

namespace velumen {

Ref<Object> QxMiniKyaraPosition::GetTransformBone(Bone bone) const {
  const std::string part = bone == Bone::Head ? "head" : "chest";
  Figure& figure = *Node().Find<Figure>();
  Ref<Object> found = figure.Bone(part);
  if (!found && bone == Bone::CenterBody) found = figure.Bone("body");  // of a beast or a Disaster
  if (!found) log::Error("the bone '" + part + "' of '" + Node().Path() + "' is not set");
  return found;
}

Vec2 QxMiniKyaraPosition::GetPositionOfBone(Bone bone) const {
  const Ref<Object> found = GetTransformBone(bone);
  return found ? found->place.Local() : Vec2{};
}

float QxMiniKyaraPosition::GetDiffX(Bone first, Bone second) const {
  const Ref<Object> one = GetTransformBone(first), other = GetTransformBone(second);
  // With x at 3 and 1 the result is 2; if either bone is missing it is 0, not the x of the other.
  return one && other ? one->place.Local().x - other->place.Local().x : 0;
}

}  // namespace velumen
