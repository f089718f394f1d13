/*
 * Static Listener objects put their functions into one list, and the PlayerEvents constructor
 * calls them with itself so that they can subscribe.
 */
#include "game/data/player/PlayerEvents.h"

#include <vector>

namespace velumen {
namespace {

// The list is built at its first use, so it is ready for whichever file's static Listener is
// constructed first.
auto& PlayerEventsListeners() {
  static std::vector<void (*)(PlayerEvents&)> listeners;  // filled before main
  return listeners;
}

}  // namespace

PlayerEvents::Listener::Listener(void (*listen)(PlayerEvents&)) { PlayerEventsListeners().push_back(listen); }

PlayerEvents::PlayerEvents() {
  for (const auto listen : PlayerEventsListeners()) listen(*this);
}

}  // namespace velumen
