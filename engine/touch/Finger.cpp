/*
 * Turns the way of one finger into calls on the press and drag handlers above the graphic it
 * touched. The press fixes `first_hit`, from which later moves look for somebody to drag, even if
 * the press itself was caught or strayed. Once an object other than the pressed one drags,
 * `taken_over` keeps the finger from entering or clicking controls until it is lifted.
 */
#include "engine/touch/Finger.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/touch/Hits.h"
#include "engine/touch/StrayPresses.h"

namespace velumen {
namespace {

// Nearest first. Each search goes on from the parent, so no object comes twice.
template <class Handler>
std::vector<Ref<Object>> AllAboveWith(const Ref<Object>& hit) {
  std::vector<Ref<Object>> all;
  for (Ref<Object> at = NearestWith<Handler>(hit); at; at = NearestWith<Handler>(at->Parent()))
    all.push_back(at);
  return all;
}

}  // namespace

template <class Handler>
void Finger::Send(const Ref<Object>& to, void (Handler::*what)(const PointerEvent&)) const {
  Tell<Handler>(to, [&](Handler& handler) { (handler.*what)(event); });
}

void Finger::Press() {
  first_hit = TopHitAt(event.position);
  // No early end: each drag handler up the tree hears of the press, even after one has caught it.
  for (const Ref<Object>& above : AllAboveWith<DragHandler>(first_hit)) {
    Tell<DragHandler>(above, [&](DragHandler& handler) { taken_over |= handler.CatchesPress(event); });
  }
  if (taken_over) return;
  const Ref<Object> control = NearestWith<PressHandler>(first_hit);
  taken_over = Service<StrayPresses>().Strays(control, event.position);
  if (taken_over) return;
  pressed = control;
  Hover(first_hit);
  Send(pressed, &PressHandler::OnPointerDown);
}

void Finger::MoveTo(Vec2 to) {
  if (to == event.position) return;
  event.delta = to - event.position;
  event.position = to;
  if (!dragged) ConsiderDrag();
  Send(dragged, &DragHandler::OnDrag);
  if (!taken_over) Hover(TopHitAt(to));
}

void Finger::Lift(bool may_click) {
  event.delta = {};
  // Asked before `EndPress`, which empties `pressed`.
  const bool is_over = may_click && pressed && NearestWith<PressHandler>(TopHitAt(event.position)) == pressed;
  const Ref<Object> clicked = is_over ? pressed : nullptr;
  EndPress();
  Send(clicked, &PressHandler::OnPointerClick);
  Send(dragged, &DragHandler::OnEndDrag);
  Hover(nullptr);
}

// Emptied before the call, so a lift after a drag took over tells no second `OnPointerUp`.
void Finger::EndPress() { Send(std::exchange(pressed, nullptr), &PressHandler::OnPointerUp); }

void Finger::Hover(const Ref<Object>& hit) {
  // What is in both lists hears nothing, so sliding about within a control does not leave it.
  const std::vector<Ref<Object>> before = std::exchange(entered, AllAboveWith<PressHandler>(hit));
  for (const Ref<Object>& left : before) {
    if (!std::ranges::count(entered, left)) Send(left, &PressHandler::OnPointerExit);
  }
  for (const Ref<Object>& reached : entered) {
    if (!std::ranges::count(before, reached)) Send(reached, &PressHandler::OnPointerEnter);
  }
}

void Finger::ConsiderDrag() {
  const std::vector<Ref<Object>> candidates = AllAboveWith<DragHandler>(first_hit);
  if (candidates.empty()) return;
  const Vec2 way = event.position - event.press_position;
  const auto willing = std::ranges::find_if(candidates, [&](const Ref<Object>& candidate) {
    return ActiveHandler<DragHandler>(*candidate)->WantsDrag(way);
  });
  // Where nobody wants this way, the nearest gets it. With a threshold of 10, a way of (0, 8) is
  // too short and (6, 8) is enough.
  const Ref<Object> chosen = willing != candidates.end() ? *willing : candidates.front();
  if (std::hypot(way.x, way.y) < ActiveHandler<DragHandler>(*chosen)->DragThreshold()) return;

  dragged = chosen;
  // An object that handles both keeps its press, and may still be clicked after the drag.
  if (dragged != pressed) {
    taken_over = true;
    EndPress();
    Hover(nullptr);
  }
  Send(dragged, &DragHandler::OnBeginDrag);
}

}  // namespace velumen
