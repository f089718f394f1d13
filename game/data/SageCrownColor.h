#pragma once

#include <algorithm>

#include "engine/base/Color.h"

namespace velumen {

/// The colour of a class in the league, from 0 to 10. Beyond those it is the nearest one's.
inline Color SageCrownColor(int sage_class) {
  constexpr unsigned kColors[] = {0x6A6E73, 0xFF87B1, 0xF86C65, 0xF78659, 0xF69A40, 0xF5BD27,
                                  0xBAD61D, 0x2AD08C, 0x25BDCB, 0x2B87D5, 0xBC61FB};
  return Color::Hex(kColors[std::clamp<int>(sage_class, 0, std::size(kColors) - 1)]);
}

}  // namespace velumen
