/*
 * Hands a new `SharedWindows` to the listeners registered so far.
 */
#include "game/data/SharedWindows.h"

#include <vector>

namespace velumen {
namespace {

auto& WindowListeners() {
  // Built on first use, so initialisation order between files does not matter.
  static std::vector<void (*)(SharedWindows&)> listeners;  // filled before main
  return listeners;
}

}  // namespace

SharedWindows::Listener::Listener(void (*listen)(SharedWindows&)) { WindowListeners().push_back(listen); }

SharedWindows::SharedWindows() {
  for (const auto listen : WindowListeners()) listen(*this);
}

}  // namespace velumen
