#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace velumen::sample {

/// The world is written in Traditional Chinese; the Simplified one is made from it.
enum class Language { Traditional, Simplified };

/// From "cht" or "chs", as requests and content folders have it.
std::optional<Language> LanguageOfCode(std::string_view code);

std::string Translate(std::string_view traditional, Language language);

}  // namespace velumen::sample
