/*
 * Animates affection from one total to another, level by level. SetGauge stores both totals and
 * shows the first; UpGauge then starts Rise, and SkipUpGauge breaks it off and shows the end at
 * once. Both ways draw through SetFill and ShowLevelUp.
 */
#include "game/cooking/guests/CookingFamiliarityGaugeController.h"

#include "engine/animation/EffectAnimator.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "game/cooking/common/CookingLook.h"
#include "game/data/tables/characters/LoveTables.h"

namespace velumen {
namespace {

const Registered<CookingFamiliarityGaugeController> registered;

constexpr float kFillSeconds = 1, kLevelUpSeconds = 1.6f;

}  // namespace

void CookingFamiliarityGaugeController::SetGauge(CharaId chara, int before, int after) {
  beforeExp = before;
  afterExp = after;
  // One more than the wizard's reward rows: 9 rows make level 10 the highest.
  maxLevel = static_cast<int>(DataManager::love_reward_tabel().GetInfoListByChara(chara).size()) + 1;
  SetFill(DataManager::loveLevelTable().GetLovePercentual(before));
  levelText->SetText(Format("{0}", LoveLevelAt(before)));
}

Running CookingFamiliarityGaugeController::UpGauge() { return rising = Start(Rise()); }

// From level 2 at 0.4 to level 4 at 0.3 it fills 0.4 to 1, leaps to 3, fills 0 to 1, leaps to 4
// and fills 0 to 0.3.
Routine CookingFamiliarityGaugeController::Rise() {
  const int last = LoveLevelAt(afterExp);
  float from = DataManager::loveLevelTable().GetLovePercentual(beforeExp);
  for (int level = LoveLevelAt(beforeExp); level <= last; ++level) {
    gaugeUpObj->SetActive(false);
    PlayKitchenSe("love_increase_se");
    sequence = Count(from, FillOf(level), kFillSeconds, {this, &CookingFamiliarityGaugeController::SetFill});
    co_await sequence;
    if (level < last) {
      beforeLevelText->SetText(Format("{0}", level));
      ShowLevelUp(level + 1);
      co_await Seconds(kLevelUpSeconds);
    }
    // The highest level starts full, so the heart does not empty on reaching it.
    from = level + 1 < maxLevel ? 0 : 1;
  }
}

void CookingFamiliarityGaugeController::SkipUpGauge() {
  if (rising.IsOver()) return;
  rising.Stop();
  // Kept as a member so that it can be killed here; otherwise it could still call SetFill over the
  // final value.
  sequence.Kill();
  const int first = LoveLevelAt(beforeExp), last = LoveLevelAt(afterExp);
  SetFill(FillOf(last));
  beforeLevelText->SetText(Format("{0}", first));
  // One leap however many levels were gained: from 2 to 4 it shows 2 and 4, without 3.
  if (last != first) ShowLevelUp(last);
}

float CookingFamiliarityGaugeController::FillOf(int level) const {
  const LoveLevelTable& levels = DataManager::loveLevelTable();
  return afterExp >= levels.GetInfoByLevel(level).total_love ? 1 : levels.GetLovePercentual(afterExp);
}

void CookingFamiliarityGaugeController::SetFill(float amount) {
  // With paper from 0.1 to 0.9, an amount of 0.25 gives an edge of 0.3. The stars' place counts
  // from the middle, so at a height of 200 they stand at -40.
  const float edge = Lerp(paper->x, paper->y, amount);
  fill->SetFillAmount(amount > 0 ? edge : 0);
  stars->place.SetAnchoredY((edge - 0.5f) * fill->Node().place.Size().y);
}

void CookingFamiliarityGaugeController::ShowLevelUp(int level) {
  for (const Ref<Label>& label : {Ref<Label>(levelText), Ref<Label>(afterLevelText)})
    label->SetText(Format("{0}", level));
  gaugeUpObj->SetActive(true);
  upAnimator->Play("cooking_affection_after");
  PlayKitchenSe("love_level_up_se");
}

}  // namespace velumen
