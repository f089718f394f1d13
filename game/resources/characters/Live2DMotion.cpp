/*
 * Turns the table rows of a voice into timed poses. PlayMotion stops the timeline under way and
 * starts Follow on a copy of the rows; Follow waits between them and hands each to Take, which
 * fires an event or drives the model. The mark that the model has vanished outlives a timeline, so
 * a later voice can undo it.
 */
#include "game/resources/characters/Live2DMotion.h"

#include "engine/base/Log.h"
#include "engine/templates/Registered.h"
#include "game/data/tables/characters/CharacterHomeMotionOverrideTable.h"
#include "game/resources/characters/Live2DControllerQx.h"

namespace velumen {
namespace {

const Registered<Live2DMotion> registered;

constexpr float kVanishTime = 0.1f;
constexpr float kIdleMotionFade = 0.7f, kIdleExpressionFade = 0.6f;

std::span<const CharacterHomeMotionTable::Info> StepsOf(const std::string& voice, CardId card) {
  const std::span own = DataManager::character_home_motion_override_table().GetInfoList(card).Get(voice);
  for (const auto& step : own)
    log::Message("MotionOverride\nbody:" + step.body + ", face:" + step.face + ", tere:" + step.tere);
  // A card's own rows replace the common ones as a whole; the two are not mixed.
  return own.empty() ? DataManager::character_home_motion_table().GetInfoList(voice) : own;
}

}  // namespace

void Live2DMotion::PlayMotion(const std::string& voice, Ref<Live2DControllerQx> model, CardId card) {
  Stop();
  const std::span steps = StepsOf(voice, card);
  timeline = Start(Follow({steps.begin(), steps.end()}, model));
}

Task Live2DMotion::Follow(std::vector<Step> steps, Ref<Live2DControllerQx> model) {
  for (std::size_t i = 0; i < steps.size(); ++i) {
    // Start times count from the beginning, so starts of 0.5, 2 and 3 give waits of 0.5, 1.5 and
    // 1. One that goes backwards ends the timeline.
    const float pause = steps[i].start_time - (i > 0 ? steps[i - 1].start_time : 0);
    if (i > 0 && pause < 0) co_return;
    if (pause > 0) co_await Seconds(pause);
    Take(steps[i], model);
  }
}

void Live2DMotion::Take(const Step& step, const Ref<Live2DControllerQx>& model) {
  if (step.body == live2d_face_command) {
    if (model) model->Fade(0, kVanishTime);
    live2d_fade = true;
    return OnVanish.Fire();
  }
  if (step.tere == live2d_face_command) return OnMagic.Fire();

  // Taken before the model is checked, so a pose without a model uses up the mark too.
  const bool vanished = std::exchange(live2d_fade, false);
  if (!model) return;
  if (vanished) model->Fade(1, kVanishTime);
  model->PlayAnimation(step.body, live2d_anim_speed);
  model->PlayExpression(step.face, live2d_anim_speed);
  model->PlayTere(step.tere);
}

// A model that has faded out is switched off, but must come back too: so it is its parent that is asked.
void Live2DMotion::PlayIdleMotion(const Ref<Live2DControllerQx>& model) {
  if (!model || !model->Node().Parent()->IsActive()) return;
  model->Fade(1, kVanishTime);
  model->PlayAnimation("idle_basic", kIdleMotionFade);
  model->PlayExpression("exp_normal01", kIdleExpressionFade);
  model->PlayTere("");
}

}  // namespace velumen
