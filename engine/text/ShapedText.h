#pragma once

#include <vector>

#include "engine/text/Font.h"
#include "engine/text/RichText.h"
#include "engine/text/Typeface.h"

namespace velumen {

/// A text with its glyphs chosen. All is in ems, so it serves for every size and every width of line.
struct ShapedText {
  ShapedText() = default;
  ShapedText(RichText text, Typeface typeface);

  struct Piece {
    Font* font;
    std::uint32_t glyph;
    std::uint32_t character;
    Vec2 offset;     ///< from the pen at that character
    bool thickened;  ///< bold is asked for, and there is no bolder font
  };
  struct Step {
    float advance = 0;
    /// False for a mark or the like that is drawn with the character before it. No line and no caret comes
    /// between the two.
    bool stands_alone = false;
  };

  RichText text;
  std::vector<Piece> pieces;  ///< in the order of their characters
  std::vector<Step> steps;    ///< one for each character
};

}  // namespace velumen
