#pragma once

#include <string>

namespace velumen {

/// A number for a label on night paper; in amber if it is a gain.
inline std::string LitIf(bool is_gain, int number) {
  return is_gain ? "<color=#fbcb78>" + std::to_string(number) + "</color>" : std::to_string(number);
}

}  // namespace velumen
