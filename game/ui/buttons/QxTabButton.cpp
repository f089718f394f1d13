/*
 * Reads two looks from the template and lets SetTab put one of them on the object's image, its
 * label and its icon. Without an image of its own, SetTab changes nothing, not even the label.
 */
#include "game/ui/buttons/QxTabButton.h"

#include "engine/draw/Image.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {

const Registered<QxTabButton> registered;

void QxTabButton::ReadTemplate(Attributes& attributes) {
  tap.sprite = attributes.PictureName("tapSprite").value_or("");
  unTap.sprite = attributes.PictureName("unTapSprite").value_or("");
  tap.icon = attributes.PictureName("tapIcon").value_or("");
  unTap.icon = attributes.PictureName("unTapIcon").value_or("");
  if (Color ink; attributes.Read("tapInk", ink)) tap.ink = ink;
  if (Color ink; attributes.Read("unTapInk", ink)) unTap.ink = ink;
}

Ref<QxButton> QxTabButton::Button() const { return Node().Find<QxButton>(); }

void QxTabButton::SetTab(bool active) {
  const Ref<Image> image = Node().Find<Image>();
  if (!image) return;
  const Look& look = active ? tap : unTap;
  if (const Ref<Label> label = Node().FindBelow<Label>()) {
    // Ink left out of the template falls back to the style's colour for that state.
    label->SetColor(look.ink ? *look.ink : StyleColor(active ? "inkOnAmber" : "creamSoft"));
  }
  image->SetSprite(look.sprite);
  // Only a picture without slice borders sets the size; a sliced one can stretch and keeps the
  // size it was given.
  if (image->GetSprite().Slice() == Edges{}) image->SetNativeSize();

  if (tap.icon.empty() || unTap.icon.empty()) return;
  for (const Ref<Object>& child : Node().Children()) {
    if (const Ref<Image> icon = child->Find<Image>()) {
      icon->SetSprite(look.icon);
      return icon->SetNativeSize();
    }
  }
}

}  // namespace velumen
