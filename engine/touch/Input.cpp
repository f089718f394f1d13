/*
 * Queues what the window reports and plays it back in order in the input step of each frame.
 * `Step` takes reports from the front until one has to wait for the next frame; `Deliver` then
 * adds, moves or lifts a `Finger`, which calls the handlers itself. The first finger also sets the
 * state that others ask for, such as `position` and the row of presses.
 */
#include "engine/touch/Input.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/touch/Hits.h"

namespace velumen {

Input::Input() { Engine::Get().At(Engine::Step::Input).Add(this, &Input::Step); }

// Holds the scene instead of a flag: the reference empties when the scene goes.
void Input::SetMultiTouch(bool on) { multi_touch_scene = on ? Engine::Get().scenes.Current() : nullptr; }

void Input::Queue(const Report& report) {
  // One NaN or infinity spoils the whole sum, so a single test covers all three.
  if (!std::isfinite(report.at.x + report.at.y + report.steps)) return;
  // A mouse reports many times a frame; only where it got to matters.
  const bool moves_on = report.deed == Deed::Move && !reports.empty() && reports.back().deed == Deed::Move &&
                        reports.back().finger == report.finger;
  if (moves_on) reports.pop_back();
  reports.push_back(report);
}

void Input::Step() {
  went_down = went_up = false;
  std::vector<int> changed;  // the fingers that went down or up in this frame
  bool any_key = false;
  while (!reports.empty()) {
    const Report report = reports.front();
    if (report.deed == Deed::Press || report.deed == Deed::Release) {
      // It stays at the front and all behind it waits too: press, release, press, release of one
      // finger take four frames.
      if (std::ranges::count(changed, report.finger)) return;
      changed.push_back(report.finger);
    }
    // What one key opens must be there for the next.
    if (report.deed == Deed::Key && std::exchange(any_key, true)) return;
    reports.pop_front();
    Deliver(report);
  }
}

void Input::Deliver(const Report& report) {
  switch (report.deed) {
    case Deed::Press:
      return Put(report);
    case Deed::Move:
    case Deed::Release:
      // With no finger down, the mouse still moves `position`.
      if (report.finger == first_finger || fingers.empty()) position = report.at;
      // A release moves the finger first, so that drag and hover reach its last point before it is
      // lifted.
      if (const auto finger = Find(report.finger); finger != fingers.end()) finger->MoveTo(report.at);
      if (report.deed == Deed::Release) Lift(report.finger, true);
      return;
    case Deed::Wheel:
      return Turn(report);
    case Deed::Key:
      return OnKey.Fire(report.key);
    // The newest goes first. `Lift` takes it out of `fingers`, which ends the loop.
    case Deed::Cancel:
      while (!fingers.empty()) Lift(fingers.back().Id(), false);
  }
}

void Input::Put(const Report& report) {
  Lift(report.finger, false);  // its release got lost
  if (fingers.empty()) {
    first_finger = report.finger;
    first_held = went_down = true;
    position = report.at;
    NotePress();
  } else if (!IsMultiTouch()) {
    // Without an entry in `fingers`, its later moves and its release reach no handler.
    return;
  }
  fingers.emplace_back(report.finger, report.at).Press();
}

void Input::NotePress() {
  constexpr double kPause = 1.2;
  constexpr float kReach = 48;
  const double now = Engine::Get().time.game;
  const Vec2 way = position - row.place;
  // Presses at 10, 11 and 12 s on one place leave `first` at 10; one at 13.5 s starts a new row.
  // The way is measured from the press before, not from the first of the row.
  if (now - row.last > kPause || std::hypot(way.x, way.y) > kReach) row.first = now;
  row.last = now;
  row.place = position;
}

void Input::Lift(int id, bool may_click) {
  const auto found = Find(id);
  if (found == fingers.end()) return;
  // Taken out before it is lifted: a handler that asks `Fingers()` meanwhile no longer finds it.
  Finger finger = std::move(*found);
  fingers.erase(found);
  if (id == first_finger && std::exchange(first_held, false)) went_up = true;
  finger.Lift(may_click);
}

void Input::Turn(const Report& report) {
  const PointerEvent event{0, report.at, report.at};
  Tell<WheelHandler>(NearestWith<WheelHandler>(TopHitAt(report.at)),
                     [&](WheelHandler& handler) { handler.OnWheel(event, report.steps); });
}

std::vector<Finger>::iterator Input::Find(int finger) {
  return std::ranges::find(fingers, finger, &Finger::Id);
}

}  // namespace velumen
