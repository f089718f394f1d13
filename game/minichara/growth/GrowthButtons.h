#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/touch/Handlers.h"

namespace velumen {

class GrowthPlan;

/// Steps once when it is let go; held, after 0.6 s and then ten times a second.
class RepeatButton : public Component, public PressHandler {
 public:
  Event<> OnRepeat;

  void OnPointerDown(const PointerEvent&) override;
  void OnPointerUp(const PointerEvent&) override;

 private:
  Routine Hold();
  Running holding;
};

/// Reset, minus, plus and most for one target of a plan. The piece `GrowthStepper` is one.
class GrowthButtons : public Component {
 public:
  void Build() override;
  /// The plan must outlive it. `changed` comes after every step.
  void Bind(GrowthPlan& to, int its_target, Callback<> changed);
  /// What can do nothing is unlit.
  void SwitchPlusMinusButton();

 private:
  void Apply(void (GrowthPlan::*deed)(int));
  void OnMaxButton();
  void OnResetButton();

  Link<RepeatButton> plus{this, "plus"}, minus{this, "minus"};
  Link<Object> maxButtonMask{this, "mostMask"}, resetButtonMask{this, "resetMask"};
  Operation most{this, "OnMaxButton", &GrowthButtons::OnMaxButton};
  Operation reset{this, "OnResetButton", &GrowthButtons::OnResetButton};

  GrowthPlan* plan = nullptr;
  int target = 0;
  Callback<> on_changed;
};

}  // namespace velumen
