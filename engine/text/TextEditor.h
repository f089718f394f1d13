#pragma once

#include <string>
#include <string_view>

namespace velumen {

/// One line of text with a caret and a selection. Places count characters.
class TextEditor {
 public:
  /// The most that can be typed, in UTF-16 units. 0: no limit.
  int limit = 0;

  std::string Text() const;
  /// Whatever the limit is. The caret goes to its end.
  void SetText(std::string_view to);
  const std::u32string& Characters() const { return characters; }
  int Length() const { return static_cast<int>(characters.size()); }

  int Caret() const { return caret; }
  /// `selecting`: the selection reaches from where it began to here. Otherwise there is none afterwards.
  void MoveTo(int place, bool selecting = false);
  /// One character back (-1) or on (1), or to that end of the selection.
  void Step(int way, bool selecting = false);

  int SelectionBegin() const { return std::min(caret, anchor); }
  int SelectionEnd() const { return std::max(caret, anchor); }
  bool HasSelection() const { return caret != anchor; }
  std::string Selected() const;

  /// In place of the selection. Line ends and other control characters are left out, and so is all from the
  /// first character that goes beyond the limit.
  void Insert(std::string_view text);
  /// The selection, or else the character before (-1) or after (1) the caret.
  void Erase(int way);

 private:
  void EraseSelection();

  std::u32string characters;
  int caret = 0;
  int anchor = 0;
};

}  // namespace velumen
