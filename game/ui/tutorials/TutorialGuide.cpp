/*
 * Brings a tutorial's mini character on stage and moves it by tweens that the caller can wait for.
 * Load fetches the figure's file, Enter then makes `body`, and the moves work on that body's node.
 * Position, WalkTo and RunOff need a body, so the caller first tests the guide as a bool; Enter,
 * Play and TakeOrder do their own check.
 */
#include "game/ui/tutorials/TutorialGuide.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

constexpr float kScale = 22;
constexpr float kScaleOnTallScreens = 23;
constexpr float kEntersAt = -560;
constexpr float kLeavesAt = 600;
constexpr float kBeforeWalking = 0.15f;
constexpr float kWalkingSpeed = 300;
constexpr float kRunningSpeed = 640;

}  // namespace

void TutorialGuide::Load(MissionCharaId to_load, Callback<> loaded) {
  id = to_load;
  ResourceManager::Instance()->LoadObjectbyList({MiniKyaraFile(id)}, std::move(loaded));
}

void TutorialGuide::Enter(const Ref<Object>& stage, float y) {
  if (body) return;
  const float scale = Service<Screen>().IsTall() ? kScaleOnTallScreens : kScale;
  body = InstantiateMiniKyaraDirect(id, stage, scale, {kEntersAt, y});
  TakeOrder();
}

void TutorialGuide::TakeOrder() {
  if (!body) return;
  const Order stage = OrderOf(*body->Node().Parent());
  // The order is read once here, so a stage whose order changes later needs another call.
  body->SetOrderInLayer(stage.number, stage.layer);
}

Vec2 TutorialGuide::Position() const { return body->Node().place.Local(); }

void TutorialGuide::Play(MiniKyaraAnimation animation) {
  if (body) body->PlayAnimation(animation);
}

Tween TutorialGuide::WalkTo(Vec2 place) {
  const Ref<Object> feet = &body->Node();
  const Vec2 way = place - Position();
  // An older move would go on pulling the same feet towards its own goal.
  KillTweens(feet);
  body->PlayAnimation(MiniKyaraAnimation::walk);
  // The time follows from the distance, so the pace stays the same: 600 units take 2 s, after the
  // 0.15 s of delay.
  return MoveLocalTo(feet, place, std::hypot(way.x, way.y) / kWalkingSpeed)
      .Delayed(kBeforeWalking)
      .With(Ease::Linear)
      .Then({body, [body = body] { body->StopAnimation(MiniKyaraAnimation::walk); }});
}

Tween TutorialGuide::RunOff() {
  const Ref<Object> feet = &body->Node();
  KillTweens(feet);
  // A walk that was cut short has not come to the step that ends its animation.
  body->StopAnimation(MiniKyaraAnimation::walk);
  body->PlayAnimation(MiniKyaraAnimation::run);
  return MoveLocalToX(feet, kLeavesAt, std::abs(kLeavesAt - Position().x) / kRunningSpeed).With(Ease::Linear);
}

}  // namespace velumen
