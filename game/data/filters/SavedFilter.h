#pragma once

#include <optional>
#include <string_view>

#include "engine/Engine.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/values/MessagePack.h"

namespace velumen {

// A filter's settings in a file of the player's data folder, "/ik_party.sh". The filter lists what is saved
// in its `Fields`.

/// None if there is no such file, or it is damaged.
template <class Filter>
std::optional<Filter> ReadFilter(std::string_view name) {
  const std::optional<Bytes> bytes = Service<Files>().Read(DataPath(name));
  return bytes ? Unpack<Filter>(*bytes) : std::nullopt;
}

template <class Filter>
void WriteFilter(std::string_view name, const Filter& filter) {
  Service<Files>().Write(DataPath(name), Pack(filter));
}

inline void RemoveFilter(std::string_view name) { Service<Files>().Remove(DataPath(name)); }

}  // namespace velumen
