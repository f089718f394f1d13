/*
 * Swaps the partner's Live2D model on the home screen. Show first destroys the old model, then
 * loads the new file, spawns it under its parent node and hands it to the zoom. A request counter
 * shared by these steps lets a load that ends late be dropped.
 */
#include "game/home/partner/PartnerModel.h"

#include "engine/values/Strings.h"
#include "game/core/start/Environment.h"
#include "game/resources/characters/CharacterZoom.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

const Registered<PartnerModel> registered;

constexpr float kFadeIn = 0.25f;
constexpr int kModelOrder = 1;
constexpr Vec2 kLookCenter{0, 0.35f};

}  // namespace

void PartnerModel::Show(const std::string& file, CharaId chara, Callback<> shown) {
  DestroyLive2D();
  if (file.empty()) return shown();
  const auto loaded = [=, this, request = requests] {
    // `request` is the counter's value when loading began. Show and DestroyLive2D both raise the
    // counter, so a stale load neither spawns its model nor calls `shown`.
    if (request != requests) return;
    Spawn(file, chara);
    shown();
  };
  ResourceManager::Instance()->LoadObjectbyList({file}, {this, loaded});
}

void PartnerModel::Spawn(const std::string& file, CharaId chara) {
  home_live2d = Live2DManager::Instance()->GenerateLive2D(file, live2DParent, {}, Live2DScene::home);
  if (!home_live2d) return;
  home_live2d->SetLayer(kModelOrder);
  home_live2d->Fade(1, kFadeIn);
  zoom->Adopt(home_live2d, chara, Contains(file, "adult"));
  CheatLive2DLookButton->SetActive(Util::IsTest());
}

void PartnerModel::DestroyLive2D() {
  ++requests;
  // The zoom and the look button belong to the model, so they go off with it until Spawn brings
  // them back.
  if (home_live2d) home_live2d->Node().Destroy();
  zoom->Node().SetActive(false);
  CheatLive2DLookButton->SetActive(false);
}

void PartnerModel::ResizeKyara(float nearness) { zoom->SetNearness(nearness); }

void PartnerModel::Live2DLookAddLookFunction() {
  if (home_live2d) home_live2d->AddLookFunction(kLookCenter);
  CheatLive2DLookButton->SetActive(false);
}

}  // namespace velumen
