#pragma once

#include <optional>
#include <string_view>
#include <utility>

#include "engine/base/Rect.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Ref.h"

namespace velumen {

class InputField;

enum class EditKey {
  Left,
  Right,
  Home,
  End,
  Backspace,
  Delete,
  Enter,
  Tab,
  Escape,
  SelectAll,
  Copy,
  Cut,
  Paste
};

/// Brings what is typed to the input field that is being edited: `Service<Keyboard>()`. The window feeds it,
/// and so do tests. While no field is, all of it is dropped.
class Keyboard {
 public:
  void Type(std::string_view text) const;
  /// What the input method shows of a word that is not chosen yet. Empty: it was given up.
  void Compose(std::string_view text) const;
  /// Who leaves the window has not given up that word: it stays as it is shown. Gives whether there was one.
  bool KeepWord() const;
  /// Whether a field has kept such a word since this was last asked. Its input method may yet send it, too.
  bool TakeKeptWord() { return std::exchange(has_kept_word, false); }
  void Press(EditKey key, bool with_shift = false) const;
  /// As by a tap elsewhere.
  void EndEditing() const;

  /// Where on the screen the caret is, for the input method's list of words. None while nobody types.
  std::optional<Rect> Caret() const;

  /// A field that is no `InputField`: one on a web page. It gets the keys while no input field does.
  struct Guest {
    Callback<std::string_view> type;
    Callback<EditKey, bool> press;
    Rect caret;
  };
  Guest guest;

 private:
  friend class InputField;
  Ref<InputField> field;
  bool has_kept_word = false;
};

}  // namespace velumen
