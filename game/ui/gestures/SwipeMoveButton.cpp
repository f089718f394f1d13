#include "game/ui/gestures/SwipeMoveButton.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/touch/Input.h"
#include "game/core/start/Environment.h"

namespace velumen {

void SwipeMoveButton::Initialize(Callback<Vec2> on_touch, Callback<Vec2> on_release) {
  onTouch = std::move(on_touch);
  onRelease = std::move(on_release);
}

void SwipeMoveButton::OnPointerDown(const PointerEvent&) {
  if (Util::IsDebug()) log::Message("OnPointerDown : " + Node().name);
  isHold = true;
  isCalledOnTouch = false;
}

void SwipeMoveButton::OnFrame() {
  if (!isHold) return;
  const Input& input = Service<Input>();
  // Once the finger is up, a mouse that moves on takes the piece no further.
  if (input.IsHeld() || input.WentUp()) Node().place.SetLocal(FromScreen(*Node().Parent(), input.Position()));
  if (!std::exchange(isCalledOnTouch, true)) onTouch(Node().place.Local());

  // A finger that was faster than the piece is lifted beside it, and no click comes.
  constexpr float kPatience = 0.1f;
  unTapTime = input.IsHeld() ? 0 : unTapTime + Engine::Get().time.delta;
  if (unTapTime >= kPatience - kHair) LetGo();
  lastPos = Node().place.Local();
}

void SwipeMoveButton::OnPointerClick(const PointerEvent&) {
  if (Util::IsDebug()) log::Message("OnPointerClick : " + Node().name);
  LetGo();
}

void SwipeMoveButton::LetGo() {
  if (std::exchange(isHold, false)) onRelease(lastPos);
}

}  // namespace velumen
