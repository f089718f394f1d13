/*
 * Keeps a list of the active cameras and works out how the world maps to the screen. Enabling and
 * disabling maintain the list, and Main and Filming search it by target. Both kinds of matrix
 * scale by the height of the picture alone.
 */
#include "engine/draw/Camera.h"

#include "engine/Engine.h"
#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"
#include "engine/values/Numbers.h"

namespace velumen {
namespace {

struct ActiveCameras {
  std::vector<Ref<Camera>> all;  // the youngest first

  Ref<Camera> WithTarget(const Texture* target) const {
    for (const Ref<Camera>& camera : all) {
      if (camera->Target().get() == target) return camera;
    }
    return nullptr;
  }
};

const Registered<Camera> registered;

}  // namespace

void Camera::ReadTemplate(Attributes& attributes) {
  attributes.Read("halfHeight", half_height);
  attributes.Read("background", background);
  if (Vec2 size; attributes.Read("target", size)) {
    target = Texture::ForCamera(FloorToInt(size.x), FloorToInt(size.y));
  }
}

void Camera::OnEnable() {
  auto& all = Service<ActiveCameras>().all;
  // In front, so that of several cameras with the same target WithTarget finds the latest.
  all.insert(all.begin(), this);
}

void Camera::OnDisable() { std::erase(Service<ActiveCameras>().all, Ref<Camera>(this)); }

Ref<Camera> Camera::Main() { return Service<ActiveCameras>().WithTarget(nullptr); }

Ref<Camera> Camera::Filming(const Texture& texture) { return Service<ActiveCameras>().WithTarget(&texture); }

Matrix Camera::WorldToScreen() {
  const Ref<Camera> main = Main();
  return main ? main->WorldToPicture(Service<Screen>().Size().y) : OverlayToScreen();
}

Matrix Camera::OverlayToScreen() {
  const float scale = Service<Screen>().Size().y / (2 * Screen::kHalfView);
  return Matrix::Scaling({scale, scale});
}

Matrix Camera::WorldToPicture(float height) const {
  // At half height 5 and picture height 1280 the scale is 128, so a camera at (2, 0) puts the
  // world's (2, 1) at (0, 128). A half height of 0 gives scale 0, not a division by zero.
  const float scale = half_height > 0 ? height / (2 * half_height) : 0;
  return Matrix::Scaling({scale, scale}, Node().place.World() * -scale);
}

}  // namespace velumen
