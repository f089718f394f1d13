#include "sample/Language.h"

#include "sample/texts/SampleTexts.h"

namespace velumen::sample {

std::optional<Language> LanguageOfCode(std::string_view code) {
  if (code == "cht") return Language::Traditional;
  if (code == "chs") return Language::Simplified;
  return std::nullopt;
}

std::string Translate(std::string_view traditional, Language language) {
  return language == Language::Simplified ? ToSimplified(traditional) : std::string(traditional);
}

}  // namespace velumen::sample
