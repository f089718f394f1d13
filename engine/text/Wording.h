#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/objects/Event.h"

namespace velumen {

/// Where labels and templates get the text of a key. The game says so: `Service<Wording>()`.
struct Wording {
  std::function<std::optional<std::string>(std::string_view key)> find = [](std::string_view) {
    return std::nullopt;
  };
  /// Is told each key that was wanted in vain. Tests, ./look and the testers' tools make an error of it.
  std::function<void(std::string_view key)> report_missing = [](std::string_view) {};
  /// The keys have other texts now.
  Event<> OnChanged;
};

}  // namespace velumen
