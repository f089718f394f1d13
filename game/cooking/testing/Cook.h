#pragma once

#include <cmath>
#include <numbers>

#include "engine/Engine.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Object.h"
#include "engine/testing/Player.h"
#include "engine/touch/Input.h"
#include "game/cooking/rules/Heat.h"

namespace velumen {

/// A steady hand in the kitchen, for its walks, showings and tests.
namespace cook {

/// Stops the frying pan's or the soup pot's needle once it stands on that rank.
inline void StopNeedleAt(CookResult rank, bool on_dial) {
  const Ref<Object> needle = player::Find("needle");
  while ((on_dial ? RankOnDial(needle->place.Angle()) : RankOnHeatBar(needle->place.Local().x)) != rank)
    Engine::Get().Play(1.0 / 60);
  player::TapAt({});
}

/// Traces the oven's ring in two seconds, and then the star on it if asked to; up to `wobble` beside the
/// line.
inline void Trace(bool with_star, float wobble) {
  constexpr int kSteps = 120;
  constexpr float kRadius = 206, kTurn = 2 * std::numbers::pi_v<float>;
  Input& input = Service<Input>();
  const auto turned = [](Vec2 point, float angle) {
    return Vec2{point.x * std::cos(angle) - point.y * std::sin(angle),
                point.x * std::sin(angle) + point.y * std::cos(angle)};
  };
  input.Press(0, {kRadius, 0});
  for (int step = 0; step <= (with_star ? 2 : 1) * kSteps; ++step) {
    const float t = static_cast<float>(step % 30) / 30;
    const Vec2 on_arc = Vec2{kRadius, 0} * ((1 - t) * (1 - t)) + Vec2{30, 30} * (2 * t * (1 - t)) +
                        Vec2{0, kRadius} * (t * t);
    const Vec2 on_line = step <= kSteps ? turned({kRadius, 0}, kTurn * static_cast<float>(step) / kSteps)
                                        : turned(on_arc, kTurn / 4 * static_cast<float>(step / 30));
    Engine::Get().Play(1.0 / 60);
    input.Move(0, on_line + turned({wobble, 0}, static_cast<float>(step) * 0.3f));
  }
  Engine::Get().Play(1.0 / 60);
  input.Release(0, {kRadius, 0});
}

inline void HandDishOver() {
  const Vec2 dish = player::PointOf(player::Find("servedDish"));
  player::Drag(dish, dish + Vec2{0, 420}, 0.3, 0.1);
}

/// Whether there is an active object of that name.
inline bool IsThere(std::string_view name) {
  try {
    return bool(player::Find(name));
  } catch (const std::exception&) { return false; }
}

}  // namespace cook

}  // namespace velumen
