/*
 * Packs drawn glyphs into square texture pages and remembers where each one lies. `Get` looks a
 * glyph up by font, number and form; on a miss the font draws it, `ShelfFor` finds it a row and
 * `Store` copies it there. The shelves describe the newest page only, while older pages live on
 * through the entries and meshes that hold them.
 */
#include "engine/text/GlyphAtlas.h"

#include <bit>

namespace velumen {
namespace {

/// An empty pixel round each glyph belongs to its quad, so that a text that is turned or scaled has soft
/// edges.
constexpr int kRim = 1;
constexpr int kShelfStep = 4;

Vec2 ToVec2(int x, int y) { return {static_cast<float>(x), static_cast<float>(y)}; }

}  // namespace

std::size_t GlyphAtlas::KeyHash::operator()(const Key& key) const {
  std::size_t hash = reinterpret_cast<std::uintptr_t>(key.font) + key.glyph;
  for (const float part : {key.form.size, key.form.outline, key.form.shift}) {
    hash = hash * 1000003 + std::bit_cast<std::uint32_t>(part);
  }
  return hash;
}

const GlyphAtlas::Entry& GlyphAtlas::Get(Font& font, std::uint32_t glyph, const GlyphForm& form) {
  const Key key{&font, glyph, form};
  if (const auto found = entries.find(key); found != entries.end()) return found->second;
  Entry entry = Store(font.Draw(glyph, form));
  // `Store` may empty `entries` to start afresh, so the new entry goes in only after it and
  // outlives the clearing.
  return entries.emplace(key, std::move(entry)).first->second;
}

GlyphAtlas::Entry GlyphAtlas::Store(const GlyphBitmap& bitmap) {
  const int width = bitmap.width + 2 * kRim, height = bitmap.height + 2 * kRim;
  if (bitmap.coverage.empty() || width > kPageSide || height > kPageSide) return {};

  Shelf& shelf = ShelfFor(width, height);
  const int x = shelf.filled, y = shelf.y;
  shelf.filled += width;
  page->Fill(x + kRim, y + kRim, bitmap.width, bitmap.height,
             reinterpret_cast<const std::uint8_t*>(bitmap.coverage.data()), bitmap.width);

  // Row 0 is the top: a bitmap 10 high with `top` 8 reaches from -3 to 9, rim included.
  const Vec2 lower_left = ToVec2(bitmap.left - kRim, bitmap.top + kRim - height);
  const float pixel = 1.0f / kPageSide;
  return {.page = page,
          .pixels = {lower_left, lower_left + ToVec2(width, height)},
          .uv = {ToVec2(x, y) * pixel, ToVec2(x + width, y + height) * pixel}};
}

GlyphAtlas::Shelf& GlyphAtlas::ShelfFor(int width, int height) {
  // Rounding up, 29 to 32 and 33 to 36, lets glyphs of nearly the same height share a shelf. The
  // page side is a multiple of the step, so what `Store` lets through still fits.
  height = (height + kShelfStep - 1) / kShelfStep * kShelfStep;
  for (Shelf& shelf : shelves) {
    if (shelf.height == height && shelf.filled + width <= kPageSide) return shelf;
  }
  int y = shelves.empty() ? 0 : shelves.back().y + shelves.back().height;
  if (!page || y + height > kPageSide) {
    if (++page_count > kMostPages) {
      entries.clear();
      // Counts the page that is made just below.
      page_count = 1;
    }
    page = std::make_shared<Texture>(kPageSide, kPageSide, Texture::Format::Alpha);
    shelves.clear();
    y = 0;
  }
  return shelves.emplace_back(y, height);
}

}  // namespace velumen
