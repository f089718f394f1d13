/*
 * Packs a collection into NRBF bytes, then Base64, and keeps it as one text under one key. Loading
 * goes the same way back: a failed Base64 decode becomes empty bytes, which the NRBF reader
 * rejects, so both failures lead to the default. Changing a single entry also rewrites the whole
 * text.
 */
#pragma once

#include <type_traits>

#include "engine/storage/Encodings.h"
#include "game/core/preferences/Nrbf.h"
#include "game/core/preferences/Preferences.h"

/// Lists and dictionaries in the preferences. Elements and keys are integers or ids; a dictionary's values
/// are integers, ids, floats, texts or `std::vector<int>`. What does not decode as the kind asked for counts
/// as absent.
namespace velumen::Util {

// A stored empty list is a valid message and comes back empty; the default is only for a text that
// does not decode.
template <class Id>
std::vector<Id> LoadList(std::string_view key, std::vector<Id> default_value = {}) {
  const std::optional<nrbf::List> stored = nrbf::ReadList(FromBase64(LoadString(key)).value_or(""));
  if (!stored) return default_value;
  std::vector<Id> list;
  for (const int id : *stored) list.push_back(static_cast<Id>(id));
  return list;
}

template <class Id>
void SaveList(std::string_view key, const std::vector<Id>& list) {
  nrbf::List stored;
  for (const Id id : list) stored.push_back(static_cast<int>(id));
  SaveString(key, ToBase64(nrbf::Write(stored)));
}

namespace detail {

// The type a value has inside `nrbf::Value`: enums travel as int, the others as themselves.
template <class T>
using Stored = std::conditional_t<std::is_enum_v<T>, int, T>;

// One value of another kind discards the whole dictionary; the reset also ends the loop, as its
// condition tests `entries` first.
template <class Value>
std::optional<nrbf::Dictionary> LoadEntries(std::string_view key) {
  std::optional<nrbf::Dictionary> entries = nrbf::ReadDictionary(FromBase64(LoadString(key)).value_or(""));
  for (std::size_t i = 0; entries && i < entries->size(); ++i) {
    if (!std::holds_alternative<Stored<Value>>((*entries)[i].second)) entries.reset();
  }
  return entries;
}

}  // namespace detail

/// `LoadDict<OrderedMap<CharaId, float>>(PPKeys::WizardRoom_charaSizeDict)`
template <class Map>
Map LoadDict(std::string_view key, Map default_value = {}) {
  using Value = typename Map::mapped_type;
  const std::optional<nrbf::Dictionary> entries = detail::LoadEntries<Value>(key);
  if (!entries) return default_value;
  Map map;
  for (const auto& [id, value] : *entries) {
    map[static_cast<typename Map::key_type>(id)] = static_cast<Value>(std::get<detail::Stored<Value>>(value));
  }
  return map;
}

template <class Map>
void SaveDict(std::string_view key, const Map& map) {
  nrbf::Dictionary entries;
  for (const auto& [id, value] : map) {
    entries.emplace_back(static_cast<int>(id), static_cast<detail::Stored<typename Map::mapped_type>>(value));
  }
  SaveString(key, ToBase64(nrbf::Write(entries)));
}

// Scans the entries in stored order and writes nothing, so asking for a missing id leaves the
// preference as it was.
template <class Id, class Value>
Value LoadDictValue(std::string_view key, Id id, Value default_value) {
  for (const auto& [other, value] : detail::LoadEntries<Value>(key).value_or(nrbf::Dictionary{})) {
    if (other == static_cast<int>(id)) return static_cast<Value>(std::get<detail::Stored<Value>>(value));
  }
  return default_value;
}

// Overwrites the entry where it stands or appends a new one: setting 1 to 4 in {1: 2, 2: 3} gives
// {1: 4, 2: 3}. If the stored text does not decode with this `Value`, the save starts from an
// empty dictionary and replaces it.
template <class Id, class Value>
void SaveDictValue(std::string_view key, Id id, Value value) {
  nrbf::Dictionary entries = detail::LoadEntries<Value>(key).value_or(nrbf::Dictionary{});
  auto entry = entries.begin();
  while (entry != entries.end() && entry->first != static_cast<int>(id)) ++entry;
  (entry == entries.end() ? entries.emplace_back() : *entry) = {static_cast<int>(id),
                                                                static_cast<detail::Stored<Value>>(value)};
  SaveString(key, ToBase64(nrbf::Write(entries)));
}

}  // namespace velumen::Util
