/*
 * Fades the veil in and out and takes the `LoadingView` along if there is one. `Show` starts the
 * particles at once, while `Hide` lets them run until the fade has ended.
 */
#include "game/ui/loading/Loading4thCurtain.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/particles/ParticleEffect.h"

namespace velumen {
namespace {

const Registered<Loading4thCurtain, LoadingView> registered;

}  // namespace

void Loading4thCurtain::Show(Callback<> shown) {
  Node().SetActive(true);
  if (const Ref<LoadingView> view = LoadingView::Instance()) view->ViewActive();
  FadeTo(Ref<CanvasGroup>(curtainImage), 1, kMoveTime).Then(std::move(shown));
}

void Loading4thCurtain::Hide(Callback<> hidden) {
  const Tween fading = FadeTo(Ref<CanvasGroup>(curtainImage), 0, kMoveTime).Then(std::move(hidden));
  if (const Ref<LoadingView> view = LoadingView::Instance())
    fading.Then({view, &LoadingView::ViewDeactivate});
}

void LoadingView::ViewActive() {
  Node().SetActive(true);
  ParticleEffect(&Node()).Play();
}

// During a login bonus it stays on. `HideLoginBonus` only clears the flag, so the next `Hide` to
// finish switches it off.
void LoadingView::ViewDeactivate() {
  if (!is_login_bonus) Node().SetActive(false);
}

}  // namespace velumen
