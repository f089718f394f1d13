/*
 * Passes text and keys to the field that is being edited, or else to the guest. Composed words and
 * `EndEditing` reach input fields only.
 */
#include "engine/text/Keyboard.h"

#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/text/InputField.h"

namespace velumen {

void Keyboard::Type(std::string_view text) const { field ? field->Type(text) : guest.type(text); }

void Keyboard::Compose(std::string_view text) const {
  if (field) field->Compose(text);
}

bool Keyboard::KeepWord() const { return field && field->KeepWord(); }

void Keyboard::Press(EditKey key, bool with_shift) const {
  field ? field->Press(key, with_shift) : guest.press(key, with_shift);
}

void Keyboard::EndEditing() const {
  if (field) field->EndEditing();
}

std::optional<Rect> Keyboard::Caret() const {
  // The guest's rectangle counts only while the owner of its callback lives.
  if (!field) return guest.type.OwnerLives() ? std::optional(guest.caret) : std::nullopt;
  return ScreenBounds(field->caret->Node());
}

}  // namespace velumen
