/*
 * Draws the screen through one view, and the camera textures shown on it through a view for each.
 * The work goes in passes: a view that is drawing hands camera textures to `Film`, which can come
 * back to itself for textures that this camera sees in turn. The pass number keeps a texture from
 * being filmed twice in one pass, and the count of changes tells `Draw` whether another pass is
 * needed.
 */
#include "engine/draw/Renderer.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/View.h"

namespace velumen {
namespace {

/// Building one mesh can spoil another that was drawn already: the glyphs' atlas was full and began anew.
constexpr int kMostPasses = 3;

int PixelsFor(float units, float scale) {
  return std::clamp(static_cast<int>(std::lround(units * scale)), 1, Texture::kLongestSide);
}

}  // namespace

Renderer::Renderer() : screen_view(std::make_unique<View>()) {}
Renderer::~Renderer() = default;

bool Renderer::Draw() {
  const Changes& changes = Engine::Get().changes;
  pixels_drawn = 0;
  Engine::Get().changes.Settle();
  if (!draws_changes_only) drawn_at = 0;
  for (int round = 0; round < kMostPasses && drawn_at != changes.Count(); ++round) {
    BeginPass();
    // Noted before drawing, so that a change made while drawing brings another pass, up to three
    // in all.
    drawn_at = changes.Count();
    DrawScreen();
  }
  return pixels_drawn > 0;
}

void Renderer::BeginPass() {
  ++pass;
  // The keys are bare addresses, and a new texture could get the address of a dead one and inherit
  // its view.
  std::erase_if(filmed, [](const auto& entry) { return entry.second.target.expired(); });
  // The program's first picture does not wait for shaders that it may not need.
  if (pass > 1) Service<Gpu>().CompileShaders();
  Service<Stage>().Items();
}

void Renderer::DrawScreen() {
  const Screen& device = Service<Screen>();
  const float scale = device.PixelScale();
  const int width = PixelsFor(device.Size().x, scale), height = PixelsFor(device.Size().y, scale);
  const bool resized = !screen || screen->Width() != width || screen->Height() != height;
  if (resized) screen = Texture::ForScreen(width, height);
  if (resized || !draws_changes_only) screen_view->Forget();

  const Matrix to_pixels = Matrix::Scaling({scale, scale});
  const Ref<Camera> camera = Camera::Main();
  const Color behind = camera ? camera->Background() : Color{0, 0, 0, 0};
  // The background is laid over black: white at alpha 0.25 becomes an opaque grey of 0.25.
  const View::Lens lens{to_pixels.Times(Camera::WorldToScreen()), to_pixels.Times(Camera::OverlayToScreen()),
                        (behind * behind.a).WithAlpha(1)};
  // `Film` adds to `pixels_drawn` during this call, so the screen's own share is added afterwards.
  const float pixels = screen_view->Draw(*screen, lens, [this](const SharedTexture& shown) { Film(shown); });
  pixels_drawn += pixels;
}

void Renderer::Film(const SharedTexture& target) {
  const Ref<Camera> camera = Camera::Filming(*target);
  if (!camera) return;
  // Calls nested in the drawing below may add entries; a `std::map` keeps this reference valid all
  // the same.
  Filmed& entry = filmed[target.get()];
  if (!entry.view) entry = {target, std::make_unique<View>()};
  // Once a pass: that also ends the round of two cameras that see each other's pictures.
  if (std::exchange(entry.pass, pass) == pass) return;
  if (!draws_changes_only) entry.view->Forget();
  const View::Lens lens{camera->WorldToPicture(Gpu::PixelsOf(*target).y), std::nullopt, camera->Background()};
  const float pixels = entry.view->Draw(*target, lens, [this](const SharedTexture& shown) { Film(shown); });
  pixels_drawn += pixels;
}

Picture Renderer::TakePicture() {
  Draw();
  return Service<Gpu>().Read(*screen);
}

Picture Renderer::TakePicture(const SharedTexture& target) {
  // A new pass number lets `Film` draw a target that the last `Draw` has already filmed.
  BeginPass();
  Film(target);
  return Service<Gpu>().Read(*target);
}

void Renderer::Finish() { Service<Gpu>().Finish(); }

}  // namespace velumen
