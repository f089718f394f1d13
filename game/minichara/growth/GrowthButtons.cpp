/*
 * Makes plus and minus buttons that repeat while held, and applies them to one target of a
 * `GrowthPlan`. All four buttons end in `Apply`, which changes the plan and then tells the host.
 * `Bind` has to come before `SwitchPlusMinusButton`; taps before it do nothing.
 */
#include "game/minichara/growth/GrowthButtons.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "game/minichara/growth/GrowthPlan.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<RepeatButton, GrowthButtons> registered;

constexpr double kFirstRepeat = 0.6, kRepeatEvery = 0.1;

}  // namespace

void RepeatButton::OnPointerDown(const PointerEvent&) {
  holding.Stop();
  if (CanvasGroup::AllowsInteraction(Node())) holding = Start(Hold());
}

// The release itself counts as a step, so a short tap gives exactly one. Holding for 0.75 seconds
// gives about three: at 0.6, at 0.7 and on release. If no hold was begun, because interaction was
// off, nothing happens.
void RepeatButton::OnPointerUp(const PointerEvent&) {
  if (holding.IsOver()) return;
  holding.Stop();
  AudioManager::Instance()->PlaySe(CommonSE::tap);
  OnRepeat.Fire();
}

Routine RepeatButton::Hold() {
  co_await Seconds(kFirstRepeat);
  while (true) {
    OnRepeat.Fire();
    co_await Seconds(kRepeatEvery);
  }
}

void GrowthButtons::Build() {
  plus->OnRepeat.Add(this, [this] { Apply(&GrowthPlan::Raise); });
  minus->OnRepeat.Add(this, [this] { Apply(&GrowthPlan::Lower); });
}

void GrowthButtons::Bind(GrowthPlan& to, int its_target, Callback<> changed) {
  // Only the address is kept, so the plan must outlive its use here.
  plan = &to;
  target = its_target;
  on_changed = std::move(changed);
}

void GrowthButtons::SwitchPlusMinusButton() {
  const bool up = plan->CanRaise(target), down = plan->CanLower(target);
  plus->Node().Find<Image>()->SetSprite(up ? "button_plus" : "button_plus_off");
  minus->Node().Find<Image>()->SetSprite(down ? "button_minus" : "button_minus_off");
  maxButtonMask->SetActive(!up);
  resetButtonMask->SetActive(!down);
}

void GrowthButtons::OnMaxButton() { Apply(&GrowthPlan::RaiseToMost); }

void GrowthButtons::OnResetButton() { Apply(&GrowthPlan::Reset); }

void GrowthButtons::Apply(void (GrowthPlan::*deed)(int)) {
  if (!plan) return;
  (plan->*deed)(target);
  // The buttons are not redrawn here; that takes a call of `SwitchPlusMinusButton`.
  on_changed();
}

}  // namespace velumen
