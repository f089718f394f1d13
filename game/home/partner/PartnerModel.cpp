#include "game/home/partner/PartnerModel.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/values/Strings.h"
#include "game/core/start/Environment.h"
#include "game/data/Ids.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/characters/Live2dPositionController.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

using namespace Live2dPositionController;

const Registered<PartnerModel> registered;

constexpr float minLive2DSize = 1, maxLive2DSize = 2.2f;
constexpr float kFadeIn = 0.25f;
constexpr float kTallLift = 63, kGrownTwinLift = 179.2f;
constexpr int kModelOrder = 1;
constexpr Vec2 kLookCenter{0, 0.35f};

constexpr int kWithThirdHandArea[] = {4, 10, 19};
constexpr int kWithSecondBodyArea[] = {5, 6, 10, 19};

}  // namespace

void PartnerModel::Show(const std::string& file, CharaId chara, Callback<> shown) {
  DestroyLive2D();
  home_chara_id = chara;
  live2d_is_adult = Contains(file, "adult");
  if (file.empty()) return shown();
  const auto loaded = [=, this, request = requests] {
    if (request != requests) return;
    Spawn(file);
    shown();
  };
  ResourceManager::Instance()->LoadObjectbyList({file}, {this, loaded});
}

void PartnerModel::Spawn(const std::string& file) {
  home_live2d = Live2DManager::Instance()->GenerateLive2D(file, live2DParent, Position(), Live2DScene::home);
  if (!home_live2d) return;
  home_live2d->SetLayer(kModelOrder);
  home_live2d->Fade(1, kFadeIn);
  ResizeKyara(nearness);
  AdjustKyaraTapArea();
  CheatLive2DLookButton->SetActive(Util::IsTest());
}

void PartnerModel::DestroyLive2D() {
  ++requests;
  if (home_live2d) home_live2d->Node().Destroy();
  serifu_tap_button->SetActive(false);
  CheatLive2DLookButton->SetActive(false);
}

Vec2 PartnerModel::Position() const {
  const Vec2 far{GetKyaraXPos(home_chara_id, live2d_is_adult, "Home"),
                 GetKyaraYPos(home_chara_id, live2d_is_adult, "Home")};
  const Vec2 near{GetKyaraXPos_Resize(home_chara_id, live2d_is_adult),
                  GetKyaraYPos_Resize(home_chara_id, live2d_is_adult)};
  return far + (near - far) * nearness;
}

void PartnerModel::ResizeKyara(float to) {
  nearness = std::clamp(to, 0.0f, 1.0f);
  if (!home_live2d) return;
  const float scale = std::lerp(minLive2DSize, maxLive2DSize, nearness);
  const float frame = Engine::Get().time.delta;
  home_live2d->SetScale(scale, frame);
  home_live2d->Move(Position(), frame);

  const bool grown_twin =
      live2d_is_adult && (home_chara_id == CharaId::nora || home_chara_id == CharaId::noen);
  const float far = (Util::IsIphoneX() ? kTallLift : 0) + (grown_twin ? kGrownTwinLift : 0);
  const float near = GetKyaraTapAreaYPos(home_chara_id, live2d_is_adult);
  serifu_tap_button->place.SetLocal({0, std::lerp(far, near, nearness)});
  serifu_tap_button->place.SetScale(scale);
}

void PartnerModel::AdjustKyaraTapArea() {
  serifu_tap_button->SetActive(true);
  hand_tap.back()->SetActive(std::ranges::count(kWithThirdHandArea, ToInt(home_chara_id)) > 0);
  body_tap.back()->SetActive(std::ranges::count(kWithSecondBodyArea, ToInt(home_chara_id)) > 0);
  SetHeadTapSizePos(head_tap, home_chara_id, live2d_is_adult);
  SetHandTapSizePos(hand_tap, home_chara_id, live2d_is_adult);
  SetBodyTapSizePos(body_tap, home_chara_id, live2d_is_adult);
}

void PartnerModel::Live2DLookAddLookFunction() {
  if (home_live2d) home_live2d->AddLookFunction(kLookCenter);
  CheatLive2DLookButton->SetActive(false);
}

}  // namespace velumen
