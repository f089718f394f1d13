/*
 * Fades a tower screen in and out through its `CanvasGroup`. `Initialize` hides it,
 * `ShowScreenAnimation` then brings it in, and the manager awaits `HideScreenAnimation` before
 * destroying it.
 */
#include "game/rovora/screens/RovoraEventPresenterBase.h"

#include "engine/draw/Fades.h"
#include "game/rovora/screens/RovoraEventManager.h"

namespace velumen {
namespace {

const Registered<RovoraEventScreenAnimator> registered;

}  // namespace

void RovoraEventScreenAnimator::Initialize() {
  const Ref<CanvasGroup> screen = Node().Find<CanvasGroup>();
  screen->SetTakesTouches(false);
  screen->SetAlpha(0);
}

Task RovoraEventScreenAnimator::ShowScreenAnimation(bool isHideOtherScreen) {
  const Ref<CanvasGroup> screen = Node().Find<CanvasGroup>();
  co_await FadeTo(screen, 1, FadeTime);
  screen->SetTakesTouches(true);
  // Comes after the fade, since the screens below can be seen until then. The manager may be gone
  // by that time.
  if (const Ref<RovoraEventManager> manager = RovoraEventManager::Instance(); manager && isHideOtherScreen)
    manager->InActiveScreenWithoutForemostViewers();
}

Task RovoraEventScreenAnimator::HideScreenAnimation() {
  const Ref<CanvasGroup> screen = Node().Find<CanvasGroup>();
  screen->SetTakesTouches(false);
  co_await FadeTo(screen, 0, FadeTime);
}

}  // namespace velumen
