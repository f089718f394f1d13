#pragma once

#include <optional>

#include "engine/values/Json.h"

namespace velumen {

// The tower's answers write a number or a flag now as such and now as text. What is neither throws
// `JsonError`.

int LooseInt(const Json& value);
bool LooseBool(const Json& value);
std::vector<int> LooseInts(const Json& list);
/// None if the member is missing or null.
std::optional<int> OptionalLooseInt(const Json& object, std::string_view key);

}  // namespace velumen
