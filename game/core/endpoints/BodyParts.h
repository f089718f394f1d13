#pragma once

#include <utility>
#include <vector>

#include "engine/values/Json.h"
#include "game/data/Ids.h"

namespace velumen {

// What the bodies of several requests have in common.

/// So many of each, in the order in which they are sent.
template <class Id>
using Counts = std::vector<std::pair<Id, int>>;

/// `{"1001": 3, "1002": 1}`
template <class Id>
Json CountsById(const Counts<Id>& counts) {
  Json object = Json::Object();
  for (const auto& [id, count] : counts) object.Set(std::to_string(static_cast<int>(id)), count);
  return object;
}

/// The items of a row of slots, without the empty slots.
inline std::vector<ItemID> ChosenItems(std::vector<ItemID> slots) {
  std::erase_if(slots, [](ItemID id) { return ToInt(id) <= 0; });
  return slots;
}

}  // namespace velumen
