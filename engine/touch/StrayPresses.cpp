#include "engine/touch/StrayPresses.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/templates/Registered.h"
#include "engine/touch/Handlers.h"
#include "engine/touch/Hits.h"
#include "engine/touch/Input.h"

namespace velumen {
namespace {

const Registered<TakesEveryPress, ClosesWindow> registered;

/// Nobody sees a thing, understands it and presses it within this time,
constexpr double kGlance = 0.3;
/// unless his finger has rested for so long: then he may have waited for it.
constexpr double kJustNow = 0.8;
/// Who taps through a text notices only after a while that something else has come,
constexpr double kLooksUp = 1.5;
/// unless he has paused for so long.
constexpr double kPause = 0.5;
/// Nobody has read a window within this time.
constexpr double kFirstLine = 0.7;
/// A finger that taps again without looking comes down as near as this.
constexpr float kReach = 48;

/// A frame that took long has shown only one picture, and the game's clock counts it so.
double Now() { return Engine::Get().time.game; }

bool IsNear(Vec2 a, Vec2 b) { return std::hypot(a.x - b.x, a.y - b.y) < kReach; }

/// Unlike `==`, tells a control that is gone from none.
bool IsSame(const Ref<Object>& a, const Ref<Object>& b) { return a.Life() == b.Life(); }

}  // namespace

void ClosesWindow::OnStart() { shown_at = Now(); }

bool ClosesWindow::IsUnread() const { return Now() - shown_at < kFirstLine; }

StrayPresses::StrayPresses() { Engine::Get().At(Engine::Step::Drawing).Add(this, &StrayPresses::Look); }

bool StrayPresses::Strays(const Ref<Object>& control, Vec2 at) {
  const bool comes_back = last && IsNear(last->at, at);
  const bool takes_every = control && control->Find<TakesEveryPress>();
  const Ref<ClosesWindow> window = control ? control->Find<ClosesWindow>() : nullptr;
  const bool strays =
      control && !takes_every && ((window && window->IsUnread()) || (comes_back && IsUnseen(control)));
  if (comes_back && (strays || !control)) {  // he still taps at what he pressed there
    last->touched_at = Now();
  } else {
    last = {at, Now(), control, takes_every, control, Now()};
  }
  return strays;
}

bool StrayPresses::IsUnseen(const Ref<Object>& control) const {
  const Ref<Object> now = NearestWith<PressHandler>(TopHitAt(last->at));
  if (control == last->pressed || IsSame(now, last->pressed)) return false;  // that, or its neighbour
  const double rest = Now() - last->touched_at;
  const double in_sight = IsSame(now, last->now) ? Now() - last->since : 0;
  return in_sight < (last->was_reading && rest < kPause ? kLooksUp : kGlance);
}

void StrayPresses::Look() {
  if (!last) return;
  const auto is_there = [this](const Finger& finger) { return IsNear(finger.Position(), last->at); };
  if (std::ranges::any_of(Service<Input>().Fingers(), is_there)) last->touched_at = Now();
  if (!last->was_reading && Now() - last->touched_at > kJustNow) return last.reset();
  const Ref<Object> control = NearestWith<PressHandler>(TopHitAt(last->at));
  if (!IsSame(control, last->now)) last->now = control, last->since = Now();
}

}  // namespace velumen
