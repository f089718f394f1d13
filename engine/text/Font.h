#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Bytes.h"
#include "engine/base/Vec2.h"

namespace velumen {

/// One drawing of a font, chosen and placed for a text. Lengths are in ems: 1 is the size of the type.
struct Glyph {
  std::uint32_t id = 0;         ///< 0: the font lacks the character
  std::uint32_t character = 0;  ///< the first of those that it stands for
  float advance = 0;
  Vec2 offset;
};

/// How a glyph is to be drawn. Lengths are in pixels.
struct GlyphForm {
  float size = 0;
  float outline = 0;  ///< more than 0: the shape grown by so much, to lie under the plain one
  float shift = 0;    ///< to the right, less than a pixel
  bool thickened = false;
  bool slanted = false;

  friend bool operator==(const GlyphForm&, const GlyphForm&) = default;
};

struct GlyphBitmap {
  int left = 0, top = 0;  ///< of its first pixel, from the pen; y up
  int width = 0, height = 0;
  Bytes coverage;  ///< a byte a pixel, the top row first
};

/// One face of a font file.
class Font {
 public:
  /// Both give null for what is no font with outlines.
  static std::unique_ptr<Font> FromFile(const std::string& path, int face_index);
  static std::unique_ptr<Font> FromBytes(BytesView bytes);
  ~Font();

  /// The glyph of a character that stands alone.
  Glyph GlyphOf(char32_t code);
  /// The glyphs of characters that may join, kern or carry marks, from left to right. Good until the next
  /// call.
  std::span<const Glyph> Shape(std::u32string_view characters);
  /// Empty for a blank, and for a glyph that is damaged.
  GlyphBitmap Draw(std::uint32_t glyph, const GlyphForm& form);

 private:
  struct Face;
  explicit Font(std::unique_ptr<Face> face);
  static std::unique_ptr<Font> From(std::unique_ptr<Face> face);

  std::unique_ptr<Face> face;
};

}  // namespace velumen
