/*
 * Pops up the result of one blow: a number that springs to full size and then fades, or a word
 * that fades in and out. Both start from Clear and share one tween, so a new popup replaces one
 * that is still running.
 */
#include "game/rovora/fight/RovoraDungeonDisasterDamage.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/battle/rig/Digits.h"
#include "game/rovora/dungeon/DungeonSounds.h"

namespace velumen {
namespace {

const Registered<RovoraDungeonDisasterDamage> registered;

}  // namespace

void RovoraDungeonDisasterDamage::Clear(float scale) {
  playing.Kill();
  digits->Node().SetActive(false);
  missText->SetAlpha(0);
  canvasGroup->SetAlpha(1);
  canvasGroup->Node().place.SetScale(scale);
  Node().SetActive(true);
}

void RovoraDungeonDisasterDamage::ShowNum(int power) {
  Clear(0);
  PlaySe(DungeonSeType::BattleDisasterDamage);
  digits->SetNumber(power);
  digits->Node().SetActive(true);
  const Ref<Object> group = &canvasGroup->Node();
  // The steps take 5, 5, 4 thirtieths of a second, about 0.47 s in all, since the last growth and
  // the fade run together.
  playing = Sequence(this)
                .Append(ScaleTo(group, {1, 1}, 5 / 30.0f).With(Ease::OutBack))
                .Wait(5 / 30.0f)
                .Append(ScaleTo(group, {1.15f, 1.15f}, 4 / 30.0f))
                .Join(FadeTo(canvasGroup, 0, 4 / 30.0f));
}

void RovoraDungeonDisasterDamage::ShowMiss() {
  // The scale has to be 1 here, because this sequence animates nothing but the word's alpha.
  Clear(1);
  PlaySe(DungeonSeType::BattleDisasterAvoid);
  playing = Sequence(this).Append(FadeTo(missText, 1, 0.1f)).Wait(1).Append(FadeTo(missText, 0, 0.1f));
}

}  // namespace velumen
