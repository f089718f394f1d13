/*
 * Moves three doors by a single number, dragDistanceRatio, from which PlaceDoors derives every
 * position and size. Drags, the glide after them and timed turns all change that number, and
 * whenever the middle passes to a neighbour, OnTurned fires so that the listener can change what
 * the doors show.
 */
#include "game/rovora/rooms/RovoraEventRoomScroll.h"

#include <algorithm>
#include <cmath>

namespace velumen {
namespace {

const Registered<RovoraEventRoomScroll> registered;

constexpr float kHalfADoor = 0.5f;
constexpr float kMaxSpeed = 0.1f, kTogglePowerLimit = 0.005f, kTogglePower = 0.05f, kBrakePower = 0.4f;
constexpr float kRestingSpeed = 0.000001f, kRestingDistance = 0.00001f;

}  // namespace

void RovoraEventRoomScroll::Build() {
  // The resting places are read once, before anything moves; all later placing is measured from
  // them.
  for (int i = 0; i < 3; ++i) stands[i] = {doors.at(i)->place.Anchored(), doors[i]->place.Scale().x};
}

void RovoraEventRoomScroll::Stop() {
  turning.Kill();
  is_gliding = false;
  inertiaSpeed = 0;
}

void RovoraEventRoomScroll::OnDisable() {
  Stop();
  if (!IsEnding()) PlaceDoors(0);
}

void RovoraEventRoomScroll::OnDrag(const PointerEvent& event) {
  flight.Follow(event);
  MoveBy(event.delta.x / Spacing());
}

void RovoraEventRoomScroll::OnEndDrag(const PointerEvent&) {
  inertiaSpeed = flight.AtEnd().x / Spacing();
  // No glide starts while a timed turn is running, as both would move the doors.
  is_gliding = turning.IsOver();
}

void RovoraEventRoomScroll::OnStep() {
  if (!is_gliding) return;
  // Both must be small: a door may pass the middle at speed, or stand still for a moment while off
  // it.
  if (std::abs(inertiaSpeed) <= kRestingSpeed && std::abs(dragDistanceRatio) <= kRestingDistance) {
    Stop();
    return PlaceDoors(0);
  }
  const float speed = inertiaSpeed;
  // A brake plus a pull to the middle. At rest with a ratio of 0.2 the pull of 0.01 is capped, so
  // the next speed is -0.005.
  const float force = kBrakePower * speed + kTogglePower * (dragDistanceRatio + speed);
  inertiaSpeed =
      std::clamp(speed - std::clamp(force, -kTogglePowerLimit, kTogglePowerLimit), -kMaxSpeed, kMaxSpeed);
  MoveBy(speed);
}

void RovoraEventRoomScroll::MoveBy(float distances) {
  float ratio = dragDistanceRatio + distances;
  // A ratio of 0.7 becomes -0.3 and fires -1: the door before takes the middle.
  while (std::abs(ratio) > kHalfADoor) {
    const int side = ratio > 0 ? 1 : -1;
    ratio -= static_cast<float>(side);
    OnTurned.Fire(-side);
  }
  PlaceDoors(ratio);
}

Tween RovoraEventRoomScroll::PlayScrollAnimation(ScrollDirection direction, float animationTime) {
  Stop();
  const bool is_left = direction == ScrollDirection::Left;
  const float target = is_left ? -kHalfADoor : kHalfADoor, half_time = animationTime / 2;
  const Callback<float> place(this, &RovoraEventRoomScroll::PlaceDoors);
  turning = Sequence(this)
                .Append(Count(dragDistanceRatio, target,
                              half_time * std::abs(target - dragDistanceRatio / target), place))
                .Call({this,
                       [=, this] {
                         // The contents move on by one door while the ratio jumps from one half to
                         // the other, so each picture stays where it was.
                         OnTurned.Fire(is_left ? 1 : -1);
                         PlaceDoors(-target);
                       }})
                .Append(Count(-target, 0, half_time, place));
  return turning;
}

void RovoraEventRoomScroll::PlaceDoors(float ratio) {
  dragDistanceRatio = ratio;
  const Stand& middle = stands[1];
  for (int i = 0; i < 3; ++i) {
    // They go straight sideways, and sink and shrink along a circle.
    const float off = static_cast<float>(i - 1) + ratio;
    const Stand& side = stands[off > 0 ? 2 : 0];
    // With leastRise at 0, a door 0.6 off has sunk by 1 - 0.8 = 0.2. The inner max keeps the root
    // valid for doors more than 1 off.
    const float sunk = 1 - std::max(std::sqrt(std::max(1 - off * off, 0.0f)), *leastRise);
    doors[i]->place.SetAnchored(
        {std::lerp(middle.at.x, side.at.x, std::abs(off)), std::lerp(middle.at.y, side.at.y, sunk)});
    doors[i]->place.SetScale(std::lerp(middle.scale, side.scale, sunk));
  }
}

}  // namespace velumen
