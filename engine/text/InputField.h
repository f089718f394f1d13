#pragma once

#include <string>

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/text/Keyboard.h"
#include "engine/text/Label.h"
#include "engine/text/TextEditor.h"
#include "engine/touch/Handlers.h"

namespace velumen {

class Image;

/// One line that the player types into, with keys or an input method. A tap begins the editing; Enter, Escape
/// or a tap elsewhere ends it; Tab goes on to the next field. Its parts come from a template:
///
///     <TextField name="nickname" limit="8" placeholder="UTIL_WORD_CHECKER_ENTER_NICKNAME_TEXT"/>
class InputField : public Component, public PressHandler, public DragHandler {
 public:
  void ReadTemplate(Attributes& attributes) override;
  void Build() override;
  void CopyLook(const Component& original) override;
  void OnFrame() override;
  void OnDisable() override { EndEditing(); }

  std::string Text() const { return editor.Text(); }
  /// Fires nothing.
  void SetText(std::string_view text);
  /// The most that can be typed, in UTF-16 units. 0: no limit.
  void SetLimit(int units) { editor.limit = units; }
  /// Shows a star for each character, and lets nothing be copied.
  void SetPassword(bool on);
  void SetInteractable(bool on);

  /// What shows the text, and what shows while there is none.
  Ref<Label> TextLabel() const { return label; }
  Ref<Label> Placeholder() const { return hint; }

  bool IsEditing() const;
  void BeginEditing();
  void EndEditing();

  /// The player changed the text.
  Event<const std::string&> OnChanged;
  /// The editing is over, however it ended. Escape has put back the text with which it began.
  Event<const std::string&> OnEndEdit;

  void OnPointerDown(const PointerEvent&) override { was_dragged = false; }
  void OnPointerClick(const PointerEvent& event) override;
  bool WantsDrag(Vec2 way) const override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;

 private:
  friend class Keyboard;
  void Type(std::string_view text);
  void Compose(std::string_view text);
  bool KeepWord();
  void Press(EditKey key, bool with_shift);
  void Edit(EditKey key, bool with_shift);
  void PassOn(bool backwards);
  static void Gather(Object& below, std::vector<Ref<InputField>>& fields);
  void Copy() const;
  void ShowAndTell(const std::string& text_before);

  void Show();
  void ShowMarks();
  void Cover(Image& mark, int begin, int end) const;
  void ScrollTo(float x);
  int PlaceAt(Vec2 screen_point) const;
  bool MayEdit() const;

  TextEditor editor;
  std::string text_at_begin;
  std::u32string composing;
  bool password = false;
  bool interactable = true;
  bool was_dragged = false;  // then the click at its end must not undo the selection
  double shown_at = 0;

  Link<Object> view{this, "view"};  // what can be seen of the text; the label fills it and slides in it
  Link<Label> label{this, "typed"};
  Link<Label> hint{this, "hint"};
  // These three stand on the label.
  Link<Image> selection{this, "selection"};
  Link<Image> underline{this, "underline"};
  Link<Image> caret{this, "caret"};
  OptionalLink<Object> lit{this, "lit"};  // on while it is edited
};

}  // namespace velumen
