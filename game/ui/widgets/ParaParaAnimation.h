#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class Image;
class Particles;

/// A flip-book ("para-para"): pictures one after the other, while it bobs up and down. Switched on again, it
/// goes on with the next picture.
class ParaParaAnimation : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Routine Flip();

  PictureList imgs{this, "imgs"};
  OptionalLink<Image> render{this, "render"};
  /// What bobs; the image, unless there is one of this name.
  OptionalLink<Object> rect{this, "rect"};
  OptionalLink<Particles> particle{this, "particle"};
  Setting<bool> move{this, "move", true};
  /// Seconds for a picture, and what the first stays longer.
  Setting<float> speed{this, "speed", 1};
  Setting<float> wait_speed{this, "waitSpeed", 1};
  Setting<float> y_max{this, "yMax", 6.36f};

  std::size_t index = 0;
  Running flipping;
  Ref<Object> bobbing;
  float rest_y = 0;
};

}  // namespace velumen
