/*
 * Films a stage by moving and scaling it inside a picture that stands still. Look sets place and
 * size at once, PanTo and ZoomTo tween them, and PlayKeys plans such tweens as cues; each change
 * goes through Show, which turns `at` and `size` into the stage's transform. Shakes move the mount
 * instead, so Show does not overwrite them.
 */
#include "game/battle/rig/Cameraman.h"

#include <algorithm>

#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<Cameraman> registered;

/// To and fro, ever less, and back to 0.
Curve Rattle(int swings) {
  // With 4 swings the keys lie at 0.125, 0.375, 0.625 and 0.875, with the values 0.9125, -0.7375,
  // 0.5625 and -0.3875.
  Curve curve{{{0, 0}}};
  for (int i = 0; i < swings; ++i) {
    const float part = (i + 0.5f) / swings;
    curve.keys.push_back({part, (i % 2 ? -1 : 1) * (1 - 0.7f * part)});
  }
  curve.keys.push_back({1, 0});
  return curve;
}

}  // namespace

void Cameraman::Look(Vec2 to, float to_size) {
  // A pan or zoom still running would overwrite the new values at its next step.
  KillTweens(Life());
  at = to;
  size = to_size;
  Show();
}

Tween Cameraman::PanTo(Vec2 to, float seconds) {
  const auto set = [this](Vec2 now) {
    at = now;
    Show();
  };
  return Animate(Ref<Cameraman>(this), [this] { return at; }, set, to, seconds);
}

Tween Cameraman::ZoomTo(float to, float seconds) {
  const auto set = [this](float now) {
    size = now;
    Show();
  };
  return Animate(Ref<Cameraman>(this), [this] { return size; }, set, to, seconds);
}

void Cameraman::PlayKeys(std::span<const CutInPositionInfo> places, std::span<const CutInScaleInfo> sizes,
                         float base_size, float origin) {
  std::vector<Cue> cues;
  for (const CutInPositionInfo& key : places) {
    cues.emplace_back(origin + FrameTime(key.timing),
                      [=, this] { PanTo(key.pos, FrameTime(key.duration)).With(key.ease); });
  }
  for (const CutInScaleInfo& key : sizes) {
    cues.emplace_back(origin + FrameTime(key.timing),
                      [=, this] { ZoomTo(key.scale * base_size, FrameTime(key.duration)).With(key.ease); });
  }
  PlayCues(this, cues);
}

void Cameraman::Shake(float part, float seconds, int times) {
  const float reach = part * Node().place.Size().y / 2;
  ShakeObject(mount, {reach, reach}, seconds, times);
}

void Cameraman::Show() {
  constexpr float kNearest = 0.05f;  // an ease may overshoot, and a table may say 0
  // For a picture 1280 high and size 5 the scale is 1280 / (2 * 128 * 5) = 1; looking at x = 2
  // then shifts the stage by -256.
  const float scale = Node().place.Size().y / (2 * kUnit * std::max(kNearest, size));
  stage->place.SetScale(scale);
  stage->place.SetLocal(OnStage(at) * -scale);
}

void ShakeObject(const Ref<Object>& object, Vec2 reach, float seconds, int times) {
  const int swings = std::max(4, static_cast<int>(seconds * 14));
  // The moves are relative to where the object stands, so an unfinished shake must first come to
  // its end, or its offset would become the new resting place.
  CompleteTweens(object);
  MoveLocalToX(object, reach.x, seconds).Relative().With(Rattle(swings)).Looping(times);
  // Three more swings than along x, so that the two axes do not move in step.
  MoveLocalToY(object, reach.y, seconds).Relative().With(Rattle(swings + 3)).Looping(times);
}

}  // namespace velumen
