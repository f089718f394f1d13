/*
 * Plays a list of steps over a screen. StartTutorial and NextPass both lead to SkipToNextPass,
 * which stops the running step's task, moves `index` on and starts the next, or calls CloseWin
 * when HasPass finds none. Subclasses supply the steps; `status` decides whether a tap counts, and
 * Closing is final for stepping. Controls lifted above the curtain are kept in `lifted` until they
 * are put back.
 */
#include "game/ui/tutorials/TutorialOverlay.h"

#include <algorithm>

#include "engine/draw/Canvas.h"
#include "engine/draw/Fades.h"
#include "engine/layout/Lift.h"
#include "engine/objects/Moves.h"

namespace velumen {
namespace {

constexpr float kCurtainCountsAsDown = 0.1f;
constexpr float kCurtainDrop = 0.25f;
constexpr int kFrontAbove = 20;  // leaves room for a guide and its sparks
constexpr float kBobHeight = 10;
constexpr float kBobTime = 0.35f;

}  // namespace

void TutorialOverlay::Build() {
  // Under a window that is drawn higher than the template's order it would be hidden by its own parent.
  const Order parents = OrderOf(*Node().Parent());
  if (parents > OrderOf(Node())) Node().Find<Canvas>()->SetOrder({parents.layer, parents.number + 1});
  // Must follow the change above, since it counts from the order that this node has by now.
  front->Find<Canvas>()->SetOrderNumber(OrderOf(Node()).number + kFrontAbove);
}

void TutorialOverlay::StartTutorial() {
  index = -1;
  SkipToNextPass();
}

void TutorialOverlay::NextPass() {
  if (status == Status::Ready) SkipToNextPass();
}

void TutorialOverlay::SkipToNextPass() {
  if (status == Status::Closing) return;
  status = Status::Doing;
  pass.Stop();
  const int started = ++index;
  if (!HasPass()) return CloseWin();
  if (!IsActive()) return;
  // If step 1 starts step 2 before Start returns, `index` is 2 and `started` is 1. Storing the
  // older task would then overwrite that of step 2, and the next Stop would miss it.
  const Running running = Start(Pass());
  // A step that never waits may have started the next one by now.
  if (index == started) pass = running;
}

bool TutorialOverlay::RunHook(const Callback<>& hook) {
  const int before = index;
  hook();
  return index == before && status != Status::Closing && !IsEnding();
}

bool TutorialOverlay::BeginClosing() {
  pass.Stop();
  // The exchange gives the status from before, so a second call gets false.
  return std::exchange(status, Status::Closing) != Status::Closing;
}

void TutorialOverlay::InstantClose() {
  // The answer is ignored on purpose: a tutorial that is already fading out is finished at once
  // too.
  BeginClosing();
  Node().SetActive(false);
  Finish();
}

void TutorialOverlay::Finish() {
  // Lifted controls hang below this object and would be destroyed with it.
  ReleaseAllHighlight();
  Node().Destroy();
}

bool TutorialOverlay::IsCurtainUp() const { return black_cur->GetColor().a > kCurtainCountsAsDown; }

Tween TutorialOverlay::FadeCurtain(float alpha, float seconds) {
  KillTweens(black_cur);
  return FadeTo(black_cur, alpha, seconds);
}

bool TutorialOverlay::SetCurtain(bool wanted, float alpha) {
  // A curtain that is up already keeps its alpha and gives false, so the step has nothing to wait
  // for.
  const bool rises = wanted && !IsCurtainUp();
  if (rises) FadeCurtain(alpha, kCurtainRise);
  if (!wanted) FadeCurtain(0, kCurtainDrop);
  return rises;
}

void TutorialOverlay::Highlight(const Controls& controls) {
  for (const Ref<Object>& control : controls) {
    if (!control) continue;
    Lift(control, highlight_parent);
    // A control named by two steps is listed once, so one release is enough to put it back.
    if (std::ranges::find(lifted, control) == lifted.end()) lifted.push_back(control);
  }
}

void TutorialOverlay::Release(const Controls& controls) {
  for (const Ref<Object>& control : controls) {
    // Controls that this tutorial has not lifted are left alone.
    if (std::erase(lifted, control)) PutBack(control);
  }
}

// Release erases from `lifted` while it walks its argument, so it gets a copy.
void TutorialOverlay::ReleaseAllHighlight() { Release(Controls(lifted)); }

void TutorialOverlay::BobArrow(Vec2 at) {
  // The bobbing loops without end, so the old one has to go before the arrow is placed anew.
  KillTweens(Arrow);
  Arrow->place.SetAnchored(at);
  MoveToY(Arrow, at.y + kBobHeight, kBobTime).Looping(-1, Loop::ThereAndBack);
}

}  // namespace velumen
