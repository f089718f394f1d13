#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velumen {

// All text is UTF-8.

/// Empty pieces are kept, so there is always one more than there are separators. They point into `text`.
std::vector<std::string_view> Split(std::string_view text, std::string_view separator);
std::vector<std::string_view> Split(std::string_view text, char separator);
/// The pieces between blanks, tabs and line ends.
std::vector<std::string_view> Words(std::string_view text);
std::string_view Trim(std::string_view text);
std::string ReplaceAll(std::string_view text, std::string_view what, std::string_view with);
bool Contains(std::string_view text, std::string_view what);
/// Of ASCII letters only.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);

/// Of texts or whole numbers.
template <class Range>
std::string Join(const Range& pieces, std::string_view separator) {
  std::string text;
  bool first = true;
  for (const auto& piece : pieces) {
    if (!first) text += separator;
    first = false;
    if constexpr (requires { std::to_string(piece); }) {
      text += std::to_string(piece);
    } else {
      text += piece;
    }
  }
  return text;
}

/// The whole text must be the number; blanks round it and a plus sign are allowed. The same in every locale.
std::optional<int> TryParseInt(std::string_view text);
std::optional<float> TryParseFloat(std::string_view text);
/// These throw std::invalid_argument.
int ParseInt(std::string_view text);
float ParseFloat(std::string_view text);

/// Takes the first character off a text that is not empty. A byte that begins none gives U+FFFD.
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);
std::u32string ToCharacters(std::string_view text);
std::string FromCharacters(std::u32string_view characters);

/// Where a number of "characters" is a rule of the game, it counts UTF-16 units: an emoji is two.
int Utf16Length(std::string_view text);
/// As much of its beginning as fits into so many units. No character is cut in half.
std::string_view Utf16Prefix(std::string_view text, int units);

}  // namespace velumen
