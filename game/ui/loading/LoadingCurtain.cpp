/*
 * Moves two wings over the screen and back, with a turning circle for longer waits. `closed` is
 * the single state of the wings: the animation changes it through `SetClosed`, which places both.
 * `OnFrame` runs the circle only between `Show` and `Hide`.
 */
#include "game/ui/loading/LoadingCurtain.h"

#include "engine/Engine.h"
#include "engine/draw/CanvasGroup.h"

namespace velumen {
namespace {

const Registered<LoadingCurtain> registered;

constexpr float kSecondsARound = 25;
/// A quick change shows no circle: it would only flicker.
constexpr float kCircleFrom = 0.7f;
constexpr float kCircleFadeTime = 0.4f;

}  // namespace

void LoadingCurtain::Show(Callback<> shown) {
  Node().SetActive(true);
  shown_for = 0;
  is_shown = true;
  MoveWings(1, Ease::InCubic, std::move(shown));
}

void LoadingCurtain::Hide(Callback<> hidden) {
  is_shown = false;
  MoveWings(0, Ease::OutCubic, std::move(hidden));
}

void LoadingCurtain::MoveWings(float to, Ease ease, Callback<> done) {
  const Ref<LoadingCurtain> self = this;
  // The new move starts from wherever the wings are now; the old one would pull against it.
  moving.Kill();
  moving = Animate(
               self, [this] { return closed; }, [this](float now) { SetClosed(now); }, to, kMoveTime)
               .With(ease);
  // A timer of its own, so a move that is killed halfway still calls back.
  After(kMoveTime, std::move(done));
}

void LoadingCurtain::SetClosed(float to) {
  closed = to;
  const float away = (1 - closed) * leftWing->place.Size().x;
  leftWing->place.SetAnchoredX(-away);
  rightWing->place.SetAnchoredX(away);
  if (closed < 1) circle->SetAlpha(0);
}

void LoadingCurtain::OnFrame() {
  if (!is_shown) return;
  shown_for += Engine::Get().time.delta;
  // The circle starts to appear at 0.7 seconds, is at one half at 0.9 and full at 1.1.
  circle->SetAlpha((shown_for - kCircleFrom) / kCircleFadeTime);
  circle->Node().place.SetAngle(-360 * shown_for / kSecondsARound);
}

}  // namespace velumen
