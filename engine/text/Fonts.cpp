/*
 * Chooses and opens the font for each typeface, with substitutes for fonts that fail and for
 * characters that a font lacks. A name that ends like a font file is looked up among the built-in
 * files, and another goes to fontconfig, which answers with a file and a face. Both ways end in
 * `opened`, which owns the fonts and drops none while this object lives; the other members hold
 * plain pointers into it.
 */
#include "engine/text/Fonts.h"

#include <fontconfig/fontconfig.h>

#include "engine/Engine.h"
#include "engine/assets/BuiltIn.h"
#include "engine/base/Log.h"

namespace velumen {
namespace {

constexpr char kUsualFont[] = "sans-serif";

using Pattern = std::unique_ptr<FcPattern, decltype(&FcPatternDestroy)>;

void AskForCharacter(FcPattern* wish, char32_t code) {
  FcCharSet* characters = FcCharSetCreate();
  FcCharSetAddChar(characters, code);
  FcPatternAddCharSet(wish, FC_CHARSET, characters);
  // The pattern keeps its own reference to the set.
  FcCharSetDestroy(characters);
}

}  // namespace

/// What fontconfig knows of this machine.
struct Fonts::Installed {
  ~Installed() { FcConfigDestroy(config); }

  /// The file and face that come nearest to the wish; no file if there are no fonts at all.
  std::pair<std::string, int> Match(const std::string& name, bool bold, char32_t with_character) const {
    const Pattern wish(FcNameParse(reinterpret_cast<const FcChar8*>(name.c_str())), FcPatternDestroy);
    if (!wish) return {};
    FcPatternAddBool(wish.get(), FC_OUTLINE, FcTrue);
    if (bold) FcPatternAddInteger(wish.get(), FC_WEIGHT, FC_WEIGHT_BOLD);
    if (with_character) AskForCharacter(wish.get(), with_character);
    // The wish must be complete by now: fontconfig's rules and then its defaults fill in the rest,
    // and matching needs both.
    FcConfigSubstitute(config, wish.get(), FcMatchPattern);
    FcDefaultSubstitute(wish.get());

    FcResult result;
    const Pattern match(FcFontMatch(config, wish.get(), &result), FcPatternDestroy);
    FcChar8* file = nullptr;
    int face = 0;
    if (!match || FcPatternGetString(match.get(), FC_FILE, 0, &file) != FcResultMatch) return {};
    FcPatternGetInteger(match.get(), FC_INDEX, 0, &face);
    // The file name belongs to `match`, so it is copied before that is freed.
    return {reinterpret_cast<const char*>(file), face};
  }

  FcConfig* config = FcInitLoadConfigAndFonts();
};

Fonts::Fonts() = default;
Fonts::~Fonts() = default;

void Fonts::Choose(Typeface typeface, std::string name) {
  Chosen& now = chosen[static_cast<int>(typeface)];
  if (now.name == name) return;
  // Also clears both font pointers, so that `Of` opens the new font. The old one stays in
  // `opened`, and pointers to it remain good. The event comes last, so a listener that calls `Of`
  // gets the new font.
  now = {std::move(name)};
  OnChanged.Fire();
}

Font* Fonts::Of(Typeface typeface, bool bold) {
  Chosen& now = chosen[static_cast<int>(typeface)];
  Font*& font = bold ? now.bold : now.plain;
  if (!font) font = Open(now.name, bold);
  return font;
}

Font* Fonts::WithCharacter(char32_t code) {
  const auto [at, is_new] = by_character.try_emplace(code);
  if (is_new) {
    Font* nearest = OpenInstalled(kUsualFont, false, code);
    // Fontconfig gives the nearest font even if it lacks the character, so the font itself is
    // asked. A null is remembered too, and the search is not repeated.
    if (nearest && nearest->GlyphOf(code).id != 0) at->second = nearest;
  }
  return at->second;
}

// `bold` has no effect on a built-in file: both weights give the same font.
Font* Fonts::Open(const std::string& name, bool bold) {
  const bool is_file = name.ends_with(".otf") || name.ends_with(".ttf");
  Font* font = is_file ? OpenBuiltIn(name) : OpenInstalled(name, bold);
  return font ? font : OpenInstalled(kUsualFont, bold);
}

Font* Fonts::OpenBuiltIn(const std::string& name) {
  const auto [at, is_new] = opened.try_emplace({name, 0});
  if (is_new) {
    at->second = Font::FromBytes(Service<BuiltIn>().file(name).value_or(""));
    // The null stays in the map, so this is logged once for a name.
    if (!at->second) log::Error("The font " + name + " is missing or damaged.");
  }
  return at->second.get();
}

Font* Fonts::OpenInstalled(const std::string& name, bool bold, char32_t with_character) {
  // Made at the first need, as it loads the configuration and the list of installed fonts.
  if (!installed) installed = std::make_unique<Installed>();
  // Keyed by what was found, not by what was asked: two names that lead to the same file and face
  // share one font.
  const auto [at, is_new] = opened.try_emplace(installed->Match(name, bold, with_character));
  if (is_new) {
    const auto& [file, face] = at->first;
    at->second = Font::FromFile(file, face);
    // What is found for one odd character may be a font of coloured pictures; that is no damage.
    if (!at->second && !with_character)
      log::Error("The font " + name + " (" + file + ") is missing or damaged.");
  }
  return at->second.get();
}

}  // namespace velumen
