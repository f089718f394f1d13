#pragma once

#include <optional>

#include "engine/values/DateTime.h"

namespace velumen {

/// Notices when the game's day changes.
class GameDay {
 public:
  /// True once for each change. The first call only notes the time.
  bool CheckDate(DateTime now);

 private:
  std::optional<DateTime> noted;
};

}  // namespace velumen
