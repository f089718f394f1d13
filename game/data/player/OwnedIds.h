#pragma once

#include <algorithm>

#include "engine/values/Json.h"
#include "game/data/Ids.h"

namespace velumen {

/// The ids of things that the player owns, in the order they came, each once.
template <class Id>
class OwnedIds {
 public:
  const std::vector<Id>& GetList() const { return list; }

 protected:
  OwnedIds() = default;
  /// From a list of the home answer's "user" object; without it the player owns none.
  OwnedIds(const Json& user, std::string_view key) : list(user.Get(key, std::vector<Id>{})) {}

  bool Has(Id id) const { return std::ranges::find(list, id) != list.end(); }
  void Add(Id id) {
    if (!Has(id)) list.push_back(id);
  }

  std::vector<Id> list;
};

}  // namespace velumen
