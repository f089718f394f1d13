#include "engine/text/Keyboard.h"

#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/text/InputField.h"

namespace velumen {

void Keyboard::Type(std::string_view text) const {
  if (field) field->Type(text);
}

void Keyboard::Compose(std::string_view text) const {
  if (field) field->Compose(text);
}

void Keyboard::Press(EditKey key, bool with_shift) const {
  if (field) field->Press(key, with_shift);
}

std::optional<Rect> Keyboard::Caret() const {
  if (!field) return std::nullopt;
  return ScreenBounds(field->caret->Node());
}

}  // namespace velumen
