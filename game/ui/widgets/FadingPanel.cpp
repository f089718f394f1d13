/*
 * Fades a canvas group with one tween and one pending callback; both Fade and SetShown take these
 * over, so a new call ends what the last began.
 */
#include "game/ui/widgets/FadingPanel.h"

#include "engine/draw/Fades.h"

namespace velumen {
namespace {

const Registered<FadingPanel> registered;

}  // namespace

Ref<CanvasGroup> FadingPanel::Group() {
  const Ref<CanvasGroup> group = Node().Find<CanvasGroup>();
  return group ? group : Node().Add<CanvasGroup>();
}

void FadingPanel::Fade(bool in, Callback<> done) {
  fade.Kill();
  // Taken out here but called last, when the new fade is set up, so that it may itself start
  // another one.
  const Callback<> overtaken = std::exchange(faded, std::move(done));
  if (!Node().IsSwitchedOn()) Group()->SetAlpha(0);
  leaving = !in;
  Group()->SetInteractable(false);
  fade = FadeTo(Group(), in ? 1 : 0, fadeTime).Then({this, [this, in] { SetShown(in); }});
  if (in) Node().SetActive(true);
  overtaken();
}

void FadingPanel::SetShown(bool shown) {
  fade.Kill();
  leaving = false;
  Group()->SetAlpha(shown ? 1 : 0);
  Group()->SetInteractable(shown);
  Node().SetActive(shown);
  std::exchange(faded, {})();
}

}  // namespace velumen
