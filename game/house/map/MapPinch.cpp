#include "game/house/map/MapPinch.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/templates/Registered.h"
#include "engine/touch/Input.h"

namespace velumen {
namespace {

const Registered<MapPinch> registered;

constexpr float m_miniScale = 1, m_maxScale = 2, m_defaultWH = 720;
/// Fingers that spread by this much add 1 to the zoom.
constexpr float kPinchWay = 800;
constexpr float kWheelZoom = 0.1f, kDragShare = 1.0f / 3;

}  // namespace

void MapPinch::ResetScale() { SetZoom(1); }

void MapPinch::OnFrame() {
  const std::vector<Finger>& fingers = Service<Input>().Fingers();
  if (fingers.size() != 1) is_pinching = !fingers.empty();
  const Vec2 apart = fingers.size() < 2 ? Vec2{} : fingers[0].Position() - fingers[1].Position();
  const float distance = std::hypot(apart.x, apart.y), before = std::exchange(prevDist, distance);
  if (distance > 0 && before > 0) SetZoom(size_rect->place.Scale().x + (distance - before) / kPinchWay);
}

void MapPinch::OnDisable() {
  prevDist = 0;
  is_pinching = false;
}

void MapPinch::OnWheel(const PointerEvent&, float steps) {
  SetZoom(size_rect->place.Scale().x + steps * kWheelZoom);
}

void MapPinch::OnDrag(const PointerEvent& event) {
  if (Service<Input>().Fingers().size() > 1) return;
  DragChangedPos(event.delta * kDragShare);
}

void MapPinch::SetZoom(float scale) {
  scale = std::clamp(scale, m_miniScale, m_maxScale);
  size_rect->place.SetScale(scale);
  size_rect->place.SetSize({m_defaultWH / scale, m_defaultWH / scale});
  DragChangedPos({});
}

void MapPinch::DragChangedPos(Vec2 delta) {
  const Vec2 half = (TargetObj->place.Size() - size_rect->place.Size()) * 0.5f;
  const Vec2 to = TargetObj->place.Local() + delta;
  TargetObj->place.SetLocal({std::clamp(to.x, -half.x, half.x), std::clamp(to.y, -half.y, half.y)});
}

}  // namespace velumen
