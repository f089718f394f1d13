#pragma once

#include <limits>
#include <vector>

#include "engine/base/Vec2.h"
#include "engine/text/ShapedText.h"
#include "engine/text/TextForm.h"

namespace velumen {

/// Where one character stands. Also a blank and a line feed have a place.
struct CharacterPlace {
  Vec2 pen;  ///< its left end on the baseline
  float width = 0;
  float size = 0;
  int line = 0;

  /// An ideograph fills the square of its size, and so much of that lies above the baseline. Texts are
  /// centred by this square: the heights that a font states are meant for the tallest signs of all scripts.
  static constexpr float kAscent = 0.88f;

  Vec2 LowerLeft() const { return {pen.x, pen.y - (1 - kAscent) * size}; }
  Vec2 UpperRight() const { return {pen.x + width, pen.y + kAscent * size}; }
};

/// A text broken into lines and placed in a rectangle. Places count from the rectangle's upper left, y up.
struct TextLayout {
  std::vector<CharacterPlace> characters;
  CharacterPlace end;  ///< where one more character would stand
  Vec2 extent;         ///< of all lines together; may be more than the rectangle
  float size = 0;      ///< the form's, or less if the text had to shrink

  int LineCount() const { return end.line + 1; }
};

TextLayout LayOut(const ShapedText& text, const TextForm& form, Vec2 room);

inline constexpr float kAnyWidth = std::numeric_limits<float>::infinity();
/// The room that a text takes at its full size when lines may be this wide.
Vec2 Measure(const ShapedText& text, const TextForm& form, float width = kAnyWidth);

}  // namespace velumen
