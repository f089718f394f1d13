/*
 * Counts taps and builds on that count waits that end with a tap, a time or an animation.
 */
#include "game/training/turn/TouchManager.h"

#include "engine/templates/Registered.h"

namespace velumen::Ikusei {

namespace {
const Registered<TouchManager> registered;
}

Task TouchManager::WaitUserTouch(float deaf_for) {
  if (deaf_for > 0) co_await Seconds(deaf_for);
  // No wait uses a tap up, so several can end on the same one.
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
