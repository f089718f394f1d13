/*
 * Chooses fonts and glyphs for a text, from its first character to its last. Each round takes one
 * control character, one lone ideograph or a run that is shaped together in one font, and gives
 * the place where the next round begins. Each glyph adds a piece and widens the step of its
 * character. A character within a run that gets no glyph of its own keeps the default step,
 * without width and not standing alone.
 */
#include "engine/text/ShapedText.h"

#include <unicode/uchar.h>

#include "engine/Engine.h"
#include "engine/text/Fonts.h"

namespace velumen {
namespace {

constexpr char32_t kJoiner = 0x200D;

/// Ideographs and full-width signs look the same whatever stands beside them, so they need no shaper. That is
/// most of all text, and several times as fast.
bool IsSquare(char32_t code) {
  return (code >= 0x4E00 && code <= 0x9FFF) || (code >= 0x3000 && code <= 0x3011) ||
         (code >= 0xFF01 && code <= 0xFF5E);
}

bool IsControl(char32_t code) { return code < 0x20 || (code >= 0x7F && code < 0xA0); }

bool ClingsToTheOneBefore(char32_t code) {
  // The joiner is named because Unicode counts it as a format character, not a mark. Below U+0300
  // there are no marks, so the lookup is spared.
  return code >= 0x300 && !IsSquare(code) && (code == kJoiner || (U_GET_GC_MASK(code) & U_GC_M_MASK));
}

class Shaper {
 public:
  Shaper(ShapedText& shaped, Typeface typeface)
      : shaped(shaped), characters(shaped.text.characters), typeface(typeface) {}

  /// Shapes what belongs together from here on, and gives the place after it.
  std::uint32_t ShapeFrom(std::uint32_t begin) {
    const char32_t code = characters[begin].code;
    const bool bold = shaped.text.EmphasisAt(begin).bold;
    Font* wanted = fonts.Of(typeface, bold);
    const bool thickened = bold && wanted == fonts.Of(typeface);
    if (!wanted || IsControl(code)) {
      shaped.steps[begin] = {code == U'\t' ? 1.0f : 0.0f, true};
      return begin + 1;
    }
    if (IsLoneSquare(begin)) {
      // Glyph 0 means that the font lacks the character; the way below then looks for another
      // font.
      if (const Glyph glyph = wanted->GlyphOf(code); glyph.id != 0) {
        Add(*wanted, glyph, begin, thickened);
        return begin + 1;
      }
    }
    Font& font = FontFor(code, *wanted);
    std::u32string run(1, code);
    for (auto at = begin + 1; GoesOnAt(at, font, *wanted); ++at) run.push_back(characters[at].code);
    for (const Glyph& glyph : font.Shape(run)) Add(font, glyph, begin, thickened);
    // `run` holds one code point for each character and is never empty, so the walk always moves
    // on.
    return begin + run.size();
  }

 private:
  bool IsLoneSquare(std::uint32_t at) const {
    return IsSquare(characters[at].code) &&
           (at + 1 == characters.size() || !ClingsToTheOneBefore(characters[at + 1].code));
  }

  bool GoesOnAt(std::uint32_t at, Font& font, Font& wanted) {
    if (at == characters.size()) return false;
    const char32_t code = characters[at].code;
    // Asked before emphasis and font: a mark must be shaped with its base even where a tag stands
    // between them.
    if (ClingsToTheOneBefore(code)) return true;
    return characters[at].emphasis == characters[at - 1].emphasis && !IsControl(code) && !IsSquare(code) &&
           &FontFor(code, wanted) == &font;
  }

  Font& FontFor(char32_t code, Font& wanted) {
    if (wanted.GlyphOf(code).id != 0) return wanted;
    Font* other = fonts.WithCharacter(code);
    return other ? *other : wanted;
  }

  void Add(Font& font, const Glyph& glyph, std::uint32_t run_begin, bool thickened) {
    const std::uint32_t character = run_begin + glyph.character;
    ShapedText::Step& step = shaped.steps[character];
    // A second glyph at the same character starts where the first ended: after an advance of 0.5,
    // one of 0.1 is placed 0.5 further on, and the step grows to 0.6.
    shaped.pieces.push_back({&font, glyph.id, character, glyph.offset + Vec2{step.advance, 0}, thickened});
    step = {step.advance + glyph.advance, true};
  }

  ShapedText& shaped;
  const std::vector<RichText::Character>& characters;
  const Typeface typeface;
  Fonts& fonts = Service<Fonts>();
};

}  // namespace

ShapedText::ShapedText(RichText rich, Typeface typeface)
    : text(std::move(rich)), steps(text.characters.size()) {
  pieces.reserve(steps.size());
  Shaper shaper(*this, typeface);
  for (std::uint32_t at = 0; at < steps.size();) at = shaper.ShapeFrom(at);
}

}  // namespace velumen
