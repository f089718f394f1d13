/*
 * Cuts, joins, parses and re-encodes UTF-8 text. Split, Words, Trim and Utf16Prefix hand back
 * views into the caller's bytes, so those bytes must outlive the results. Both number types are
 * read by one template, and all decoding goes through TakeCharacter, which shortens the view it is
 * given until nothing is left.
 */
#include "engine/values/Strings.h"

#include <unicode/utf8.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

namespace velumen {
namespace {

constexpr std::string_view kBlanks = " \t\r\n";

template <class Number>
std::optional<Number> TryParse(std::string_view text) {
  text = Trim(text);
  // std::from_chars reads a minus but no plus, so one plus is dropped here. "+-1" keeps its plus
  // and therefore fails, instead of being read as -1.
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  Number number{};
  const char* end = text.data() + text.size();
  const auto read = std::from_chars(text.data(), end, number);
  // Stopping before the end refuses "12a", and "1.0" as an int. The finite check is for floats,
  // since from_chars also reads "nan" and "inf".
  if (read.ec != std::errc() || read.ptr != end || !std::isfinite(number)) return std::nullopt;
  return number;
}

template <class Number>
Number Parse(std::string_view text) {
  if (const auto number = TryParse<Number>(text)) return *number;
  throw std::invalid_argument("'" + std::string(text) + "' is not the number that is wanted");
}

// Bytes of characters beyond ASCII lie outside both letter ranges, so working byte by byte leaves
// them whole.
std::string ShiftLetters(std::string_view text, char first, char to_first) {
  std::string shifted(text);
  for (char& sign : shifted) {
    if (sign >= first && sign < first + 26) sign = static_cast<char>(sign - first + to_first);
  }
  return shifted;
}

int UnitsOf(char32_t character) { return character > 0xFFFF ? 2 : 1; }

}  // namespace

std::vector<std::string_view> Split(std::string_view text, std::string_view separator) {
  std::vector<std::string_view> pieces;
  // An empty separator would be found at 0 forever, so it skips the loop and the whole text is the
  // one piece.
  for (std::size_t at; !separator.empty() && (at = text.find(separator)) != text.npos;) {
    pieces.push_back(text.substr(0, at));
    text.remove_prefix(at + separator.size());
  }
  pieces.push_back(text);
  return pieces;
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
  return Split(text, std::string_view(&separator, 1));
}

std::vector<std::string_view> Words(std::string_view text) {
  std::vector<std::string_view> words;
  while (!(text = Trim(text)).empty()) {
    words.push_back(text.substr(0, text.find_first_of(kBlanks)));
    text.remove_prefix(words.back().size());
  }
  return words;
}

std::string_view Trim(std::string_view text) {
  // In a text of blanks alone, nothing is found: min then removes everything, and below npos + 1
  // wraps to 0, giving an empty view.
  text.remove_prefix(std::min(text.find_first_not_of(kBlanks), text.size()));
  return text.substr(0, text.find_last_not_of(kBlanks) + 1);
}

std::string ReplaceAll(std::string_view text, std::string_view what, std::string_view with) {
  return Join(Split(text, what), with);
}

bool Contains(std::string_view text, std::string_view what) { return text.find(what) != text.npos; }
std::string ToLower(std::string_view text) { return ShiftLetters(text, 'A', 'a'); }
std::string ToUpper(std::string_view text) { return ShiftLetters(text, 'a', 'A'); }

std::optional<int> TryParseInt(std::string_view text) { return TryParse<int>(text); }
std::optional<float> TryParseFloat(std::string_view text) { return TryParse<float>(text); }
int ParseInt(std::string_view text) { return Parse<int>(text); }
float ParseFloat(std::string_view text) { return Parse<float>(text); }

char32_t TakeCharacter(std::string_view& text) {
  const auto* bytes = reinterpret_cast<const std::uint8_t*>(text.data());
  // One character needs no more than U8_MAX_LENGTH bytes, and the cap lets a text of any size fit
  // the macro's 32-bit length.
  const auto length = static_cast<std::int32_t>(std::min<std::size_t>(text.size(), U8_MAX_LENGTH));
  std::int32_t taken = 0;
  UChar32 character = 0;
  U8_NEXT_OR_FFFD(bytes, taken, length, character);
  text.remove_prefix(taken);
  return character;
}

void AppendCharacter(std::string& text, char32_t character) {
  // U8_APPEND_UNSAFE checks nothing, so what UTF-8 cannot hold becomes U+FFFD first.
  if (character > 0x10FFFF || U_IS_SURROGATE(character)) character = 0xFFFD;
  char bytes[U8_MAX_LENGTH];
  int length = 0;
  U8_APPEND_UNSAFE(bytes, length, character);
  text.append(bytes, length);
}

std::u32string ToCharacters(std::string_view text) {
  std::u32string characters;
  while (!text.empty()) characters += TakeCharacter(text);
  return characters;
}

std::string FromCharacters(std::u32string_view characters) {
  std::string text;
  for (const char32_t character : characters) AppendCharacter(text, character);
  return text;
}

int Utf16Length(std::string_view text) {
  int units = 0;
  while (!text.empty()) units += UnitsOf(TakeCharacter(text));
  return units;
}

std::string_view Utf16Prefix(std::string_view text, int units) {
  std::string_view rest = text;
  // Moves on only after a character that fitted. With "a貓😀b" and 3 units, 1 is left before the
  // emoji, which needs 2, so it stays at 4 bytes.
  std::size_t length = 0;
  while (!rest.empty() && (units -= UnitsOf(TakeCharacter(rest))) >= 0) length = text.size() - rest.size();
  return text.substr(0, length);
}

}  // namespace velumen
