/*
 * Keeps the registered functions in a function-local static, so the list exists whichever file
 * registers first, and runs them on each new FeatureNotices.
 */
#include "game/ui/notices/FeatureNotices.h"

#include <vector>

namespace velumen {
namespace {

auto& NoticeListeners() {
  static std::vector<void (*)(FeatureNotices&)> listeners;  // filled before main
  return listeners;
}

}  // namespace

FeatureNotices::Listener::Listener(void (*listen)(FeatureNotices&)) { NoticeListeners().push_back(listen); }

FeatureNotices::FeatureNotices() {
  for (const auto listen : NoticeListeners()) listen(*this);
}

}  // namespace velumen
