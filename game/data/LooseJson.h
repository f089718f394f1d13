#pragma once

#include <optional>
#include <vector>

#include "engine/values/Json.h"

namespace velumen {

// For values that the server writes now as a number or flag, now as text: those of the tower, and of the
// kitchen for a party. What is neither throws `JsonError`. A server may send the same value to several
// readers, so each reader of such a key uses these.

int LooseInt(const Json& value);
bool LooseBool(const Json& value);
/// None if the member is missing or null.
std::optional<int> OptionalLooseInt(const Json& object, std::string_view key);

template <class Id = int>
std::vector<Id> LooseInts(const Json& list) {
  std::vector<Id> numbers;
  for (const Json& item : list.Items()) numbers.push_back(static_cast<Id>(LooseInt(item)));
  return numbers;
}

/// Of a list that may be missing or null.
template <class Id = int>
std::vector<Id> OptionalLooseInts(const Json& object, std::string_view key) {
  const Json* list = object.Find(key);
  return list ? LooseInts<Id>(*list) : std::vector<Id>();
}

}  // namespace velumen
