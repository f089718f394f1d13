#pragma once

#include "engine/base/Color.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Seen.h"
#include "engine/draw/Texture.h"
#include "engine/objects/Object.h"

namespace velumen {

/// Looks at the world from where its object is. With a target it films into that texture; cameras are told
/// apart by their place alone, so what one is to film stands far from all else. Without a target it shows the
/// scene on the screen. A scene that has no camera is seen from the origin.
///
/// A camera films only while it is active and something shows its texture, and only what changed.
///
/// In templates: `halfHeight`, `background`, and `target="720 1280"` for a texture of its own.
class Camera : public Component {
 public:
  Camera() = default;
  explicit Camera(SharedTexture target) : target(std::move(target)) {}

  void ReadTemplate(Attributes& attributes) override;
  void OnEnable() override;
  void OnDisable() override;

  /// The one that shows the scene: of those without a target the last that became active. May be none.
  static Ref<Camera> Main();
  /// The active camera that films into this texture, or none.
  static Ref<Camera> Filming(const Texture& texture);
  /// From the world to screen points: through the main camera, and through the fixed one of the overlays.
  static Matrix WorldToScreen();
  static Matrix OverlayToScreen();

  /// Half of what it sees from top to bottom, in the world. Less is nearer.
  void SetHalfHeight(float to) { SetSeen(half_height, to); }

  /// One made by `Texture::ForCamera`.
  const SharedTexture& Target() const { return target; }
  void SetTarget(SharedTexture to) { SetSeen(target, std::move(to)); }

  /// Transparent unless set.
  Color Background() const { return background; }
  void SetBackground(Color to) { SetSeen(background, to); }

  /// Off: nobody needs its last picture once it has stopped, so the renderer may draw what it sees in place
  /// of an image that shows it, and not film at all.
  bool keeps_picture = true;

  /// From the world to a picture of this height, from its middle, y up.
  Matrix WorldToPicture(float height) const;

 private:
  float half_height = Screen::kHalfView;
  SharedTexture target;
  Color background{0, 0, 0, 0};
};

}  // namespace velumen
