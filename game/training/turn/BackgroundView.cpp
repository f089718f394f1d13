/*
 * Swaps the picture behind a turn and tints it to black or back, at once or over a given time.
 */
#include "game/training/turn/BackgroundView.h"

#include "engine/draw/Fades.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen::Ikusei {

namespace {
const Registered<BackgroundView> registered;
}

void BackgroundView::SetBackgroundImage(const std::string& systemName) {
  if (systemName.empty()) return;
  if (const Sprite sprite = ResourceManager::Instance()->GetSpriteDirect(systemName))
    backgroundImage->SetSprite(sprite);
}

void BackgroundView::SetDark(bool dark, float duration) {
  // An earlier tint is finished first, so that two never compete for the colour.
  CompleteTweens(backgroundImage);
  const Tween tint = TintTo(backgroundImage, dark ? Color{0, 0, 0, 1} : Color{}, duration);
  // With no duration the colour is applied before the call returns.
  if (duration == 0) tint.Complete();
}

}  // namespace velumen::Ikusei
