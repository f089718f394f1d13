/*
 * Plays a finger and keys against the running engine. A name is looked up among the active
 * objects, `Reach` turns the object into a screen point or throws the reason why a finger can't
 * use it, and `Put`, `Move` and `Lift` feed finger 0 at that point. Frames are played in between,
 * so the engine gets to see each state of the input.
 */
#include "engine/testing/Player.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Screen.h"
#include "engine/touch/Hits.h"

namespace velumen::player {
namespace {

constexpr double kFrame = 1.0 / 60;

void PlayFrame() { Engine::Get().Frame(kFrame); }

// An inactive object hides its whole branch. The first test is a cheap one that spares most
// objects the building of their path. The slashes make names match whole: "filter/closeButton"
// does not fit the path "bigfilter/closeButton".
void Gather(Object& object, std::string_view name, std::vector<Ref<Object>>& found) {
  if (!object.IsActive()) return;
  const bool may_fit = !object.name.empty() && name.ends_with(object.name);
  if (may_fit && ("/" + object.Path()).ends_with("/" + std::string(name))) found.emplace_back(&object);
  object.EachChild([&](Object& child) { Gather(child, name, found); });
}

// A hit on something inside the object, such as the label of a button, counts, so the search
// climbs from what was hit through its parents.
bool IsReached(const Ref<Object>& object) {
  if (!Service<Screen>().Bounds().Contains(PointOf(object))) return false;
  Ref<Object> hit = TopHitAt(PointOf(object));
  while (hit && hit != object) hit = hit->Parent();
  return bool(hit);
}

// If a finger reaches none of those found, the last one is given all the same, so that `Reach` can
// say what is in the way. Null means that no active object fits.
Ref<Object> Search(std::string_view name) {
  std::vector<Ref<Object>> found;
  Gather(Engine::Get().Top(), name, found);
  const auto reached = std::ranges::find_if(found, IsReached);
  return reached != found.end() ? *reached : found.empty() ? nullptr : found.back();
}

Vec2 Reach(const Ref<Object>& object) {
  const Vec2 point = PointOf(object);
  const std::string which = "'" + object->Path() + "' ";
  if (!Service<Screen>().Bounds().Contains(point)) throw std::runtime_error(which + "is off the screen");
  if (!IsReached(object)) {
    // The point is on the screen here, so `IsReached` failed either because something else was hit
    // or because nothing was.
    const Ref<Object> cover = TopHitAt(point);
    throw std::runtime_error(which + (cover ? "is covered by '" + cover->Path() + "'" : "takes no touches"));
  }
  if (!CanvasGroup::AllowsInteraction(*object)) throw std::runtime_error(which + "is not interactable");
  return point;
}

void Lift(Vec2 at, double after) {
  Engine::Get().Play(after);
  Service<Input>().Release(0, at);
  PlayFrame();
}

void Put(Vec2 at) {
  Service<Input>().Press(0, at);
  PlayFrame();
}

}  // namespace

Vec2 PointOf(const Ref<Object>& object) { return ToScreen(*object, object->place.Bounds().At({0.5f, 0.5f})); }

Ref<Object> Find(std::string_view name) {
  const Ref<Object> found = Search(name);
  if (!found) throw std::runtime_error("no active object is named '" + std::string(name) + "'");
  return found;
}

bool CanTouch(std::string_view name) {
  const Ref<Object> found = Search(name);
  return found && IsReached(found) && CanvasGroup::AllowsInteraction(*found);
}

void Tap(std::string_view name) { Tap(Find(name)); }
void Tap(const Ref<Object>& object) { TapAt(Reach(object)); }

void TapAt(Vec2 screen_point) {
  Put(screen_point);
  Lift(screen_point, 0);
}

void Hold(std::string_view name, double seconds) {
  const Vec2 point = Reach(Find(name));
  Put(point);
  // `Put` has already played one frame of the time: for 0.5 s, 1/60 is over and 29/60 are left.
  Lift(point, seconds - kFrame);
}

void Drag(Vec2 from, Vec2 to, double seconds, double rest) {
  Put(from);
  // 0.25 s gives 15 steps. Rounding keeps a quotient just below 15 from losing a step, and a drag
  // of no length still makes one move, straight to the end.
  const int steps = std::max(1, static_cast<int>(std::lround(seconds / kFrame)));
  for (int step = 1; step <= steps; ++step) {
    Service<Input>().Move(0, from + (to - from) * (static_cast<float>(step) / static_cast<float>(steps)));
    // The last move gets no frame here; `Lift` carries on from it with the rest and the release.
    if (step < steps) PlayFrame();
  }
  Lift(to, rest);
}

void Drag(const char* name, Vec2 by, double seconds, double rest) {
  // Only the start has to be within reach; the end may lie anywhere.
  const Vec2 from = Reach(Find(name));
  Drag(from, from + by, seconds, rest);
}

void PressKey(Key key) {
  Service<Input>().PressKey(key);
  PlayFrame();
}

}  // namespace velumen::player
