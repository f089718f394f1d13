/*
 * Keeps a number within a range and shows it between its buttons. Buttons and code alike end in
 * SetValue, which clamps, redraws and fires OnChanged if the number is a new one. Every redraw
 * also decides which buttons are lit, so text and buttons agree.
 */
#include "game/ui/widgets/CountChooser.h"

#include <algorithm>
#include <cstdint>

#include "engine/draw/CanvasGroup.h"
#include "engine/text/Label.h"
#include "game/core/words/Texts.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<CountChooser> registered;

void LightStepButton(const Ref<QxButton>& button, bool lit) {
  // The buttons for tens and ends are optional, so a template may leave them out.
  if (!button) return;
  Ref<CanvasGroup> group = button->Node().Find<CanvasGroup>();
  if (!group) group = button->Node().Add<CanvasGroup>();
  group->SetAlpha(lit ? 1 : 0.35f);
  group->SetInteractable(lit);
}

}  // namespace

void CountChooser::ReadTemplate(Attributes& attributes) { attributes.Bind("onChanged", OnChanged); }

void CountChooser::SetRange(int least, int most) {
  lowest = least;
  highest = std::max(least, most);
  // Brings the old value into the new range: 8 becomes 5 in 1 to 5, and that fires OnChanged.
  SetValue(value);
}

void CountChooser::SetValue(int to) {
  const int before = std::exchange(value, std::clamp(to, lowest, highest));
  Draw();
  // Fired after the redraw, so listeners find the new value in place.
  if (value != before) OnChanged.Fire();
}

void CountChooser::SetSuffix(std::string to) {
  suffix = std::move(to);
  Draw();
}

void CountChooser::ShowEnds(bool on) {
  if (least_button) least_button->Node().SetActive(on);
  if (most_button) most_button->Node().SetActive(on);
}

void CountChooser::Step(int by) {
  // Added in 64 bits, since a value near the largest int plus 10 would overflow before the clamp.
  SetValue(static_cast<int>(std::clamp<std::int64_t>(std::int64_t{value} + by, lowest, highest)));
}

void CountChooser::Draw() {
  count->SetText(Util::Get3DigitSring(value) + suffix);
  for (const Ref<QxButton>& down : std::initializer_list<Ref<QxButton>>{minus, least_button})
    LightStepButton(down, value > lowest);
  for (const Ref<QxButton>& up : std::initializer_list<Ref<QxButton>>{plus, most_button})
    LightStepButton(up, value < highest);
  // With a setting of 1, a value of 5 above a least of 1 lights -10, and the step stops at 1. A
  // setting of 10 would light it from 11 on.
  LightStepButton(minus_ten, value - lowest >= *tenDownFrom);
  LightStepButton(plus_ten, highest - value >= *tenUpFrom);
}

}  // namespace velumen
