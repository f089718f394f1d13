#pragma once

#include <algorithm>

#include "engine/base/Color.h"

namespace velumen {

/// The colour of a class in the league, from 0 to 10. Beyond those it is the nearest one's.
inline Color SageCrownColor(int sage_class) {
  constexpr unsigned kColors[] = {0xB9B0C4, 0xF0B9B4, 0xEE9C8C, 0xF0A070, 0xEE9F4C, 0xFBCB78,
                                  0xCFC78A, 0x9CC8B4, 0x9AC4E4, 0xAEB8E0, 0xC9A8E0};
  return Color::Hex(kColors[std::clamp<int>(sage_class, 0, std::size(kColors) - 1)]);
}

}  // namespace velumen
