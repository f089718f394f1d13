#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/base/Vec2.h"

namespace velumen {
class Json;
}

/// From the way data says a thing to the way the game wants it.
namespace velumen::Util {

/// -1 for none.
int GetJsonDataInt(const Json* value);
bool IsJsonDataNotNull(const Json& object, std::string_view key);

/// Takes out the empty slots, which are -1.
template <class Id>
void RemoveNullId(std::vector<Id>& ids) {
  std::erase(ids, static_cast<Id>(-1));
}

constexpr std::uint8_t BoolToByte(bool flag) { return flag ? 1 : 0; }
constexpr bool ByteToBool(std::uint8_t byte) { return byte == 1; }

/// Half of the tall screen.
inline constexpr float posx_limit = 360;
inline constexpr float posy_limit = 780;

/// A point of the tall screen by its parts: (0, 0) is the lower left corner, (1, 1) the upper right.
Vec2 GetPosbyString(float x, float y);
/// "0.5#0.25". Anything else is logged and gives the middle.
Vec2 GetPosbyString(std::string_view text);

}  // namespace velumen::Util
