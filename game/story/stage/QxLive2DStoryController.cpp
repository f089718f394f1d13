/*
 * Brings a story's moving figures on stage, poses them and fades them out. PlayCommand hands a
 * command to its Play overload, which works on the figures in dict under the names that Show filed
 * them by. Apart from the commands, LightSpeakers tints and reorders the figures, leaving their
 * alpha to the fades.
 */
#include "game/story/stage/QxLive2DStoryController.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/draw/Image.h"
#include "engine/values/Strings.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/story/StoryCommands.h"
#include "game/story/StoryInfo.h"

namespace velumen {
namespace {

const Registered<QxLive2DStoryController> registered;

constexpr float kLightSeconds = 0.2f;

}  // namespace

void QxLive2DStoryController::PlayCommand(const StoryCommand& command) {
  namespace C = Live2DCommandType;
  command.HandTo<C::Show, C::Move, C::Anim, C::Expression, C::Scale, C::Layer, C::Close, C::AllClose>(
      [this](const auto& known) { Play(known); });
}

void QxLive2DStoryController::LightSpeakers(std::span<const std::string> names) {
  // Settled before the loop, since the tint of the silent figures depends on it: if no name is on
  // stage, nobody is shaded.
  const bool anybody_speaks =
      std::ranges::any_of(names, [this](auto& name) { return bool(dict.Find(name)); });
  for (const auto& [name, model] : dict) {
    if (!model) continue;
    const bool speaks = std::ranges::count(names, name) > 0;
    // The loop goes in name order, so of two speakers a and b, b is moved last and ends up in
    // front.
    if (speaks) model->Node().SetSiblingIndex(-1);
    // Its alpha belongs to its fades.
    const Ref<Image> picture = model->Node().FindBelow<Image>();
    // A tint still running from the last call would go on writing its own colour against the new
    // one.
    KillTweens(picture);
    Animate(
        picture, [picture] { return picture->GetColor(); },
        [picture](Color tint) { picture->SetColor(tint.WithAlpha(picture->Alpha())); },
        speaks || !anybody_speaks ? Color{} : *shade, kLightSeconds);
  }
}

void QxLive2DStoryController::Play(const Live2DCommandType::Show& show) {
  const auto model = Live2DManager::Instance()->GenerateLive2D(
      ToLower(show.filename), &Node(), StoryInfo::GetPosbyInputVector(show.pos), Live2DScene::story);
  // Without a model the name stays as it was, and a figure already filed under it remains.
  if (!model) return;
  model->SetLayer(show.layer);
  model->Fade(1, ParseFadeTime(show.time));
  dict.Put(show.systemName, model);
}

void QxLive2DStoryController::Play(const Live2DCommandType::Move& move) {
  const auto model = dict.Find(move.systemName);
  if (!model)
    return log::Error("Story Error : The dictionary key is not present(Kyara).move.systemName:" +
                      move.systemName);
  model->Move(StoryInfo::GetPosbyInputVector(move.pos), ParseFadeTime(move.time));
}

void QxLive2DStoryController::Play(const Live2DCommandType::Anim& anim) {
  if (const auto model = dict.Find(anim.systemName)) model->PlayAnimation(anim.animationName);
}

void QxLive2DStoryController::Play(const Live2DCommandType::Expression& expression) {
  const auto model = dict.Find(expression.systemName);
  if (!model || expression.expressionName.empty()) return;
  model->PlayExpression(expression.expressionName);
  model->PlayTere(expression.tere);
}

void QxLive2DStoryController::Play(const Live2DCommandType::Scale& scale) {
  if (const auto model = dict.Find(scale.systemName)) model->SetScale(scale.size, ParseFadeTime(scale.time));
}

void QxLive2DStoryController::Play(const Live2DCommandType::Layer& layer) {
  if (const auto model = dict.Find(layer.systemName)) model->SetLayer(layer.layer);
}

void QxLive2DStoryController::Play(const Live2DCommandType::Close& close) {
  FadeAway(dict.Take(close.systemName), close.time);
}

void QxLive2DStoryController::Play(const Live2DCommandType::AllClose& close) {
  // The names are free at once, while the figures themselves fade on until their callbacks destroy
  // them.
  for (const auto& [name, model] : dict) FadeAway(model, close.time);
  dict.clear();
}

// Scales the time itself, so callers pass the script's time as it is: at play_speed 2, a time of
// 0.5 takes 1 second. The check covers a Close with an unknown name and figures that are already
// gone.
void QxLive2DStoryController::FadeAway(const Ref<Live2DControllerQx>& model, float time) const {
  if (model) model->Fade(0, ParseFadeTime(time), Ease::Linear, {model, [model] { model->Node().Destroy(); }});
}

}  // namespace velumen
