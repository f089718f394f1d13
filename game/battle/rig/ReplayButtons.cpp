/*
 * Turns the player's taps into changes of the time scale, of the visible buttons and of the
 * planned cues. A skip and the closing tap both bring back normal speed and hide the buttons
 * before their event fires.
 */
#include "game/battle/rig/ReplayButtons.h"

#include "engine/Engine.h"
#include "engine/draw/Fades.h"
#include "engine/templates/Registered.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<ReplayButtons> registered;

}  // namespace

void ReplayButtons::MoveDown() { speedButton->Node().place.SetAnchored({-52.3f, -165}); }

void ReplayButtons::Show(bool can_change_speed, bool can_skip) {
  buttons->Node().SetActive(true);
  speedButton->SetEnabled(can_change_speed);
  skipButton->SetActive(can_skip);
}

void ReplayButtons::HideSpeedAndSkipButton() {
  buttons->SetInteractable(false);
  buttons->SetTakesTouches(false);
  FadeTo(buttons, 0, 0.2f);
}

void ReplayButtons::OnClickSpeedButton() {
  isFast = !isFast;
  Engine::Get().time.scale = isFast ? fastSpeedScale : normalSpeedScale;
  // The flag is also the index: false takes sprite 0 and true sprite 1, so the list needs both.
  speedButton->TargetImage()->SetSprite(speedSprites.at(isFast));
}

void ReplayButtons::OnClickSkipButton() {
  SetNormalSpeed();
  buttons->Node().SetActive(false);
  // The old cues go first, because the listeners of OnSkip may plan new ones that must survive.
  // The wait for the tap is planned last for the same reason.
  MissionUtil::StopAllDelayedCall();
  OnSkip.Fire();
  MissionUtil::DelayedCall(kAfterSkip, {this, &ReplayButtons::AwaitTouch});
}

void ReplayButtons::OnClickTouchScreen() {
  touchScreen->SetActive(false);
  buttons->Node().SetActive(false);
  SetNormalSpeed();
  OnTouch.Fire();
}

void ReplayButtons::SetNormalSpeed() {
  // The flag is cleared in any case, but the scale is written only if fast speed was on, so a
  // scale set elsewhere is not overwritten.
  if (std::exchange(isFast, false) && Engine::IsRunning()) Engine::Get().time.scale = normalSpeedScale;
}

}  // namespace velumen
