#pragma once

#include <vector>

#include "engine/values/OrderedMap.h"

namespace velumen {

/// A map as two lists of one length, for saved records that can hold nothing but lists.
template <class Key, class Value>
struct SerializableDictionary {
  /// Of a key that repeats, the last value counts. Throws if a key has no value.
  OrderedMap<Key, Value> ToDictionary() const {
    OrderedMap<Key, Value> map;
    for (std::size_t i = 0; i < keys.size(); ++i) map[keys[i]] = values.at(i);
    return map;
  }

  void FromDictionary(const OrderedMap<Key, Value>& map) {
    *this = {};
    for (const auto& [key, value] : map) {
      keys.push_back(key);
      values.push_back(value);
    }
  }

  std::vector<Key> keys;
  std::vector<Value> values;
};

using IntIntDictionary = SerializableDictionary<int, int>;

}  // namespace velumen
