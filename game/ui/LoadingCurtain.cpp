/*
 * Draws two wings together over the screen and apart again, while lights between them turn slowly
 * as long as the curtain is shown.
 */
#include "game/ui/LoadingCurtain.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/CanvasGroup.h"

namespace velumen {
namespace {

const Registered<LoadingCurtain> registered;

constexpr float kSecondsADrift = 25;
/// The lights belong to the cloth: they come only when the wings have nearly met.
constexpr float kLightsFrom = 0.9f;

}  // namespace

void LoadingCurtain::Show(Callback<> shown) {
  drift = 0;
  is_shown = true;
  MoveWings(1, Ease::InCubic, std::move(shown));
}

void LoadingCurtain::Hide(Callback<> hidden) {
  is_shown = false;
  MoveWings(0, Ease::OutCubic, std::move(hidden));
}

void LoadingCurtain::MoveWings(float to, Ease ease, Callback<> done) {
  const Ref<LoadingCurtain> self = this;
  // A new move replaces the running one and starts from the present `closed`, so turning back
  // halfway makes no jump.
  moving.Kill();
  moving = Animate(
               self, [this] { return closed; }, [this](float now) { SetClosed(now); }, to, kMoveTime)
               .With(ease);
  After(kMoveTime, std::move(done));
}

void LoadingCurtain::SetClosed(float to) {
  closed = to;
  const float away = (1 - closed) * leftWing->place.Size().x;
  leftWing->place.SetAnchoredX(-away);
  rightWing->place.SetAnchoredX(away);
  // Rescales the last tenth of the way: at 0.95 the lights are half visible, at 1 fully.
  drifting->Find<CanvasGroup>()->SetAlpha((closed - kLightsFrom) / (1 - kLightsFrom));
}

void LoadingCurtain::OnFrame() {
  if (!is_shown) return;
  // Counted in turns, so a frame of 0.05 seconds adds 0.002, or 0.72 degrees.
  drift += Engine::Get().time.delta / kSecondsADrift;
  drifting->place.SetAngle(-360 * std::fmod(drift, 1.0f));
}

}  // namespace velumen
