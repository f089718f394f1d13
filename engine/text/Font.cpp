/*
 * Opens one face of a font twice over the same bytes: HarfBuzz chooses and places glyphs, and
 * FreeType draws their outlines. `GlyphOf` and `Shape` answer in ems, which hold for any size, and
 * `Draw` takes a glyph's id with a size in pixels and gives its coverage. `Face` owns the handles
 * of both libraries together with the caches and the buffer that the calls share, so even a lookup
 * changes state.
 */
#include "engine/text/Font.h"

#include <freetype/freetype.h>
#include <freetype/ftglyph.h>
#include <freetype/ftoutln.h>
#include <freetype/ftstroke.h>
#include <hb.h>

#include <cmath>
#include <unordered_map>

#include "engine/base/Guard.h"

namespace velumen {
namespace {

constexpr float kThickening = 0.03f;  // in ems
// In 16.16 fixed point: 0x3400 is about 0.203, so a point 64 units above the baseline moves 13 to
// the right, and the baseline stays where it is.
constexpr FT_Matrix kSlant{0x10000, 0x3400, 0, 0x10000};
constexpr FT_Pos kLargestBitmap = 1000;  // pixels a side; only a damaged glyph is larger

/// A ligature would come in one piece when a text is typed out, and would take no letter spacing.
constexpr hb_feature_t kNoLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START,
                                    HB_FEATURE_GLOBAL_END};

// FreeType's unit of length: 1.5 pixels are 96.
FT_Pos ToSixtyFourths(float pixels) { return std::lround(pixels * 64); }

// On success the old glyph is freed and `glyph` is the grown one; on failure it is still the old
// one. Either way the caller has one glyph to free.
bool Grow(FT_Glyph& glyph, float pixels) {
  FT_Stroker stroker = nullptr;
  if (FT_Stroker_New(glyph->library, &stroker)) return false;
  const Finally done([&] { FT_Stroker_Done(stroker); });
  FT_Stroker_Set(stroker, ToSixtyFourths(pixels), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  return FT_Glyph_StrokeBorder(&glyph, stroker, /*inside=*/false, /*destroy=*/true) == 0;
}

// Measures the box round the control points, which is quick to get and holds the whole outline,
// before memory is spent on a bitmap.
bool HasSaneSize(FT_Glyph glyph) {
  FT_BBox box;
  FT_Glyph_Get_CBox(glyph, FT_GLYPH_BBOX_PIXELS, &box);
  return box.xMax - box.xMin <= kLargestBitmap && box.yMax - box.yMin <= kLargestBitmap;
}

GlyphBitmap CopyOf(const FT_BitmapGlyphRec& drawn) {
  const FT_Bitmap& from = drawn.bitmap;
  GlyphBitmap bitmap{drawn.left, drawn.top, static_cast<int>(from.width), static_cast<int>(from.rows)};
  bitmap.coverage.reserve(from.width * from.rows);
  // Row by row, because a row in FreeType's buffer may be padded: `pitch` is the step between
  // rows, `width` the part that counts.
  for (int row = 0; row < bitmap.height; ++row) {
    bitmap.coverage.append(reinterpret_cast<const char*>(from.buffer) + row * from.pitch, from.width);
  }
  return bitmap;
}

}  // namespace

struct Font::Face {
  // Takes over the caller's reference to the blob. If FreeType can't open the bytes, `outlines`
  // stays null, and `From` turns that into no font.
  Face(hb_blob_t* file, int index) : file(file) {
    hb_face_t* tables = hb_face_create(file, index);
    shaper = hb_font_create(tables);
    // HarfBuzz is left at its default scale, the font's own units. With 1000 units to the em, an
    // advance of 600 becomes 0.6.
    em = 1.0f / hb_face_get_upem(tables);
    // Lets go of our reference only; `shaper` holds its own.
    hb_face_destroy(tables);

    unsigned length = 0;
    const auto* bytes = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(file, &length));
    if (FT_Init_FreeType(&library) || FT_New_Memory_Face(library, bytes, length, index, &outlines))
      outlines = nullptr;
  }
  Face(const Face&) = delete;
  ~Face() {
    // Closes the face in `outlines` too. It must come before the blob is let go, since FreeType
    // reads from those bytes without a copy.
    FT_Done_FreeType(library);
    hb_buffer_destroy(buffer);
    hb_font_destroy(shaper);
    hb_blob_destroy(file);
  }

  hb_blob_t* file;
  hb_font_t* shaper;
  hb_buffer_t* buffer = hb_buffer_create();
  float em;  // one unit of the font
  FT_Library library = nullptr;
  FT_Face outlines = nullptr;
  float size_set = 0;
  std::unordered_map<char32_t, Glyph> lone_glyphs;
  std::vector<Glyph> shaped;
};

Font::Font(std::unique_ptr<Face> face) : face(std::move(face)) {}
Font::~Font() = default;

std::unique_ptr<Font> Font::From(std::unique_ptr<Face> face) {
  // A font that has bitmaps alone is refused, as `Draw` works on outlines.
  if (!face->outlines || !FT_IS_SCALABLE(face->outlines)) return nullptr;
  return std::unique_ptr<Font>(new Font(std::move(face)));
}

std::unique_ptr<Font> Font::FromFile(const std::string& path, int face_index) {
  // A file that can't be read gives an empty blob, which then fails to open as a face.
  return From(std::make_unique<Face>(hb_blob_create_from_file(path.c_str()), face_index));
}

std::unique_ptr<Font> Font::FromBytes(BytesView bytes) {
  // Copied, so the caller's bytes may go away after the call.
  hb_blob_t* copy = hb_blob_create(bytes.data(), bytes.size(), HB_MEMORY_MODE_DUPLICATE, nullptr, nullptr);
  return From(std::make_unique<Face>(copy, 0));
}

Glyph Font::GlyphOf(char32_t code) {
  const auto [at, is_new] = face->lone_glyphs.try_emplace(code);
  Glyph& glyph = at->second;
  if (is_new) {
    if (!hb_font_get_nominal_glyph(face->shaper, code, &glyph.id)) glyph.id = 0;
    glyph.advance = hb_font_get_glyph_h_advance(face->shaper, glyph.id) * face->em;
  }
  return glyph;
}

std::span<const Glyph> Font::Shape(std::u32string_view characters) {
  hb_buffer_t* buffer = face->buffer;
  // This also forgets script, direction and language, so they are set anew for each text.
  hb_buffer_clear_contents(buffer);
  hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(characters.data()), characters.size(), 0,
                      -1);
  // The font's own forms, whatever the language of this machine is.
  hb_buffer_set_language(buffer, hb_language_from_string("und", -1));
  hb_buffer_guess_segment_properties(buffer);
  // A word that runs from right to left stays in one piece, in a line that runs the other way.
  const bool in_one_piece = HB_DIRECTION_IS_BACKWARD(hb_buffer_get_direction(buffer));
  hb_shape(face->shaper, buffer, &kNoLigatures, 1);

  unsigned count = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, nullptr);
  face->shaped.clear();
  for (unsigned i = 0; i < count; ++i) {
    // `cluster` is the index of the first character behind the glyph. If "a" and a combining
    // accent join into one glyph before "b", the two glyphs have 0 and 2.
    face->shaped.push_back({.id = infos[i].codepoint,
                            .character = in_one_piece ? 0 : infos[i].cluster,
                            .advance = places[i].x_advance * face->em,
                            .offset = {places[i].x_offset * face->em, places[i].y_offset * face->em}});
  }
  return face->shaped;
}

GlyphBitmap Font::Draw(std::uint32_t id, const GlyphForm& form) {
  FT_Face outlines = face->outlines;
  // Setting the size is skipped while it stays the same. If it fails, `size_set` keeps its old
  // value, so the next call tries again.
  if (form.size != face->size_set && FT_Set_Char_Size(outlines, 0, ToSixtyFourths(form.size), 72, 72))
    return {};
  face->size_set = form.size;
  // Light hinting puts level strokes on whole pixels and leaves the widths alone.
  if (FT_Load_Glyph(outlines, id, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT)) return {};
  if (outlines->glyph->format != FT_GLYPH_FORMAT_OUTLINE) return {};

  FT_Outline* shape = &outlines->glyph->outline;
  if (form.thickened) {
    const FT_Pos more = ToSixtyFourths(form.size * kThickening);
    FT_Outline_EmboldenXY(shape, more, 0);
    // Emboldening widens the shape to the right alone, so half is taken back to keep it centred.
    // At size 32, `more` is 61 sixty-fourths and the shape moves back by 30. Heights do not
    // change.
    FT_Outline_Translate(shape, -more / 2, 0);
  }
  if (form.slanted) FT_Outline_Transform(shape, &kSlant);
  // Moved as an outline, since a bitmap could not be moved by a part of a pixel.
  FT_Outline_Translate(shape, ToSixtyFourths(form.shift), 0);

  FT_Glyph glyph = nullptr;
  if (FT_Get_Glyph(outlines->glyph, &glyph)) return {};
  // Holds `glyph` by reference, because growing and rendering each replace it: what is freed is
  // whatever stands there at the end.
  const Finally done([&] { FT_Done_Glyph(glyph); });
  // Measured before growing, to keep a damaged outline from the stroker, and again afterwards,
  // because growing makes it larger.
  if (!HasSaneSize(glyph) || (form.outline > 0 && !Grow(glyph, form.outline)) || !HasSaneSize(glyph))
    return {};
  if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, /*destroy=*/true)) return {};
  return CopyOf(*reinterpret_cast<FT_BitmapGlyph>(glyph));
}

}  // namespace velumen
