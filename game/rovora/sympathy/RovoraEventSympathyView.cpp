/*
 * Draws the gauge and plays its effects; it holds no numbers of its own and shows what the
 * presenter passes in. Setters act at once, whereas UpdateExpBarAnimation and ShowLevelUpAnimation
 * return something to wait for. Either may be dropped half-way, so setting the bar first ends its
 * tween, and the celebration cleans up through a destructor.
 */
#include "game/rovora/sympathy/RovoraEventSympathyView.h"

#include "engine/animation/Animator.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<RovoraEventSympathyView> registered;

constexpr float FillAmountAnimationTime = 0.2f, LevelMaxFadeTime = 0.2f, LevelUpAnimationTime = 1.2f;

/// Keeps an object switched on for as long as it exists.
struct SwitchedOn {
  explicit SwitchedOn(Object& object) : object(&object) { object.SetActive(true); }
  // A copy would switch the object off when it went, while the first one still wanted it on.
  SwitchedOn(const SwitchedOn&) = delete;
  ~SwitchedOn() {
    // The object can be destroyed while the celebration is still waiting.
    if (object) object->SetActive(false);
  }
  const Ref<Object> object;
};

}  // namespace

void RovoraEventSympathyView::Initialize() {
  SetExpBarFillAmount(0);
  _levelText->SetText("");
  _levelUpEffectText->SetText("");
  _levelUpAnimator->Node().SetActive(false);
  _levelMaxText->Node().SetActive(false);
  _levelMaxText->SetAlpha(0);
  _levelMaxEffect->SetActive(false);
}

void RovoraEventSympathyView::SetExpBarFillAmount(float fill) {
  // A tween still running would overwrite the new fill on its next step.
  KillTweens(_expBar);
  _expBar->SetFillAmount(fill);
}

void RovoraEventSympathyView::SetLevelText(int level) {
  _levelText->SetText(std::to_string(level));
  _levelUpEffectText->SetText(std::to_string(level));
}

void RovoraEventSympathyView::SetActiveLevelMax(bool is_max) {
  _levelMaxText->Node().SetActive(is_max);
  // An earlier fade the other way would otherwise pull at the same alpha.
  KillTweens(_levelMaxText);
  FadeTo(_levelMaxText, is_max ? 1 : 0, LevelMaxFadeTime);
  _levelMaxEffect->SetActive(is_max);
}

Tween RovoraEventSympathyView::UpdateExpBarAnimation(float fill, bool play_sound) {
  if (play_sound) AudioManager::Instance()->PlaySe("rovora_sympathy_exp_up_se");
  return FillTo(_expBar, fill, FillAmountAnimationTime);
}

Task RovoraEventSympathyView::ShowLevelUpAnimation(bool empty_the_bar) {
  // It lives in the coroutine's frame, so the effect is switched off both at the normal end and
  // when a skip destroys the task during the wait.
  const SwitchedOn celebration(_levelUpAnimator->Node());
  AudioManager::Instance()->PlaySe("rovora_sympathy_level_up_se");
  _levelUpAnimator->Play("fureai_kyomeido_lvup");
  co_await Seconds(LevelUpAnimationTime);
  if (empty_the_bar) SetExpBarFillAmount(0);
}

}  // namespace velumen
