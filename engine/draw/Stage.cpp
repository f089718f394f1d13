/*
 * Turns the object tree into a flat drawing list and answers touches from it. `Items` settles
 * pending changes and, if the change count has moved on, empties its lists and walks down from the
 * top object; active components add graphics and masks on the way. `GraphicsAt` reads the list
 * backwards. The clip and stencil indices in an item belong to the same walk as the item.
 */
#include "engine/draw/Stage.h"

#include "engine/Engine.h"
#include "engine/draw/Camera.h"

namespace velumen {
namespace {

// A matrix without an inverse, as from a scale of 0, is never hit.
bool Hits(const Matrix& to_screen, const Rect& rect, Vec2 point) {
  return !rect.IsEmpty() && to_screen.CanInvert() && rect.Contains(to_screen.Inverse().Map(point));
}

}  // namespace

const std::vector<Stage::Item>& Stage::Items() {
  Engine& engine = Engine::Get();
  engine.changes.Settle();
  if (made_at == engine.changes.Count()) return items;
  items.clear();
  clips.clear();
  stencils.clear();
  Walk(engine.Top(), {.stage = this});
  const auto lower = [](const Item& a, const Item& b) { return a.here.order < b.here.order; };
  // Equal orders must stay in tree order, so the sort is stable.
  if (!std::is_sorted(items.begin(), items.end(), lower)) std::stable_sort(items.begin(), items.end(), lower);
  made_at = engine.changes.Count();
  return items;
}

void Stage::Walk(const Object& object, Surroundings here) {
  here.standing = object.place.Within(here.standing);
  object.EachComponent([&](Component& component) {
    if (component.IsActive()) component.Surround(here);
  });
  int clip = static_cast<int>(clips.size());
  int stencil = static_cast<int>(stencils.size());
  object.EachComponent([&](Component& component) {
    if (component.IsActive()) component.Appear(here);
  });
  // Items of this object already hold the old clip, so a new mask cuts only the children. If 3 and
  // 4 are new under clip 1, 3 gets outer 1, 4 gets outer 3, and the children start at 4.
  for (; clip < std::ssize(clips); ++clip) clips[clip].outer = std::exchange(here.clip, clip);
  for (; stencil < std::ssize(stencils); ++stencil) here.sprite_mask = stencil;
  object.EachChild([&](const Object& child) {
    if (child.IsActive()) Walk(child, here);
  });
}

void Stage::Add(Graphic& graphic, const Surroundings& here) {
  items.push_back({&graphic, here});
  items.back().here.order = graphic.GetOrder().Within(here.order);
}

std::vector<Ref<Graphic>> GraphicsAt(Vec2 point) {
  Stage& stage = Service<Stage>();
  const std::vector<Stage::Item>& items = stage.Items();
  const Matrix scene = Camera::WorldToScreen(), overlay = Camera::OverlayToScreen();
  std::vector<Ref<Graphic>> hits;
  for (auto item = items.rbegin(); item != items.rend(); ++item) {
    const Surroundings& here = item->here;
    if (!here.takes_touches || !item->graphic->TakesTouches()) continue;
    const Matrix& view = here.overlay ? overlay : scene;
    bool hit = Hits(view.Times(here.standing.world), here.standing.bounds, point);
    for (int at = here.clip; hit && at != Surroundings::kNone; at = stage.Clips()[at].outer) {
      hit = Hits(view.Times(stage.Clips()[at].world), stage.Clips()[at].rect, point);
    }
    if (hit) hits.emplace_back(item->graphic);
  }
  return hits;
}

}  // namespace velumen
