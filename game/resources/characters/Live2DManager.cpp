/*
 * Builds partners and keeps the textures they are drawn into. LoadLive2D fetches the file and then
 * calls GenerateLive2D, which takes a free texture, sets up a camera with the figure below it, and
 * hands both to a new controller under the parent. Textures are used again once their controller
 * gives them back, and unused ones are dropped later. Initialize works out the sizes that all of
 * this rests on, and runs again when the screen changes.
 */
#include "game/resources/characters/Live2DManager.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/templates/Template.h"
#include "engine/values/Strings.h"
#include "game/data/CharaId.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/ShowFigure.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

constexpr float kCameraSize = 0.84f, kTallCameraSize = 1.0243902f;
// The cameras stand in a row this far apart, so that none sees its neighbour's model.
constexpr float kCameraSpacing = 20;
constexpr float kUnloadDelay = 5;

/// At scale 1 a unit of a model is 0.92 of the canvas: so the widest hat fits at home.
constexpr float kModelUnit = 0.92f * 2 * kCameraSize / Screen::kHeight;
/// A model's own origin lies between its eyes. It stands and grows about this point, near its waist.
constexpr Vec2 kWaist{0, 444}, kChildWaist{0, 215};

bool IsOf(std::string_view file, CharaId chara) { return Contains(file, NameKey(chara) + "_"); }

/// Those who stand higher than the rest when they are seen from near.
std::optional<float> CloseUpOffset(std::string_view file) {
  if (IsOf(file, CharaId::urda)) return -0.518f;
  if (IsOf(file, CharaId::qingtang)) return -0.61f;
  if (IsOf(file, CharaId::odwin)) return -0.535f;
  return std::nullopt;
}

}  // namespace

void Live2DManager::Build() {
  Initialize();
  Service<Screen>().OnChanged.Add(this, &Live2DManager::Initialize);
  ResourceManager::Instance()->OnSceneResourcesUnloaded.Add(this, &Live2DManager::ReleaseUnusedTexture);
}

void Live2DManager::Initialize() {
  const Screen& screen = Service<Screen>();
  raw_size_delta = screen.Size();
  camera_size = screen.IsTall() ? kTallCameraSize : kCameraSize;
  // For a size of 760 by 1600 and a pixel scale of 0.5 the texture is 380 by 800. The least size
  // of 1 keeps a tiny window from giving an empty texture.
  texture_height = std::max<int>(std::lround(raw_size_delta.y * screen.PixelScale()), 1);
  texture_width = std::max<int>(raw_size_delta.x * texture_height / raw_size_delta.y, 1);
  // Half the width that the camera sees, divided by half the canvas width: what one canvas unit is
  // in the camera's world. For 380 by 800 and a camera size of 0.84 the first half is 0.399.
  world_factor = camera_size * texture_width / texture_height / (Screen::kWidth / 2);
  for (const auto& entry : live2DTextures) {
    if (entry->texture->Width() != texture_width || entry->texture->Height() != texture_height) {
      // The entry stays and just its texture is replaced. Controllers share the entry and notice
      // the new texture in their next animated frame.
      entry->texture = Texture::ForCamera(texture_width, texture_height);
    }
  }
}

Ref<Object> Live2DManager::MakeCamera() {
  // Counted anew whenever none is left: far out, floats are too coarse for a model to glide.
  if (Node().ChildCount() == 0) live2dnum = 0;
  const Ref<Object> camera = Node().AddChild("camera");
  // The first camera stands at x = -20, the second at -40.
  camera->place.SetWorld({-kCameraSpacing * ++live2dnum, 0});
  return camera;
}

Ref<Live2DControllerQx> Live2DManager::GenerateLive2D(const std::string& file, const Ref<Object>& parent,
                                                      Vec2 position, Live2DScene scene, bool unloadResource) {
  const SharedFigureModel model = parent ? LoadedFigureModel(file) : nullptr;
  // Leaves before a texture is taken or a camera made, so a failure has nothing to give back.
  if (!model) return nullptr;
  const bool child = CheckIsChild(file);
  const std::shared_ptr<Live2dTexture> texture = GetRenderTexture();
  const Ref<Camera> camera = MakeCamera()->Add<Camera>(texture->texture);
  camera->SetHalfHeight(camera_size);
  camera->keeps_picture = false;

  const Ref<Figure> figure = camera->Node().AddChild(file)->Add<Figure>();
  figure->SetModel(model);
  figure->SetOrigin(child ? kChildWaist : kWaist, kModelUnit);

  const auto controller = Instantiate<Live2DControllerQx>(parent);
  // The controller has no figure or camera until this call.
  controller->Init(figure, camera, texture, position, GetLive2DYOffset(child, scene, file),
                   GetSizeOffset(scene), unloadResource);
  return controller;
}

void Live2DManager::LoadLive2D(const std::string& file, const Ref<Object>& parent, Vec2 position,
                               Live2DScene scene, Callback<Ref<Live2DControllerQx>> made) {
  // GenerateLive2D takes a model that is already loaded, so it has to wait for this callback.
  ResourceManager::Instance()->GetObject(file, {this, [=, this] {
                                                  // If the owner has gone in the meantime, nothing is
                                                  // built. The callback itself may receive null, when
                                                  // the parent or model is lacking.
                                                  if (made.OwnerLives())
                                                    made(GenerateLive2D(file, parent, position, scene));
                                                }});
}

bool Live2DManager::CheckIsChild(std::string_view file) {
  // The twins count as children unless the file name contains "adult".
  return (IsOf(file, CharaId::nora) || IsOf(file, CharaId::noen)) && !Contains(file, "adult");
}

float Live2DManager::GetLive2DYOffset(bool child, Live2DScene scene, std::string_view file) {
  switch (scene) {
    case Live2DScene::home:
    case Live2DScene::wizardRoom:
      return child ? -0.18f : -0.4f;
    case Live2DScene::ikusei:
      // A child's value goes first, then a character's own close-up value; of the rest, noen
      // stands at -0.619 and the others at -0.635.
      return child ? -0.22f : CloseUpOffset(file).value_or(IsOf(file, CharaId::noen) ? -0.619f : -0.635f);
    case Live2DScene::story:
      return child ? -0.25f : -0.35f;
    case Live2DScene::profile:
      return child ? -0.05f : -0.25f;
    case Live2DScene::cooking:
      return CloseUpOffset(file).value_or(child ? -0.18f : -0.74f);
    default:
      return -0.25f;
  }
}

float Live2DManager::GetSizeOffset(Live2DScene scene) {
  switch (scene) {
    case Live2DScene::home:
    case Live2DScene::wizardRoom:
      return 1.2f;
    case Live2DScene::ikusei:
      return 1.385f;
    case Live2DScene::story:
      return 1.122f;
    case Live2DScene::cooking:
      return 1.6f;
    default:
      return 1;
  }
}

std::shared_ptr<Live2dTexture> Live2DManager::GetRenderTexture() {
  for (const auto& entry : live2DTextures) {
    // Marks the entry as taken while asking whether it was free; for one already in use this
    // changes nothing.
    if (!std::exchange(entry->active, true)) return entry;
  }
  // The number is the count before adding, which is the new entry's place in the list.
  // DisactiveTexture relies on the two being equal.
  return live2DTextures.emplace_back(std::make_shared<Live2dTexture>(Live2dTexture{
      Texture::ForCamera(texture_width, texture_height), true, static_cast<int>(live2DTextures.size())}));
}

void Live2DManager::DisactiveTexture(int num) {
  if (num >= 0 && num < std::ssize(live2DTextures)) live2DTextures[num]->active = false;
}

void Live2DManager::ReleaseUnusedTexture() {
  std::erase_if(live2DTextures, [](const auto& entry) { return !entry->active; });
  // Erasing moves the later entries up, so they are numbered anew: if entry 0 goes, entry 1
  // becomes 0. Controllers read the number from the shared entry and so give back the right one.
  for (int num = 0; const auto& entry : live2DTextures) entry->num = num++;
}

void Live2DManager::UnloadUnusedAssets() {
  // Calls during the five seconds of waiting join the release already planned. A texture taken
  // again by then is active and stays.
  if (std::exchange(isUnloading, true)) return;
  After(kUnloadDelay, {this, [this] {
                         ReleaseUnusedTexture();
                         isUnloading = false;
                       }});
}

}  // namespace velumen
