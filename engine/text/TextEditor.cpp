/*
 * Edits a line held as code points, so that a place is an index into it. The caret is set in one
 * method, which keeps it within the text and, unless selecting, brings the anchor along. Erasing
 * is always the removal of a selection.
 */
#include "engine/text/TextEditor.h"

#include <unicode/uchar.h>
#include <unicode/utf16.h>

#include <algorithm>

#include "engine/values/Strings.h"

namespace velumen {
namespace {

/// For a field without a limit of its own: a whole book can be pasted by mistake.
constexpr int kLongestText = 4096;

bool CanBeTyped(char32_t code) {
  return !(U_GET_GC_MASK(code) & (U_GC_CC_MASK | U_GC_ZL_MASK | U_GC_ZP_MASK));
}

}  // namespace

std::string TextEditor::Text() const { return FromCharacters(characters); }

void TextEditor::SetText(std::string_view to) {
  characters = ToCharacters(to);
  MoveTo(Length());
}

void TextEditor::MoveTo(int place, bool selecting) {
  caret = std::clamp(place, 0, Length());
  if (!selecting) anchor = caret;
}

void TextEditor::Step(int way, bool selecting) {
  if (HasSelection() && !selecting) return MoveTo(way < 0 ? SelectionBegin() : SelectionEnd());
  MoveTo(caret + way, selecting);
}

std::string TextEditor::Selected() const {
  return FromCharacters(characters.substr(SelectionBegin(), SelectionEnd() - SelectionBegin()));
}

void TextEditor::Insert(std::string_view text) {
  EraseSelection();
  // Counted after the selection is gone, so the units it took are free again. Below 0 if SetText
  // went beyond the limit.
  int room = (limit > 0 ? limit : kLongestText) - Utf16Length(Text());
  while (!text.empty()) {
    const char32_t code = TakeCharacter(text);
    if (!CanBeTyped(code)) continue;
    room -= U16_LENGTH(code);
    if (room < 0) return;
    characters.insert(caret, 1, code);
    MoveTo(caret + 1);
  }
}

void TextEditor::Erase(int way) {
  // Before the first character or after the last, the step is clamped: nothing gets selected, and
  // nothing is erased.
  if (!HasSelection()) Step(way, true);
  EraseSelection();
}

void TextEditor::EraseSelection() {
  characters.erase(SelectionBegin(), SelectionEnd() - SelectionBegin());
  MoveTo(SelectionBegin());
}

}  // namespace velumen
