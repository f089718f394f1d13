#pragma once

#include <optional>

#include "engine/values/Json.h"

namespace velumen {

/// The server tells of a bonus once. If the program ends before its show does, the next entry begins it anew;
/// but only the next, so that a bonus that no device can show keeps nobody from home.
struct UnseenBonus {
  const char* file;  ///< goes with the player's data

  void Keep(const Json& told) const;
  /// What the last entry has not shown to its end.
  std::optional<Json> Take() const;
  void Forget() const;
};

inline constexpr UnseenBonus kUnseenAtHome{"/login_bonus"}, kUnseenThirdAnniversary{"/anniversary_3rd"},
    kUnseenFourthAnniversary{"/anniversary"};

}  // namespace velumen
