/*
 * Runs ICU's line break iterator over a text and turns the boundaries it gives, which count UTF-16
 * units, into one flag for each character.
 */
#include "engine/text/LineBreaks.h"

#include <unicode/ubrk.h>
#include <unicode/unistr.h>

namespace velumen {

LineBreaks::LineBreaks() {
  UErrorCode status = U_ZERO_ERROR;
  rules = ubrk_open(UBRK_LINE, "zh@lb=strict", nullptr, 0, &status);
}

LineBreaks::~LineBreaks() { ubrk_close(rules); }

std::vector<bool> LineBreaks::Find(const RichText& text) {
  std::vector<bool> may_begin(text.characters.size());
  if (!rules) return may_begin;

  icu::UnicodeString units;
  for (const auto& character : text.characters) units.append(static_cast<UChar32>(character.code));
  UErrorCode status = U_ZERO_ERROR;
  ubrk_setText(rules, units.getBuffer(), units.length(), &status);

  int next_break = ubrk_first(rules);
  // `index` counts characters and `unit` UTF-16 units; a character beyond U+FFFF moves the first
  // by one and the second by two.
  for (int index = 0, unit = 0; unit < units.length(); ++index, unit = units.moveIndex32(unit, 1)) {
    while (next_break != UBRK_DONE && next_break < unit) next_break = ubrk_next(rules);
    may_begin[index] = next_break == unit;
  }
  return may_begin;
}

}  // namespace velumen
