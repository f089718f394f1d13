/*
 * Films a mini character with a camera of its own and shows the camera's texture on an image made
 * from a prefab. `InstantiateMiniChara` clears the former pair, makes the image and lets the
 * figure follow when its file is loaded. Greying lays a second, dark image with the same texture
 * over the first.
 */
#include "game/rovora/screens/MiniCharaRawImageViewer.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

const Registered<MiniCharaRawImageViewer> registered;

constexpr float kFilmedScale = 11;
constexpr Vec2 kFilmedFeet{0, -75};
constexpr Color kGreyedOut{0, 0, 0, 152 / 255.0f};

/// Cameras are told apart by their place alone, so each viewer takes the next of a row of places.
Vec2 NextFilmingPlace() {
  struct Places {
    int taken = 0;
  };
  // The first viewer films at x -4000, the second at -4400, the 32nd at -16400; the 33rd starts
  // again at -4000.
  constexpr int kPlaces = 32;
  return {-4000.0f - 400.0f * static_cast<float>(Service<Places>().taken++ % kPlaces), 6000};
}

}  // namespace

void MiniCharaRawImageViewer::Build() { Node().place.SetAnchored(NextFilmingPlace()); }

void MiniCharaRawImageViewer::InstantiateMiniChara(MissionCharaId id, const Ref<Object>& parent,
                                                   int sortOrder) {
  // The former image has to go first: a load still under way for it then finds its image gone and
  // makes no figure.
  DestoryMiniChara();
  const float height = miniCharaCamera->Target()->Size().y;
  // Half the texture's height, taken from the viewer's own units to world units. The camera thus
  // sees as many units as the texture has pixels in height, whatever scale the viewer's parents
  // have.
  miniCharaCamera->SetHalfHeight(Node().place.ToWorld({0, height / 2}).y - Node().place.World().y);
  rawImageInstance = rawImagePrefab.Make<Image>(parent);
  rawImageInstance->SetTexture(miniCharaCamera->Target());
  rawImageInstance->Node().Find<Canvas>()->SetOrderNumber(sortOrder);
  ResourceManager::Instance()->GetObject(
      MiniKyaraFile(id), {this, [this, id, image = rawImageInstance] {
                            if (image)
                              figure =
                                  InstantiateMiniKyaraDirect(id, miniCharaParent, kFilmedScale, kFilmedFeet);
                          }});
}

void MiniCharaRawImageViewer::DestoryMiniChara() {
  // The figure stands below `miniCharaParent`, not below the image, so destroying the image would
  // not remove it.
  if (figure) figure->Node().Destroy();
  if (rawImageInstance) rawImageInstance->Node().Destroy();
}

// Acts on the present image alone. A new image starts with the prefab's scale, so call this again
// after `InstantiateMiniChara`.
void MiniCharaRawImageViewer::SetScale(float scale) {
  if (rawImageInstance) rawImageInstance->Node().place.SetScale(scale);
}

void MiniCharaRawImageViewer::Grayout(bool on) {
  if (!rawImageInstance) return;
  if (!grayOutInstance) {
    // Below the image, so that it follows its place and scale, and goes with it.
    grayOutInstance = rawImagePrefab.Make<Image>(&rawImageInstance->Node());
    grayOutInstance->SetTexture(miniCharaCamera->Target());
    grayOutInstance->SetColor(kGreyedOut);
    // One above the image, so 532 over an image at 531; the dark copy would otherwise not be sure
    // to cover it.
    grayOutInstance->Node().Find<Canvas>()->SetOrderNumber(OrderOf(rawImageInstance->Node()).number + 1);
  }
  grayOutInstance->Node().SetActive(on);
}

Ref<Object> MiniCharaRawImageViewer::rowImageTransform() const {
  if (rawImageInstance) return &rawImageInstance->Node();
  log::Error("先にミニキャラを生成してください");
  return nullptr;
}

}  // namespace velumen
