/*
 * Blends a model and its touch areas between a far and a near placement by one number from 0 to 1.
 * Adopt stores the model and its character, then fits the areas to them; SetNearness moves and
 * scales both together. Without a model it just stores the number for the next Adopt.
 */
#include "game/resources/characters/CharacterZoom.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/templates/Registered.h"
#include "game/data/Ids.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2dPositionController.h"

namespace velumen {
namespace {

const Registered<CharacterZoom> registered;

constexpr float maxLive2DSize = 2.2f;
constexpr int kWithThirdHandArea[] = {4, 10, 19};
constexpr int kWithSecondBodyArea[] = {5, 6, 10, 19};

}  // namespace

void CharacterZoom::Adopt(Ref<Live2DControllerQx> model, CharaId chara, bool adult) {
  using namespace Live2dPositionController;
  live2d = std::move(model);
  chara_id = chara;
  is_adult = adult;
  live2d->SetPos(ModelPosition());
  // The stored nearness is applied to the new model, which also places and scales the group of
  // areas.
  SetNearness(nearness);

  Node().SetActive(true);
  hand_tap.back()->SetActive(std::ranges::count(kWithThirdHandArea, ToInt(chara)) > 0);
  body_tap.back()->SetActive(std::ranges::count(kWithSecondBodyArea, ToInt(chara)) > 0);
  SetHeadTapSizePos(head_tap, chara, adult);
  SetHandTapSizePos(hand_tap, chara, adult);
  SetBodyTapSizePos(body_tap, chara, adult);
  if (lowerBody) SetLowerBodyTapSizePos(lowerBody, chara, adult);
  if (foot_tap) SetFootTapSizePos(foot_tap, chara, adult);
}

Vec2 CharacterZoom::ModelPosition() const {
  using namespace Live2dPositionController;
  const Vec2 far = *shift + Vec2{GetKyaraXPos(chara_id, is_adult, *screen),
                                 GetKyaraYPos(chara_id, is_adult, *screen) + modelY};
  const Vec2 near{GetKyaraXPos_Resize(chara_id, is_adult), GetKyaraYPos_Resize(chara_id, is_adult)};
  // A straight blend: from a far y of 100 to a near y of -300, nearness 0.25 gives 0.
  return far + (near - far) * nearness;
}

void CharacterZoom::SetNearness(float to) {
  nearness = std::clamp(to, 0.0f, 1.0f);
  if (!live2d) return;
  // With a least scale of 1, nearness 0.5 gives 1.6.
  const float scale = std::lerp(*minLive2DSize, maxLive2DSize, nearness);
  const float frame = Engine::Get().time.delta;
  live2d->SetScale(scale, frame);
  live2d->Move(ModelPosition(), frame);

  const bool is_twin = chara_id == CharaId::nora || chara_id == CharaId::noen;
  // The twins' extra height belongs to the far end alone, so it fades out as nearness grows.
  const Vec2 far = *shift + Vec2{0, areasY + (!is_twin ? 0 : is_adult ? *grownTwinY : *childTwinY)};
  const Vec2 near{0, Live2dPositionController::GetKyaraTapAreaYPos(chara_id, is_adult)};
  Node().place.SetLocal(far + (near - far) * nearness);
  Node().place.SetScale(scale);
}

}  // namespace velumen
