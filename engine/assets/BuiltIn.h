#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "engine/assets/Picture.h"

namespace velumen {

/// What the program has without asking a server: the pictures of its widgets, the sounds of its buttons, its
/// texts. Whoever starts the program or a test says where they come from; until then there is nothing.
///
///     Service<BuiltIn>().picture("button_main")
struct BuiltIn {
  template <class T>
  using Source = std::function<std::optional<T>(std::string_view name)>;

  Source<Picture> picture = [](std::string_view) { return std::nullopt; };
  /// Without the cost of making it.
  std::function<bool(std::string_view name)> has_picture = [](std::string_view) { return false; };
  /// For a picture that would hold up the frame: a clear one of its measures, and the work that makes the
  /// real one on another thread. None for one that comes at once.
  struct Promised {
    Picture stand_in;
    std::function<Picture()> make;
  };
  Source<Promised> slow_picture = [](std::string_view) { return std::nullopt; };
  /// Everything else, as the bytes of its file.
  Source<Bytes> file = [](std::string_view) { return std::nullopt; };

  /// Of the words in pictures: "cht" or "chs". Whoever changes the language sets it.
  std::string language = "cht";
};

}  // namespace velumen
