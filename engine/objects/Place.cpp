#include "engine/objects/Place.h"

#include <cmath>
#include <numbers>

#include "engine/objects/Object.h"

namespace velumen {
namespace {

constexpr float kRadians = std::numbers::pi_v<float> / 180;

float WithSignOf(float size, float sign) { return std::copysign(size, sign); }

}  // namespace

Vec2 Place::Matrix::Map(Vec2 point) const {
  return {a * point.x + c * point.y + tx, b * point.x + d * point.y + ty};
}

Place::Matrix Place::Matrix::Times(const Matrix& inner) const {
  const Vec2 origin = Map({inner.tx, inner.ty});
  return {a * inner.a + c * inner.b,
          b * inner.a + d * inner.b,
          a * inner.c + c * inner.d,
          b * inner.c + d * inner.d,
          origin.x,
          origin.y};
}

bool Place::Matrix::CanInvert() const { return std::abs(a * d - b * c) > 1e-12f; }

Place::Matrix Place::Matrix::Inverse() const {
  const float f = 1 / (a * d - b * c);
  return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
}

Place::Matrix Place::LocalMatrix() const {
  const Vec2 local = Local();
  const float width = turn == 0 ? scale.x : scale.x * std::cos(turn * kRadians);
  if (angle == 0) return {width, 0, 0, scale.y, local.x, local.y};
  const float cosine = std::cos(angle * kRadians);
  const float sine = std::sin(angle * kRadians);
  return {cosine * width, sine * width, -sine * scale.y, cosine * scale.y, local.x, local.y};
}

Place::Matrix Place::WorldMatrix() const {
  const Place* above = Parent();
  return above ? above->WorldMatrix().Times(LocalMatrix()) : LocalMatrix();
}

const Place* Place::Parent() const { return object.parent ? &object.parent->place : nullptr; }

Vec2 Place::AnchorSpace() const {
  const Place* above = Parent();
  return above ? above->Size() * (anchor_max - anchor_min) : Vec2{};
}

Vec2 Place::AnchorPoint() const {
  const Place* above = Parent();
  if (!above) return {};
  return above->Size() * (anchor_min + (anchor_max - anchor_min) * pivot - above->pivot);
}

Vec2 Place::Size() const { return AnchorSpace() + size_offset; }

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
  // Seen from its edge or scaled to nothing, it has no direction left to read: it keeps the one it had.
  if (!local.CanInvert()) return;
  const float seen = turn == 0 ? 1 : std::cos(turn * kRadians);
  const float width = WithSignOf(std::hypot(local.a, local.b), scale.x * seen);
  angle = std::atan2(local.b / width, local.a / width) / kRadians;
  scale = {width / seen, (local.a * local.d - local.b * local.c) / width};
}

}  // namespace velumen
