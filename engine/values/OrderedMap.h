#pragma once

#include <tsl/ordered_map.h>
#include <tsl/ordered_set.h>

#include <functional>
#include <vector>

namespace velumen {

/// A map that goes through its keys in the order they were first put in. That order decides results, requests
/// and saved records. Two traps: going through it gives constant pairs (change a value by `[]`, `at` or
/// `iterator.value()`), and adding or erasing moves the others, so keep no pointer to one.
template <class Key, class Value>
using OrderedMap =
    tsl::ordered_map<Key, Value, std::hash<Key>, std::equal_to<Key>, std::allocator<std::pair<Key, Value>>,
                     std::vector<std::pair<Key, Value>>>;

template <class Key>
using OrderedSet =
    tsl::ordered_set<Key, std::hash<Key>, std::equal_to<Key>, std::allocator<Key>, std::vector<Key>>;

/// The value of a key in any map, or null.
template <class Map>
auto* FindOrNull(Map& map, const typename Map::key_type& key) {
  return map.count(key) ? &map.at(key) : nullptr;
}

/// The value of a key in any map, or `otherwise`.
template <class Map>
typename Map::mapped_type FindOr(const Map& map, const typename Map::key_type& key,
                                 typename Map::mapped_type otherwise = {}) {
  const auto found = map.find(key);
  return found == map.end() ? otherwise : found->second;
}

}  // namespace velumen
