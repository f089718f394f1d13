#pragma once

#include <unordered_map>
#include <vector>

#include "engine/draw/Texture.h"
#include "engine/text/Font.h"

namespace velumen {

/// The glyphs that have been drawn, packed into pages: `Service<GlyphAtlas>()`.
///
/// When too many pages are full it starts afresh. A mesh holds the pages that it shows, so no label notices.
class GlyphAtlas {
 public:
  static constexpr int kPageSide = 1024;
  static constexpr int kMostPages = 12;

  struct Entry {
    SharedTexture page;  ///< null: there is nothing to see
    Rect pixels;         ///< from the pen, y up
    Rect uv;
  };
  /// Good until the next call.
  const Entry& Get(Font& font, std::uint32_t glyph, const GlyphForm& form);

 private:
  struct Key {
    const Font* font;
    std::uint32_t glyph;
    GlyphForm form;
    friend bool operator==(const Key&, const Key&) = default;
  };
  struct KeyHash {
    std::size_t operator()(const Key& key) const;
  };
  /// A row of the newest page, for glyphs of about its height.
  struct Shelf {
    int y = 0, height = 0, filled = 0;
  };

  Entry Store(const GlyphBitmap& bitmap);
  Shelf& ShelfFor(int width, int height);

  std::unordered_map<Key, Entry, KeyHash> entries;
  SharedTexture page;
  std::vector<Shelf> shelves;
  int page_count = 0;
};

}  // namespace velumen
