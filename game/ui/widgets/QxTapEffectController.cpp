/*
 * While input is held, keeps the current trail at the finger; a new press first swaps in a fresh
 * trail and sets off a burst.
 */
#include "game/ui/widgets/QxTapEffectController.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/touch/Input.h"

namespace velumen {
namespace {

const Registered<QxTapEffectController> registered;

constexpr float kTrailFades = 0.45f;
constexpr float kBurstLasts = 0.8f;

}  // namespace

void QxTapEffectController::OnFrame() {
  const Input& input = Service<Input>();
  if (!input.IsHeld()) return;
  const Vec2 at = FromScreen(Node(), input.Position());
  if (input.WentDown()) Refresh(at);
  if (actual_par) actual_par->place.SetLocal(at);
}

void QxTapEffectController::Refresh(Vec2 at) {
  // The old trail stays where it is for 0.45 seconds, as `actual_par` now follows the new one.
  if (actual_par) actual_par->Destroy(kTrailFades);
  actual_par = slide_par.Make(&Node());
  const Ref<Object> burst = tap_par.Make(&Node());
  burst->place.SetLocal(at);
  burst->Destroy(kBurstLasts);
}

}  // namespace velumen
