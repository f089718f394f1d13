/*
 * Listens for language changes from the moment it is built, and then sets the image's sprite again
 * by its own name, which fetches the picture of the new language.
 */
#include "game/resources/language/LocalizedPicture.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "game/resources/language/LocalizeManager.h"

namespace velumen {
namespace {
const Registered<LocalizedPicture> registered;
}

void LocalizedPicture::Build() {
  LocalizeManager::Instance()->OnLanguageChanged.Add(this, &LocalizedPicture::FindAnew);
}

void LocalizedPicture::FindAnew() {
  const Ref<Image> image = Node().Find<Image>();
  // An image without a sprite has no name to look up and is left alone.
  if (image->GetSprite()) image->SetSprite(std::string(image->GetSprite().Name()));
}

}  // namespace velumen
