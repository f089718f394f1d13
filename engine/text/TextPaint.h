#pragma once

#include <optional>

#include "engine/base/Color.h"
#include "engine/base/Vec2.h"

namespace velumen {

struct TextOutline {
  Color color;
  float width = 0;  ///< 0: none

  friend bool operator==(const TextOutline&, const TextOutline&) = default;
};

struct TextShadow {
  Color color{.a = 0};  ///< clear: none
  Vec2 offset{0, -2};

  friend bool operator==(const TextShadow&, const TextShadow&) = default;
};

/// Runs across the whole text, in place of the label's colour. Words with a colour tag keep theirs.
struct TextGradient {
  Color first, second;
  float angle = 0;  ///< at 0 the first colour is at the top, at 90 on the left

  friend bool operator==(const TextGradient&, const TextGradient&) = default;
};

/// How the glyphs of a text are coloured.
struct TextPaint {
  TextOutline outline;
  TextShadow shadow;
  std::optional<TextGradient> gradient;
};

}  // namespace velumen
