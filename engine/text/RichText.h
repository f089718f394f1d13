#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"

namespace velumen {

/// What the tags round a character say.
struct Emphasis {
  std::optional<Color> color;  ///< none: the label's
  float size = 0;              ///< 0: the label's
  bool bold = false;
  bool italic = false;

  friend bool operator==(const Emphasis&, const Emphasis&) = default;
};

/// A text as its characters (code points), with the tags taken out of it.
struct RichText {
  struct Character {
    char32_t code;
    std::uint32_t emphasis;  ///< its place in `emphases`
  };
  std::vector<Character> characters;
  std::vector<Emphasis> emphases;

  const Emphasis& EmphasisAt(std::size_t index) const { return emphases[characters[index].emphasis]; }
};

inline constexpr float kLargestTextSize = 400;

/// Reads `<color=#rrggbb>`, `<size=n>`, `<b>`, `<i>` and their closers, nested in any order. One of these
/// that is malformed, or closes nothing, is swallowed; any other "<" is a character like the rest.
RichText ReadTags(std::string_view text);
/// For what players wrote.
RichText WithoutReadingTags(std::string_view text);

}  // namespace velumen
