/*
 * Turns shaped and laid out text into textured rectangles in a mesh. The same glyphs are added in
 * up to three layers: shadow, outline, then the fill. For each glyph the pen is snapped to the
 * pixel grid, the atlas is asked for an image of that size and shift, and the corners are scaled
 * back from pixels. Text and layout must belong together, since the layout is indexed by the
 * text's characters.
 */
#include "engine/text/TextPainter.h"

#include <cmath>
#include <numbers>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/text/Inks.h"
#include "engine/values/Numbers.h"

namespace velumen {
namespace {

/// Letters and digits on whole pixels stand unevenly, so they are drawn for each third of a pixel. Ideographs
/// are too many for that, and are sharper as they are.
constexpr float kShiftsInPixel = 3;
constexpr float kWidestLetter = 0.99f;  // in ems

// `length` is the text's extent along the gradient, so the colours end just at its corners. At
// angle 0 in a text 40 high, a point 10 above the centre gets 0.5 - 10 / 40 = 0.25, nearer the
// first colour.
Color ColorAt(const TextGradient& gradient, const Rect& text, Vec2 point) {
  const float radians = gradient.angle * std::numbers::pi_v<float> / 180;
  const Vec2 way{std::sin(radians), -std::cos(radians)};
  const Vec2 from_centre = point - text.Centre();
  const float length = std::abs(way.x) * text.Width() + std::abs(way.y) * text.Height();
  const float part = Clamp01(0.5f + (from_centre.x * way.x + from_centre.y * way.y) / length);
  return gradient.first + (gradient.second - gradient.first) * part;
}

}  // namespace

TextPainter::TextPainter(const ShapedText& text, const TextLayout& layout, Vec2 upper_left)
    : text(text),
      layout(layout),
      upper_left(upper_left),
      pixel_scale(Service<Screen>().PixelScale()),
      atlas(Service<GlyphAtlas>()) {}

void TextPainter::Paint(Mesh& mesh, Color color, const TextPaint& paint, std::size_t count) const {
  const float outline = paint.outline.width;
  if (paint.shadow.color.a > 0) {
    // The outline's width is passed on so that the shadow has the shape of the outlined glyphs.
    AddLayer(mesh, count, outline, paint.shadow.offset,
             [&](std::size_t, Vec2) { return paint.shadow.color; });
  }
  if (outline > 0) AddLayer(mesh, count, outline, {}, [&](std::size_t, Vec2) { return paint.outline.color; });

  // Taken over all characters, not the first `count`, so that the colours stay put when `count`
  // changes.
  const Rect bounds = paint.gradient ? BoundsOfCharacters() : Rect{};
  AddLayer(mesh, count, 0, {}, [&](std::size_t character, Vec2 point) {
    if (const std::optional<Color>& tagged = text.text.EmphasisAt(character).color)
      return Service<Inks>().mix(*tagged, color);
    return paint.gradient ? ColorAt(*paint.gradient, bounds, point) : color;
  });
}

template <class ColorAt>
void TextPainter::AddLayer(Mesh& mesh, std::size_t count, float outline, Vec2 offset,
                           ColorAt color_at) const {
  const float pixel = 1 / pixel_scale;
  const Vec2 offset_in_pixels{std::round(offset.x * pixel_scale), std::round(offset.y * pixel_scale)};
  for (const ShapedText::Piece& piece : text.pieces) {
    if (piece.character >= count) break;
    const CharacterPlace& place = layout.characters[piece.character];
    const Vec2 exact = (upper_left + place.pen + piece.offset * place.size) * pixel_scale;
    const bool is_letter = text.steps[piece.character].advance < kWidestLetter;
    // A letter at 10.4 goes to 31 thirds: pixel 10 with a shift of 1/3. At 10.9 it goes to 33
    // thirds: pixel 11 without a shift.
    const float x =
        is_letter ? std::round(exact.x * kShiftsInPixel) / kShiftsInPixel : std::floor(exact.x + 0.5f);
    const float shift = std::round((x - std::floor(x)) * kShiftsInPixel) / kShiftsInPixel;

    const GlyphForm form{.size = place.size * pixel_scale,
                         .outline = outline * pixel_scale,
                         .shift = shift,
                         .thickened = piece.thickened,
                         .slanted = text.text.EmphasisAt(piece.character).italic};
    // Also turns away a size that is NaN, and an infinite x, whose shift is NaN.
    if (!(form.size > 0) || !std::isfinite(shift)) continue;
    const GlyphAtlas::Entry& glyph = atlas.Get(*piece.font, piece.glyph, form);
    if (!glyph.page) continue;

    const Vec2 pen = Vec2{std::floor(x), std::floor(exact.y + 0.5f)} + offset_in_pixels;
    const Vec2 low = (pen + glyph.pixels.min) * pixel, high = (pen + glyph.pixels.max) * pixel;
    const auto corner = [&](Vec2 at, Vec2 uv) { return Vertex{at, uv, color_at(piece.character, at)}; };
    mesh.Use(glyph.page);
    // Each corner gets its own colour, so a gradient runs on within a glyph. The smaller v belongs
    // to the upper edge, though y points up.
    mesh.Add({corner({low.x, high.y}, glyph.uv.min), corner(high, {glyph.uv.max.x, glyph.uv.min.y}),
              corner({high.x, low.y}, glyph.uv.max), corner(low, {glyph.uv.min.x, glyph.uv.max.y})});
  }
}

Rect TextPainter::BoundsOfCharacters() const {
  // Begins with the place after the last character, so that an empty text has bounds too.
  Rect bounds{layout.end.LowerLeft(), layout.end.UpperRight()};
  for (const CharacterPlace& place : layout.characters)
    bounds = bounds.With({place.LowerLeft(), place.UpperRight()});
  return {upper_left + bounds.min, upper_left + bounds.max};
}

}  // namespace velumen
