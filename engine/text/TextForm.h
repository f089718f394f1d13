#pragma once

#include "engine/text/Typeface.h"

namespace velumen {

enum class TextAlign { Left, Center, Right };
enum class TextStand { Top, Middle, Bottom };

/// How a text is set in its rectangle.
struct TextForm {
  Typeface typeface = Typeface::Serif;
  float size = 30;
  float line = 0;     ///< from one line to the next; 0: 1.4 times the size
  float spacing = 0;  ///< added between characters
  TextAlign align = TextAlign::Center;
  TextStand stand = TextStand::Middle;
  bool wrap = false;     ///< lines also end where the rectangle does, not only at line feeds
  bool upright = false;  ///< one character under the other
  float smallest = 0;    ///< more than 0: a text that does not fit shrinks, at most to this size

  friend bool operator==(const TextForm&, const TextForm&) = default;
};

}  // namespace velumen
