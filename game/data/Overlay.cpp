/*
 * Keeps one parent for overlay windows, made when first asked for, and empties it on request.
 */
#include "game/data/Overlay.h"

#include "game/data/DataManager.h"
#include "game/data/player/daily/IraiInfo.h"

namespace velumen::DataManager {

Ref<Object> Overlay() {
  // A reference, so the object made below is stored for later calls.
  Ref<Object>& overlay = Record<Ref<Object>, struct OverlayName>();
  if (!overlay) {
    overlay = Engine::Get().Kept()->AddChild("DataManager");
    overlay->place.SetAnchors({0, 0}, {1, 1});
  }
  return overlay;
}

void ClearOverlayPopUp() {
  for (const Ref<Object>& window : Overlay()->Children()) {
    if (window) window->Destroy();
  }
  irai_info().ResetShowingTaskNotice();
}

}  // namespace velumen::DataManager
