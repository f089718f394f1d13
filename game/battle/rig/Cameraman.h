#pragma once

#include <span>

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/battle/model/CutInMotion.h"

namespace velumen {

/// The camera of every close-up and cut-in. Its object is the picture; it looks at the `stage` below it by
/// moving and scaling that, so a zoom stays sharp and nothing is drawn twice. What stands beside the stage is
/// fixed in the picture.
///
/// Camera places and sizes are in the stage's units. The size is half of what is seen from top to bottom.
class Cameraman : public Component {
 public:
  /// One unit, as the templates measure what stands on the stage.
  static constexpr float kUnit = 128;

  /// At once; moves and zooms that are under way end.
  void Look(Vec2 at, float size);
  Tween PanTo(Vec2 at, float seconds);
  Tween ZoomTo(float size, float seconds);
  /// Plans the keys. They count from `origin` seconds ahead, and their scales multiply `base_size`.
  void PlayKeys(std::span<const CutInPositionInfo> places, std::span<const CutInScaleInfo> sizes,
                float base_size, float origin = 0);
  /// By this part of its size.
  void Shake(float part, float seconds, int times = 1);

 private:
  void Show();

  Link<Object> mount{this, "mount"}, stage{this, "stage"};
  Vec2 at;
  float size = 1;
};

constexpr Vec2 OnStage(Vec2 units) { return {units.x * Cameraman::kUnit, units.y * Cameraman::kUnit}; }
constexpr Vec2 OnStage(float x, float y) { return OnStage({x, y}); }

/// Rattles it, by at most `reach`, and leaves it where it was.
void ShakeObject(const Ref<Object>& object, Vec2 reach, float seconds, int times = 1);

}  // namespace velumen
