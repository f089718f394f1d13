/*
 * Runs the games in which a tap stops a moving needle. Play starts the sweep and waits for a rank;
 * TapScreen stops the needle, rates its position and so ends the wait.
 */
#include "game/cooking/games/CookingGame.h"

#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/rules/Heat.h"

namespace velumen {
namespace {

const Registered<NeedleGame> registered;

}  // namespace

void CookingGame::ShowControls() {
  caption->SetActive(true);
  controls->SetActive(true);
}

void CookingGame::Finish() {
  caption->SetActive(false);
  ScaleTo(fire, fire->place.Scale() * 1.15f, 0.2f).Looping(2, Loop::ThereAndBack);
  MoveToY(food, 56, 0.2f).Relative().Looping(2, Loop::ThereAndBack);
}

Task NeedleGame::Play() {
  // Both loops are endless. The dial's needle starts over after each sweep, while the bar's goes
  // back and forth.
  sweep = has_dial ? SpinTo(needle, kDialSweep, kNeedleSweepSeconds).Looping(-1)
                   : MoveLocalToX(needle, kHeatBarReach, kNeedleSweepSeconds).Looping(-1, Loop::ThereAndBack);
  // An even speed, so that no part of the scale is easier to hit.
  sweep.With(Ease::Linear);
  tapScreenObj->SetActive(true);
  co_await Until([this] { return rank != CookResult::None; });
}

// Touches come before the frame's moves, so the needle stops where the player saw it.
void NeedleGame::TapScreen() {
  // Ignores further touches once the needle has stopped, so the first rank stands.
  if (sweep.IsOver()) return;
  sweep.Kill();
  rank = has_dial ? RankOnDial(needle->place.Angle()) : RankOnHeatBar(needle->place.Local().x);
  // Does nothing when no guide is there.
  CookingTutorial::Advance();
  tapScreenObj->SetActive(false);
  PlayKitchenSe("cooking_minigame_tap_se");
  ScaleTo(needle, {1.2f, 1.2f}, 0.1f).Looping(2, Loop::ThereAndBack);
  Finish();
}

}  // namespace velumen
