/*
 * Turns loosely typed data, JSON values and "x#y" texts, into numbers and screen points.
 */
#include "game/core/words/Conversions.h"

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "engine/values/Json.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"
#include "game/core/words/Texts.h"

namespace velumen::Util {

// A missing pointer and a JSON null both give -1, the value RemoveNullId strips from lists.
int GetJsonDataInt(const Json* value) { return value && !value->IsNull() ? value->As<int>() : -1; }

bool IsJsonDataNotNull(const Json& object, std::string_view key) { return object.Find(key) != nullptr; }

Vec2 GetPosbyString(float x, float y) {
  // The origin is the middle: (0.5, 0.25) becomes (0, -390).
  return {Lerp(-posx_limit, posx_limit, x), Lerp(-posy_limit, posy_limit, y)};
}

Vec2 GetPosbyString(std::string_view text) {
  const std::vector<std::string_view> parts = Split(text, split_char);
  const std::optional<float> x = TryParseFloat(parts.front());
  // Parts after the second are not read.
  const std::optional<float> y = parts.size() > 1 ? TryParseFloat(parts[1]) : std::nullopt;
  if (x && y) return GetPosbyString(*x, *y);
  log::Warning(Format("pos fail: {0} is not two numbers", text));
  return {};
}

}  // namespace velumen::Util
