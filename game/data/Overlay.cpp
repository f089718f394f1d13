#include "game/data/Overlay.h"

#include "game/data/DataManager.h"

namespace velumen::DataManager {

Ref<Object> Overlay() {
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
}

}  // namespace velumen::DataManager
