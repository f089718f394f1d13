/*
 * Breaks text into lines of a given width. SplitByNewLine counts every character, markup included;
 * GetFormatSerifu first trims the end, then wraps each existing line by itself and leaves colour
 * markup out of the count. Both feed a Wrapper, which holds the output and the units used on the
 * current line.
 */
#include "game/core/words/Serifu.h"

#include <vector>

#include "engine/values/Strings.h"
#include "game/core/words/TextColors.h"

namespace velumen::StringExtension {
namespace {

/// Adds characters to a line, and a line feed before each for which there is no more room.
class Wrapper {
 public:
  explicit Wrapper(int width) : width(width) {}

  void TakeCharacterFrom(std::string_view& text) {
    const char32_t character = TakeCharacter(text);
    // Counts as UTF-16 does, where characters above U+FFFF take two units.
    const int units = character > 0xFFFF ? 2 : 1;
    // An empty line takes any character, even one wider than the width; otherwise a line feed
    // would precede it needlessly.
    if (filled > 0 && filled + units > width) {
      wrapped += '\n';
      filled = 0;
    }
    AppendCharacter(wrapped, character);
    filled += units;
  }

  std::string wrapped;

 private:
  const int width;
  int filled = 0;
};

/// Of the colour markup with which the text begins; 0 if it begins with none. A bare "#rrggbb" counts as
/// such.
std::size_t MarkupLength(std::string_view text) {
  if (text.starts_with(Util::end_color_format)) return std::string_view(Util::end_color_format).size();
  // A tag that is not closed is treated as ordinary text.
  if (text.starts_with(Util::color_tag) && Contains(text, ">")) return text.find('>') + 1;
  constexpr std::size_t kCodeLength = 7;
  // If all the rest is hexadecimal the search returns npos, the largest value, so "#ff0000" passes
  // as well.
  const bool is_code = text.size() >= kCodeLength && text.front() == '#' &&
                       text.find_first_not_of("0123456789abcdefABCDEF", 1) >= kCodeLength;
  return is_code ? kCodeLength : 0;
}

std::string WrapAroundMarkup(std::string_view line, int width) {
  Wrapper wrapper(width);
  while (!line.empty()) {
    const std::size_t markup = MarkupLength(line);
    wrapper.wrapped += line.substr(0, markup);
    line.remove_prefix(markup);
    if (markup == 0) wrapper.TakeCharacterFrom(line);
  }
  return wrapper.wrapped;
}

}  // namespace

std::string SplitByNewLine(std::string_view text, int charCount) {
  Wrapper wrapper(charCount);
  while (!text.empty()) wrapper.TakeCharacterFrom(text);
  return wrapper.wrapped;
}

std::string GetFormatSerifu(std::string_view text, int charCount) {
  // Trimming works on whole characters because U+3000 is several bytes in UTF-8.
  std::u32string characters = ToCharacters(text);
  while (!characters.empty() && IsRemovableChar(characters.back())) characters.pop_back();
  const std::string trimmed = FromCharacters(characters);

  std::vector<std::string> lines;
  for (const std::string_view line : Split(trimmed, '\n')) lines.push_back(WrapAroundMarkup(line, charCount));
  return Join(lines, "\n");
}

bool IsRemovableChar(char32_t character) {
  return character == U'\n' || character == U' ' || character == U'\u3000';
}

}  // namespace velumen::StringExtension
