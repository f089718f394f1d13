/*
 * Keeps one window for any number of `LoadWindow` objects, which share it and a count of holders
 * through `Service<Shared>()`. The last holder to go hides the window but does not destroy it, so
 * the next one can reuse it.
 */
#include "game/resources/content/LoadWindow.h"

#include "engine/Engine.h"
#include "game/ui/dialogs/OverScene.h"
#include "game/ui/loading/ProgressBar.h"

namespace velumen {
namespace {

struct Shared {
  Ref<Object> window;
  int holders = 0;
};

}  // namespace

LoadWindow::LoadWindow() {
  Shared& shared = Service<Shared>();
  // Made at the first need, and anew whenever the shared reference is null.
  if (!shared.window) shared.window = Instantiate("LoadWindow", CanvasOver(OverScene::LoadWindow));
  window = shared.window;
  window->SetActive(true);
  // Only the first holder sets the bar back; a later one would wipe out the progress already
  // shown.
  if (shared.holders++ == 0) SetLoadBarValue(0);
}

LoadWindow::~LoadWindow() {
  if (window && --Service<Shared>().holders == 0) window->SetActive(false);
}

void LoadWindow::SetLoadBarValue(float progress) const {
  window->FindBelow<ProgressBar>()->SetProgress(progress);
}

bool LoadWindow::IsUp() { return Service<Shared>().holders > 0; }

}  // namespace velumen
