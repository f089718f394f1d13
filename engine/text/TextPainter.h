#pragma once

#include "engine/draw/Mesh.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextLayout.h"
#include "engine/text/TextPaint.h"

namespace velumen {

/// Makes the quads of a text that is laid out, each glyph on whole pixels of the window.
class TextPainter {
 public:
  /// `upper_left`: of the layout's rectangle, in the mesh.
  TextPainter(const ShapedText& text, const TextLayout& layout, Vec2 upper_left);

  /// The first `count` characters: all shadows, over them all outlines, over them the glyphs.
  void Paint(Mesh& mesh, Color color, const TextPaint& paint, std::size_t count) const;

 private:
  /// `color_at(character, point)` gives the colour of a corner.
  template <class ColorAt>
  void AddLayer(Mesh& mesh, std::size_t count, float outline, Vec2 offset, ColorAt color_at) const;
  Rect BoundsOfCharacters() const;

  const ShapedText& text;
  const TextLayout& layout;
  const Vec2 upper_left;
  const float pixel_scale;
  GlyphAtlas& atlas;
};

}  // namespace velumen
