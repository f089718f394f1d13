#pragma once

#include "engine/base/Matrix.h"
#include "engine/objects/Event.h"

namespace velumen {

class Object;

/// The screen of the phone, `Service<Screen>()`. A screen point is given in canvas units from its middle,
/// y up, however large the window is.
class Screen {
 public:
  static constexpr float kWidth = 720;
  static constexpr float kHeight = 1280;
  static constexpr float kTallHeight = 1560;
  /// Half of what a camera sees from top to bottom, in the world, unless it zooms.
  static constexpr float kHalfView = 5;

  bool IsTall() const { return tall; }
  /// Templates choose their places when they are opened, so say this before the first.
  void SetTall(bool on);

  Vec2 Size() const { return {kWidth, tall ? kTallHeight : kHeight}; }
  Rect Bounds() const { return Rect::Around({}, Size()); }
  /// How long one canvas unit is in the world: 1/128, or 1/156 on a tall screen.
  float WorldUnit() const { return 2 * kHalfView / Size().y; }

  /// Pixels of the window for one canvas unit.
  float PixelScale() const { return pixel_scale; }
  void SetPixelScale(float scale);

  /// Its shape or its pixel scale changed.
  Event<> OnChanged;

 private:
  bool tall = false;
  float pixel_scale = 1;
};

/// From an object's pivot to screen points, through the camera that shows it.
Matrix ScreenMatrix(const Object& object);
inline Vec2 ToScreen(const Object& object, Vec2 local = {}) { return ScreenMatrix(object).Map(local); }
/// A screen point from the object's pivot. Gives the pivot where the object is scaled to nothing.
Vec2 FromScreen(const Object& object, Vec2 point);
/// What the object's rectangle covers of the screen.
Rect ScreenBounds(const Object& object);

}  // namespace velumen
