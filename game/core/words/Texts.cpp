/*
 * Takes apart and puts together short texts for display. GetStringArray eats a view from the
 * front, one plain character or one coloured span at a time, and closes the colour round each
 * piece so that it can be shown alone. The number functions lead from a number to its grouped form
 * and back, the way back within the range of int.
 */
#include "game/core/words/Texts.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/words/TextColors.h"

namespace velumen::Util {
namespace {

std::string TakePiece(std::string_view& text) {
  std::string piece;
  AppendCharacter(piece, TakeCharacter(text));
  return piece;
}

bool IsLetterOrDigit(char sign) {
  return (sign >= 'a' && sign <= 'z') || (sign >= 'A' && sign <= 'Z') || (sign >= '0' && sign <= '9');
}

bool HasOnlyLettersAndDigits(const std::string& text) {
  return !text.empty() && std::ranges::all_of(text, IsLetterOrDigit);
}

}  // namespace

std::vector<std::string> GetStringArray(std::string_view text) {
  std::vector<std::string> pieces;
  while (!text.empty()) {
    // A tag that never reaches a '>' is taken as plain characters.
    if (!text.starts_with(color_tag) || !Contains(text, ">")) {
      pieces.push_back(TakePiece(text));
      continue;
    }
    const std::string tag(text.substr(0, text.find('>') + 1));
    // Without a closing tag, find gives npos and the span runs to the end.
    std::string_view span = text.substr(0, text.find(end_color_format));
    // Both cuts are capped, as remove_prefix past the end is undefined. In "<color=</color>a" the
    // tag found is 15 long but the span only 7, so it yields no piece and "a" is left.
    text.remove_prefix(std::min(text.size(), span.size() + std::string_view(end_color_format).size()));
    span.remove_prefix(std::min(span.size(), tag.size()));
    while (!span.empty()) pieces.push_back(tag + TakePiece(span) + end_color_format);
  }
  return pieces;
}

bool CheckString(std::span<const std::string> texts) {
  return !std::ranges::all_of(texts, HasOnlyLettersAndDigits);
}

std::string Get3DigitSring(long long number) { return ToText(number, "#,0"); }

int GetRemove3DigitInt(std::string_view text) {
  const std::optional<int> number = TryParseInt(ReplaceAll(text, comma, ""));
  if (!number) log::Message(Format("Can not Parse to Int (string : {0})", text));
  return number.value_or(0);
}

std::string GetRarityString(Rarity rarity) {
  // The range is checked first, so a value outside n to ssr is never asked for its name.
  return rarity >= Rarity::n && rarity <= Rarity::ssr ? ToUpper(NameKey(rarity)) : "";
}

}  // namespace velumen::Util
