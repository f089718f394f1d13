/*
 * Works out sizes, positions and matrices from anchors, offsets, pivot, scale and angles, and
 * turns a world matrix back into such values. Results are not stored: reads climb through the
 * parents on each call, after letting pending layout settle. `Within` does the same sums for a
 * walk downwards, from the parent's matrix and rectangle that the caller passes in.
 */
#include "engine/objects/Place.h"

#include <cmath>
#include <numbers>

#include "engine/objects/Object.h"

namespace velumen {
namespace {

constexpr float kRadians = std::numbers::pi_v<float> / 180;

float WithSignOf(float size, float sign) { return std::copysign(size, sign); }

}  // namespace

void Place::SetSizeOffset(Vec2 to) {
  if (size_offset == to) return;
  size_offset = to;
  NoteResized();
}

void Place::SetAnchors(Vec2 min, Vec2 max) {
  // Only the distance between the anchors affects the size. Moving both from the lower to the
  // upper edge changes the position alone.
  const bool resized = max - min != anchor_max - anchor_min;
  Set(anchor_min, min);
  Set(anchor_max, max);
  if (resized) NoteResized();
}

void Place::SetPivot(Vec2 to) { Set(pivot, to); }

void Place::NoteResized() {
  changes.Note(object, LayoutWatcher::Change::Size);
  for (const auto& child : object.children) {
    // A child whose anchors coincide takes no size from its parent, so the news stops there.
    if (child->place.anchor_min != child->place.anchor_max) child->place.NoteResized();
  }
}

Place::Standing Place::Within(const Standing& parent) const {
  const Vec2 space = anchor_max - anchor_min;
  const Vec2 local = parent.bounds.At(anchor_min + space * pivot) + anchored;
  return {parent.world.Times(MatrixAt(local)), BoundsAt(parent.bounds.Size() * space + size_offset)};
}

Matrix Place::MatrixAt(Vec2 local) const {
  const float width = turn == 0 ? scale.x : scale.x * std::cos(turn * kRadians);
  if (angle == 0) return {width, 0, 0, scale.y, local.x, local.y};
  const float cosine = std::cos(angle * kRadians);
  const float sine = std::sin(angle * kRadians);
  return {cosine * width, sine * width, -sine * scale.y, cosine * scale.y, local.x, local.y};
}

Matrix Place::WorldMatrix() const {
  const Place* above = Parent();
  return above ? above->WorldMatrix().Times(LocalMatrix()) : LocalMatrix();
}

const Place* Place::Parent() const { return object.parent ? &object.parent->place : nullptr; }

Vec2 Place::AnchorSpace() const {
  const Place* above = Parent();
  return above && anchor_min != anchor_max ? above->Size() * (anchor_max - anchor_min) : Vec2{};
}

Vec2 Place::AnchorPoint() const {
  const Place* above = Parent();
  if (!above) return {};
  // With a parent 200 wide, both pivots in the middle and both anchors at 0, this gives 200 * (0 -
  // 0.5) = -100, the left edge as seen from the parent's pivot.
  return above->Size() * (anchor_min + (anchor_max - anchor_min) * pivot - above->pivot);
}

Vec2 Place::Size() const {
  changes.Settle();
  return AnchorSpace() + size_offset;
}

Vec2 Place::Local() const {
  changes.Settle();
  return AnchorPoint() + anchored;
}

Vec2 Place::ToWorld(Vec2 point) const { return WorldMatrix().Map(point); }

Vec2 Place::FromWorld(Vec2 point) const {
  const Matrix world = WorldMatrix();
  return world.CanInvert() ? world.Inverse().Map(point) : Vec2{};
}

Vec2 Place::World() const { return ToWorld({}); }

void Place::SetWorld(Vec2 to) {
  const Place* above = Parent();
  if (!above) return SetLocal(to);
  const Matrix world = above->WorldMatrix();
  if (world.CanInvert()) SetLocal(world.Inverse().Map(to));
}

void Place::SetFrom(const Matrix& world) {
  Matrix local = world;
  if (const Place* above = Parent()) {
    const Matrix outer = above->WorldMatrix();
    if (!outer.CanInvert()) return;
    local = outer.Inverse().Times(world);
  }
  SetLocal({local.tx, local.ty});
  // Angle and scale are written directly below, without `Set`, so the change is noted here.
  changes.Note();
  // Seen from its edge or scaled to nothing, it has no direction left to read: it keeps the one it had.
  if (!local.CanInvert()) return;
  const float seen = turn == 0 ? 1 : std::cos(turn * kRadians);
  // The length alone has lost its sign. For a mirrored object with scale -1 and angle 0, `local.a`
  // is -1: dividing by a width of -1 gives angle 0 again, where a width of 1 would give 180.
  const float width = WithSignOf(std::hypot(local.a, local.b), scale.x * seen);
  angle = std::atan2(local.b / width, local.a / width) / kRadians;
  // The determinant is width times height scale, so dividing by the signed width leaves the height
  // scale with its own sign.
  scale = {width / seen, (local.a * local.d - local.b * local.c) / width};
}

}  // namespace velumen
