/*
 * Reads numbers and flags that may arrive as text.
 */
#include "game/data/LooseJson.h"

#include "engine/values/Strings.h"

namespace velumen {

int LooseInt(const Json& value) {
  // Only text is parsed here; the rest goes through the strict conversion.
  if (!value.IsText()) return value.As<int>();
  if (const std::optional<int> number = TryParseInt(value.ToText())) return *number;
  throw JsonError("no whole number: " + value.Dump());
}

bool LooseBool(const Json& value) {
  // The match is exact: "True" isn't caught here and goes on to `As<bool>`.
  if (value == Json("true") || value == Json("false")) return value == Json("true");
  return value.As<bool>();
}

std::optional<int> OptionalLooseInt(const Json& object, std::string_view key) {
  const Json* member = object.Find(key);
  return member ? std::optional(LooseInt(*member)) : std::nullopt;
}

}  // namespace velumen
