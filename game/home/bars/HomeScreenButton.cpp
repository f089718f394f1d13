/*
 * Swaps a button between its normal and its pushed picture and bobs the pushed one. Build stores
 * the resting place, so it must run before SetPushed.
 */
#include "game/home/bars/HomeScreenButton.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/tutorial/TutorialUtil.h"

namespace velumen {
namespace {

const Registered<HomeScreenButton> registered;

constexpr float kBobHeight = 5;
constexpr float kBobTime = 0.45f;
constexpr float kDimmed = 0.5f;

}  // namespace

void HomeScreenButton::Build() { default_pos = pushed->place.Anchored(); }

void HomeScreenButton::SetPushed(bool on) {
  normal->Node().SetActive(!on);
  pushed->SetActive(on);
  // Ends a bob that still runs, so it cannot move the picture away from the resting place set next
  // or run beside a new one.
  KillTweens(Ref<Object>(pushed));
  pushed->place.SetAnchored(default_pos);
  if (!on || !TutorialUtil::TutorialEnd()) return;
  MoveToY(pushed, default_pos.y + kBobHeight, kBobTime).With(Ease::OutSine).Looping(-1, Loop::ThereAndBack);
}

void HomeScreenButton::SetDimmed(bool on) {
  const float light = on ? kDimmed : 1;
  normal->SetColor({light, light, light, 1});
  label->SetAlpha(light);
}

}  // namespace velumen
