/*
 * Runs the opening and closing of a window as two tweens of 0.1 s that fade the whole and zoom the
 * sheet. Open and Close first bring a running opening to its end, so the two never pull at the
 * same values. Dismiss is a Close that afterwards runs the callbacks and destroys the object.
 */
#include "game/ui/dialogs/QxWindow.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/ReadSound.h"

namespace velumen {
namespace {

const Registered<QxWindow> registered;

constexpr float kTime = 0.1f;
constexpr Vec2 kSmall{0.3f, 0.3f};

}  // namespace

void QxWindow::ReadTemplate(Attributes& attributes) { ReadSound(attributes, "openSE", openSE); }

Ref<CanvasGroup> QxWindow::WindowCanvasGroup() {
  const Ref<CanvasGroup> group = Node().Find<CanvasGroup>();
  return group ? group : Node().Add<CanvasGroup>();
}

Ref<Object> QxWindow::Zoomed() { return windowObject ? Ref<Object>(windowObject) : &Node(); }

void QxWindow::Present(Callback<> dismissed) {
  on_dismissed = std::move(dismissed);
  Open();
}

void QxWindow::Dismiss(Callback<> then) {
  if (std::exchange(is_dismissed, true)) return;
  Close({this, [this, then = std::move(then)] {
           then();
           // Taken out before it is called, so it can't run twice. The object goes last, after
           // both callbacks.
           std::exchange(on_dismissed, {})();
           Node().Destroy();
         }});
  OnDismiss.Fire();
}

void QxWindow::Open(Callback<> finish) {
  // What is under way ends first, with its action, or it would hide the window or leave it half grown.
  opening.Complete();
  closing.Complete();
  // Completing a closing runs its callbacks, and those of Dismiss destroy this window; then there
  // is nothing left to open.
  if (IsEnding()) return;

  const Ref<CanvasGroup> group = WindowCanvasGroup();
  group->SetInteractable(false);
  group->SetAlpha(0);
  originalScale = Zoomed()->place.Scale();
  Zoomed()->place.SetScale(kSmall);
  opening = Sequence(this)
                .Append(FadeTo(group, 1, kTime))
                .Join(ScaleTo(Zoomed(), {1, 1}, kTime))
                .Then({group, [group] { group->SetInteractable(true); }})
                .Then(std::move(finish));
  AudioManager::Instance()->PlaySe(openSE);
  Node().SetActive(true);
}

void QxWindow::Close(Callback<> finish) {
  opening.Complete();
  if (IsEnding()) return;
  // A second Close during the closing starts no new tween; its callback is added to the one under
  // way.
  if (closing.IsOver()) {
    const Ref<CanvasGroup> group = WindowCanvasGroup();
    group->SetInteractable(false);
    closing = Sequence(this)
                  .Append(FadeTo(group, 0, kTime))
                  .Join(ScaleTo(Zoomed(), kSmall, kTime).With(Ease::InQuad))
                  .Then({this, [this, group] {
                           // Restored while the window goes out of sight. Otherwise the next Open
                           // would take the small 0.3 for the original scale.
                           group->SetInteractable(true);
                           group->SetAlpha(1);
                           Zoomed()->place.SetScale(originalScale);
                           Node().SetActive(false);
                         }});
  }
  closing.Then(std::move(finish));
}

}  // namespace velumen
