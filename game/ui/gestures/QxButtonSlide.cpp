/*
 * Tells of a quick slide that starts on the button and ends in a lift. The press notes time and
 * place, and the lift measures against them; leaving the button or disabling it gives the slide
 * up.
 */
#include "game/ui/gestures/QxButtonSlide.h"

#include <cmath>

#include "engine/draw/CanvasGroup.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/ButtonUmpire.h"
#include "game/ui/buttons/ReadSound.h"

namespace velumen {
namespace {

const Registered<QxButtonSlide> registered;

struct Threshold {
  float distance;
  float speed;
};
constexpr Threshold kUsual{10, 200};
constexpr Threshold kSensitive{5, 100};

}  // namespace

void QxButtonSlide::ReadTemplate(Attributes& attributes) {
  motion.ReadTemplate(attributes);
  ReadSound(attributes, "slideSE", slideSE);
}

void QxButtonSlide::OnPointerDown(const PointerEvent& event) {
  if (!ButtonUmpire::IsEnabled() || !is_enabled || is_pressed || !CanvasGroup::AllowsInteraction(Node()))
    return;
  is_pressed = true;
  pressed_time = Engine::Get().time.game;
  pressed_pos = event.position;
  motion.Shrink(Node());
}

void QxButtonSlide::OnPointerClick(const PointerEvent& event) {
  if (!ButtonUmpire::IsEnabled() || !is_enabled || !is_pressed) return;
  is_pressed = false;
  motion.SpringBack(Node());

  PointerEvent slide = event;
  // Points from the end back to the start: a slide towards greater x has a negative x here.
  slide.delta = pressed_pos - event.position;
  const float distance = std::hypot(slide.delta.x, slide.delta.y);
  const Threshold least = IsHighSensitivity ? kSensitive : kUsual;
  // Both the way and the mean speed must be exceeded. Usually a way of 60 within 0.2 of game time
  // passes, as it needs 40; within 0.4 it needs 80 and fails.
  if (distance <= least.distance || distance <= least.speed * (Engine::Get().time.game - pressed_time))
    return;
  AudioManager::Instance()->PlaySe(slideSE);
  OnSlide.Fire(slide);
}

void QxButtonSlide::OnPointerExit(const PointerEvent&) { GiveUp(); }

void QxButtonSlide::OnDisable() {
  if (!IsEnding()) GiveUp();
}

void QxButtonSlide::GiveUp() {
  if (!is_pressed) return;
  // New presses are ignored until the button has sprung back.
  is_enabled = is_pressed = false;
  motion.SpringBack(Node()).Then({this, [this] { is_enabled = true; }});
}

}  // namespace velumen
