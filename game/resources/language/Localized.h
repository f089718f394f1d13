#pragma once

#include <string>
#include <string_view>

#include "engine/values/Format.h"

namespace velumen {

/// The text of a key in the player's language; empty if there is no such key, which tests, ./look and --debug
/// report as an error.
///
///     Localized("CLOSE_BUTTON")
///     Localized("DATA_MANAGER_DAY_NUM", day)             // fills "{0}"
///     LocalizedGroup("MANAGER_UTIL_PLACE_TEXT_{0}", 3)   // the number goes into the key
std::string Localized(std::string_view key);

template <class First, class... Rest>
std::string Localized(std::string_view key, const First& first, const Rest&... rest) {
  return Format(Localized(key), first, rest...);
}

std::string LocalizedGroup(std::string_view group_key, int index);

}  // namespace velumen
