#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace velumen {

/// A key as look-ups take it.
template <class Key>
using KeyView = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

/// Numbers keys (ids or texts) in the order they come, and finds that number again. Two flat arrays: a
/// standard map would take more memory for a key than most tables need for a row.
template <class Key>
class KeyIndex {
 public:
  /// The key's place; a new key gets the next one.
  int Add(Key key) {
    if (slots.size() < 2 * (keys.size() + 1)) Grow();
    int& place = slots[SlotOf(key)];
    if (place == kFree) {
      place = static_cast<int>(keys.size());
      keys.push_back(std::move(key));
    }
    return place;
  }

  /// Negative if the key is not here.
  int Find(KeyView<Key> key) const { return slots.empty() ? kFree : slots[SlotOf(key)]; }

  std::span<const Key> Keys() const { return keys; }

 private:
  static constexpr int kFree = -1;

  static std::size_t Hash(KeyView<Key> key) {
    if constexpr (std::is_same_v<Key, std::string>) {
      return std::hash<std::string_view>{}(key);
    } else {
      // Ids come in strides of 10 or 1000; the golden ratio spreads them.
      return static_cast<std::uint32_t>(key) * std::uint64_t{0x9e3779b97f4a7c15} >> 32;
    }
  }

  /// The slot that holds the key, or the free one in which it would go.
  std::size_t SlotOf(KeyView<Key> key) const {
    const std::size_t mask = slots.size() - 1;
    std::size_t slot = Hash(key) & mask;
    while (slots[slot] != kFree && keys[slots[slot]] != key) slot = (slot + 1) & mask;
    return slot;
  }

  void Grow() {
    slots.assign(slots.empty() ? 4 : 2 * slots.size(), kFree);
    for (std::size_t place = 0; place < keys.size(); ++place) {
      slots[SlotOf(keys[place])] = static_cast<int>(place);
    }
  }

  std::vector<Key> keys;
  std::vector<int> slots;  // places in `keys`; a power of two of them, at most half in use
};

}  // namespace velumen
