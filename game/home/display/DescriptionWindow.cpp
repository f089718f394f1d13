/*
 * Fills an image and two texts from one choice, then opens the window; the icon's sprite must be
 * loaded beforehand.
 */
#include "game/home/display/DescriptionWindow.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/home/display/ChoiceList.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

const Registered<DescriptionWindow> registered;

}  // namespace

void DescriptionWindow::OpenWindow(const Choice& choice) {
  image->SetSprite(ResourceManager::Instance()->GetSpriteDirect(choice.icon));
  // The native size is that of the sprite, so the sprite must be set first.
  image->SetNativeSize();
  nameText->SetText(choice.name);
  descriptionText->SetText(choice.description);
  Open();
}

void DescriptionWindow::CloseWindow() { Dismiss(); }

}  // namespace velumen
