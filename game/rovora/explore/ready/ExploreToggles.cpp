/*
 * Draws the duration and boost switches. SetTab picks sprite and colours from the two flags, and
 * SetDisable goes through it to turn a switch grey. The boost switch extends SetTab with a caption
 * and a click sound.
 */
#include "game/rovora/explore/ready/ExploreToggles.h"

#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/core/words/Countdowns.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<TimeToggleButton> time_toggle;
const Registered<BoostToggleButton> boost_toggle;

}  // namespace

Ref<QxButton> ExploreToggle::Button() const { return Node().Find<QxButton>(); }

void ExploreToggle::SetTab(bool on) {
  is_on = on;
  // Being lit wins over being disabled, so a disabled switch that is set on looks chosen but still
  // takes no touches.
  Node().Find<Image>()->SetSprite(on ? "row_chosen" : is_disabled ? "button_off" : "row_night_plain");
  caption->SetColor(StyleColor(on ? "inkOnAmber" : is_disabled ? "inkOff" : "cream"));
  cost->SetColor(StyleColor(on ? "wine" : is_disabled ? "inkOff" : "gold"));
}

void ExploreToggle::SetDisable() {
  // Set before SetTab(false), which reads it to choose the grey look. No method clears it again.
  is_disabled = true;
  Node().Find<Image>()->SetTakesTouches(false);
  SetTab(false);
}

void TimeToggleButton::SetText(int minutes, int tp) {
  caption->SetText(countdown::ShortAllHours(TimeSpan::FromMinutes(minutes)));
  cost->SetText(Localized("EXPLORE_TP_COST", tp));
}

void BoostToggleButton::SetTab(bool on) {
  ExploreToggle::SetTab(on);
  // The caption names what the next tap will do, not the present state, and the sound follows
  // suit.
  caption->SetText(Localized(on ? "EXPLORE_BOOST_TURN_OFF" : "EXPLORE_BOOST_TURN_ON"));
  Button()->SetClickSe(on ? CommonSE::cancel : CommonSE::tap);
}

void BoostToggleButton::SetText(int mp) { cost->SetText(Localized("EXPLORE_MP_COST", mp)); }

}  // namespace velumen
