/*
 * Reads a language file into a map from key to finished text. The constructor takes one line after
 * the other and gives it to ParseLine, which cuts out key and text, undoes the doubled quotes,
 * turns colour macros into tags and written \n into line feeds. Its answer decides whether the
 * next line is read. Lookups later find the text ready for use.
 */
#include "game/resources/language/TextTable.h"

#include <algorithm>
#include <optional>

#include "engine/base/Log.h"
#include "engine/values/Strings.h"
#include "game/core/words/TextColors.h"

namespace velumen {
namespace {

constexpr std::string_view kSeparator = "\",\"";
constexpr std::string_view kMacroEnd = "_color_format>";

constexpr std::pair<std::string_view, std::string_view> kColorFormat[] = {
    {"<black_color_format>", Util::black_color_format},
    {"<white_color_format>", Util::white_color_format},
    {"<red_color_format>", Util::red_color_format},
    {"<blue_color_format>", Util::blue_color_format},
    {"<orange_color_format>", Util::orange_color_format},
    {"<pink_color_format>", Util::pink_color_format},
    {"<brown_color_format>", Util::brown_color_format},
    {"<blue_color_2273e0_format>", Util::blue_color_2273e0_format},
    {"<end_color_format>", Util::end_color_format},
    {"<ikusei.red_color_format>", "<color=#f0333c>"},
    {"<ikusei.blue_color_format>", "<color=#3039e0>"},
    {"<ikusei.pink_color_format>", "<color=#fe5ca7>"},
    {"<ikusei.green_color_format>", "<color=#0cbb4e>"},
    {"<ikusei.black_color_format>", "<color=#2f3549>"},
    {"<ikusei.feeling_notice_color_format>", "<color=#0c83bb>"},
    {"<ikusei.condition_notice_color_format>", "<color=#21abfb>"},
};

// Looks for what is shaped like a macro: "<", then at least one small letter, digit or dot, then
// the ending. In "<mauve_color_format>" the ending starts at 6 and the last character before it
// that is not of the name is the "<" at 0, so it counts. A bare "<_color_format>" does not.
bool HoldsMacro(std::string_view text) {
  for (auto end = text.find(kMacroEnd); end != text.npos; end = text.find(kMacroEnd, end + 1)) {
    const std::string_view before = text.substr(0, end);
    const auto begin = before.find_last_not_of("abcdefghijklmnopqrstuvwxyz0123456789.");
    if (begin != before.npos && begin + 1 < end && before[begin] == '<') return true;
  }
  return false;
}

/// None if a macro is left that is not in the table.
std::optional<std::string> ReplaceColorFormat(std::string text) {
  // A quick way out for texts without macros. It looks for less than kMacroEnd because
  // "<blue_color_2273e0_format>" does not end in that.
  if (text.find("_format>") == text.npos) return text;
  for (const auto& [macro, tag] : kColorFormat) text = ReplaceAll(text, macro, tag);
  // The known macros are tags by now, so one that still has the shape is unknown.
  if (HoldsMacro(text)) return std::nullopt;
  return text;
}

std::string ReplaceDoubleQuotes(std::string_view text) { return ReplaceAll(text, "\"\"", "\""); }
std::string ReplaceNewline(std::string_view text) { return ReplaceAll(text, "\\n", "\n"); }

std::string_view TakeLine(BytesView& file) {
  std::string_view line = file.substr(0, file.find('\n'));
  // The last line may have no line feed; then line.size() + 1 is one more than what is left, and
  // the smaller number keeps the cut inside the file.
  file.remove_prefix(std::min(line.size() + 1, file.size()));
  // With the carriage return gone, the last character is the closing quote, which ParseLine cuts
  // off.
  if (line.ends_with('\r')) line.remove_suffix(1);
  return line;
}

}  // namespace

TextTable::TextTable(BytesView file) {
  TakeLine(file);
  // The header was taken above without being looked at, so its form does not matter.
  while (!file.empty() && ParseLine(TakeLine(file))) {}
}

bool TextTable::ParseLine(std::string_view line) {
  const auto separator = line.find(kSeparator);
  // The first separator counts, so a text may hold "," itself. One at 0 leaves no room for the
  // quote before the key, and a line that ends with the separator has no closing quote. An empty
  // text still passes: "EMPTY","" has 10 characters, one more than the 9 up to the end of its
  // separator.
  if (separator == line.npos || separator == 0 || line.size() <= separator + kSeparator.size()) {
    log::Error("A line of the text table has no key and text: " + std::string(line));
    return true;
  }
  const std::string key(line.substr(1, separator - 1));
  line.remove_prefix(separator + kSeparator.size());
  line.remove_suffix(1);

  const std::optional<std::string> text = ReplaceColorFormat(ReplaceDoubleQuotes(line));
  if (!text) {
    log::Error("The text " + key + " has an unknown colour macro; the rest of the table is not read.");
    return false;
  }
  // emplace does not overwrite, so of two texts with the same key the first stays.
  const bool is_new = texts.emplace(key, ReplaceNewline(*text)).second;
  if (!is_new) log::Error("The text " + key + " comes twice; the rest of the table is not read.");
  return is_new;
}

const std::string* TextTable::Find(std::string_view key) const {
  // Hash and comparison both take a string_view, so no string is made for the search.
  const auto found = texts.find(key);
  return found == texts.end() ? nullptr : &found->second;
}

}  // namespace velumen
