#include "engine/touch/StrayPresses.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Stage.h"
#include "engine/templates/Registered.h"
#include "engine/touch/Handlers.h"
#include "engine/touch/Hits.h"
#include "engine/touch/Input.h"

namespace velumen {
namespace {

const Registered<TakesEveryPress, ClosesWindow> registered;

/// Nobody sees a thing, understands it and presses it within this time.
constexpr double kGlance = 0.3;
/// Nor does he read a window, and so mean to close it, within this one.
constexpr double kGlanceAtWindow = 0.8;
/// But whose finger has rested for so long may have waited for the thing.
constexpr double kHasty = 0.8;
/// Who taps through a text notices only after a while that something else has come,
constexpr double kFirstRead = 1.5;
/// unless he paused for so long. Even then he doesn't mean to close a window that he can't have begun to
/// read, as a tap beside it would.
constexpr double kPause = 0.45;
/// Who has tapped on at one place, so often, on what needs no aim goes on in his beat: he means what lay on
/// top, not the button that it has left behind, nor the first one of another scene.
constexpr int kBeats = 3;
/// But he has looked up after so much longer a rest, or after so many seconds.
constexpr double kOffBeat = 1.5, kLookedUp = 3;
/// A finger that taps again without looking comes down as near as this.
constexpr float kReach = 48;
/// For how long the last place of the finger counts; those before it only for two thumbs that drum on two
/// buttons.
constexpr double kRemembered = 5, kDrumming = 0.8;

bool CoversAll(const Object& control) {
  const Rect screen = Service<Screen>().Bounds();
  return ScreenBounds(control).Within(screen).Area() > 0.99f * screen.Area();
}

/// Below the one on top.
std::vector<Ref<Object>> ControlsUnder(Vec2 at) {
  std::vector<Ref<Object>> controls;
  for (const Ref<Graphic>& hit : GraphicsAt(at)) controls.push_back(NearestWith<PressHandler>(&hit->Node()));
  return controls;
}

bool IsNear(Vec2 a, Vec2 b) { return std::hypot(a.x - b.x, a.y - b.y) < kReach; }

}  // namespace

StrayPresses::StrayPresses() { Engine::Get().At(Engine::Step::Drawing).Add(this, &StrayPresses::Look); }

bool StrayPresses::Strays(const Ref<Object>& control, Vec2 at) {
  const bool takes_every = control && control->Find<TakesEveryPress>();
  const bool needs_no_aim = takes_every || (control && control->Find<ClosesWindow>());
  Beat beat;
  const auto spot = std::ranges::find_if(spots, [&](const Spot& known) { return IsNear(known.at, at); });
  if (spot != spots.end()) {
    const double rest = clock - std::exchange(spot->touched_at, clock), in_sight = clock - spot->since;
    beat = spot->beat;
    const double usual_rest = std::max(beat.last_rest, beat.rest_before);
    const bool goes_on = beat.presses >= kBeats && rest < std::min(kOffBeat * usual_rest, kLookedUp);
    beat.rest_before = std::exchange(beat.last_rest, rest);
    if (!control) {  // impatient, while something loads
      if (beat.presses > 0) spot->beat = {beat.presses + 1, beat.last_rest, beat.rest_before, {}};
      return false;
    }
    const bool all_is_new = std::ranges::count(beat.under, nullptr) == std::ssize(beat.under);
    if (goes_on && !needs_no_aim && (all_is_new || std::ranges::count(beat.under, control))) {
      spot->beat = {};  // the next one is meant
      return true;
    }
    const bool is_new = !takes_every && control != spot->pressed && spot->now != spot->pressed;
    const auto reads_on = [&] {
      return spot->was_reading && in_sight < kFirstRead && (rest < kPause || CoversAll(*control));
    };
    const bool is_unread = in_sight < kGlanceAtWindow && control->Find<ClosesWindow>();
    const bool is_hasty = in_sight < kGlance && (spot->was_reading || rest < kHasty);
    if (is_new && (is_hasty || is_unread || reads_on())) return true;
    spots.erase(spot);
  }
  spots.push_back({at, clock, control, takes_every, control, clock});
  if (needs_no_aim)
    spots.back().beat = {beat.presses + 1, beat.last_rest, beat.rest_before, ControlsUnder(at)};
  return false;
}

void StrayPresses::Look() {
  constexpr double kOnePicture = 0.1;
  const double now = Engine::Get().time.real;
  clock += std::min(now - std::exchange(last_frame, now), kOnePicture);
  for (Spot& spot : spots) {
    const auto is_there = [&](const Finger& finger) { return IsNear(finger.Position(), spot.at); };
    if (std::ranges::any_of(Service<Input>().Fingers(), is_there)) spot.touched_at = clock;
  }
  std::erase_if(spots, [&, last = spots.empty() ? Vec2{} : spots.back().at](const Spot& spot) {
    return clock - spot.touched_at > (spot.at == last ? kRemembered : kDrumming);
  });
  for (Spot& spot : spots) {
    const Ref<Object> control = NearestWith<PressHandler>(TopHitAt(spot.at));
    if (control != spot.now) spot.now = control, spot.since = clock;
  }
}

}  // namespace velumen
