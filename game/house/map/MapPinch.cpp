/*
 * Zooms the map's frame between 1 and 2 and keeps the dragged content from leaving it.
 */
#include "game/house/map/MapPinch.h"

#include <algorithm>

#include "engine/templates/Registered.h"

namespace velumen {
namespace {

const Registered<MapPinch> registered;

constexpr float m_miniScale = 1, m_maxScale = 2, m_defaultWH = 720;
constexpr float kDragShare = 1.0f / 3;

}  // namespace

void MapPinch::ResetScale() { SetZoom(1); }

void MapPinch::DragBy(Vec2 way) { DragChangedPos(way * kDragShare); }

void MapPinch::ZoomBy(float change) { SetZoom(size_rect->place.Scale().x + change); }

void MapPinch::SetZoom(float scale) {
  scale = std::clamp(scale, m_miniScale, m_maxScale);
  size_rect->place.SetScale(scale);
  // The size shrinks as the scale grows, so the frame covers the same area: 360 at scale 2 is
  // still 720 wide.
  size_rect->place.SetSize({m_defaultWH / scale, m_defaultWH / scale});
  DragChangedPos({});
}

void MapPinch::DragChangedPos(Vec2 delta) {
  // Content 740 wide may move 10 either way at scale 1, and 190 at scale 2.
  const Vec2 spare = (TargetObj->place.Size() - size_rect->place.Size()) * 0.5f;
  TargetObj->place.SetLocal(Within(TargetObj->place.Local() + delta, spare));
}

}  // namespace velumen
