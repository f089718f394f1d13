/*
 * Sets both the picture and the blank object in each call, so a plaque reused for another title
 * keeps nothing of the one before.
 */
#include "game/home/profile/TitlePlaque.h"

#include "engine/draw/Image.h"
#include "game/core/words/ResourceNames.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {

const Registered<TitlePlaque> registered;

void TitlePlaque::ShowShougou(ShougouId id) {
  const Sprite sprite = ResourceManager::Instance()->GetSpriteDirect(Util::Named(Util::shougou_icon, id));
  shougouImage->SetSprite(sprite);
  blank->SetActive(!sprite);
}

void TitlePlaque::ShowBlank() {
  shougouImage->SetSprite(Sprite());
  blank->SetActive(true);
}

}  // namespace velumen
