#include "game/training/turn/TouchManager.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/templates/Registered.h"
#include "engine/touch/Input.h"

namespace velumen::Ikusei {

namespace {
const Registered<TouchManager> registered;
}

void TouchManager::OnFrame() {
  constexpr double kPause = 1.2;
  constexpr float kReach = 48;
  const Input& input = Service<Input>();
  if (!input.WentDown()) return;
  const double now = Engine::Get().time.game;
  const Vec2 way = input.Position() - row.place;
  if (now - row.last > kPause || std::hypot(way.x, way.y) > kReach) row.first = now;
  row.last = now;
  row.place = input.Position();
}

Task TouchManager::WaitUserTouch(float deaf_for) {
  if (deaf_for > 0) co_await Seconds(deaf_for);
  co_await Until([this, before = taps] { return taps != before; });
}

Task TouchManager::WaitTimeOrTouch(float waitTime) {
  if (waitTime > 0) co_await FirstOf(Seconds(waitTime), WaitUserTouch());
}

Task TouchManager::Skippable(Task show, float after, Callback<> skip) {
  const std::size_t first = co_await FirstOf(std::move(show), WaitUserTouch(after));
  if (first == 1) skip();
}

}  // namespace velumen::Ikusei
