#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/objects/Event.h"
#include "engine/text/Font.h"
#include "engine/text/Typeface.h"

namespace velumen {

/// The fonts in use, opened when first asked for and kept as long as the engine: `Service<Fonts>()`.
class Fonts {
 public:
  Fonts();
  ~Fonts();

  /// `name`: an installed font, "Noto Serif CJK TC:bold", or a built-in file that ends in ".otf" or ".ttf".
  /// One that is damaged is logged, and the machine's usual font stands in for it.
  void Choose(Typeface typeface, std::string name);
  /// Another font was chosen: all texts must be shaped anew.
  Event<> OnChanged;

  /// Null only on a machine without any font.
  Font* Of(Typeface typeface, bool bold = false);
  /// Any installed font that has this character, or null. Players' names hold all sorts.
  Font* WithCharacter(char32_t code);

 private:
  struct Installed;
  struct Chosen {
    std::string name;
    Font* plain = nullptr;
    Font* bold = nullptr;
  };
  Font* Open(const std::string& name, bool bold);
  Font* OpenBuiltIn(const std::string& name);
  Font* OpenInstalled(const std::string& name, bool bold, char32_t with_character = 0);

  Chosen chosen[2] = {{"Noto Serif CJK TC:bold"}, {"Noto Sans CJK TC"}};
  std::unique_ptr<Installed> installed;
  std::map<std::pair<std::string, int>, std::unique_ptr<Font>> opened;  // by file and face; null: damaged
  std::map<char32_t, Font*> by_character;
};

}  // namespace velumen
