#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class Image;
class Particles;

/// The party's pot boils over, and the dish comes out of its steam in the sparks of its taste.
class CookingEndEffectController : public Component {
 public:
  /// Four seconds.
  Task Play();

 private:
  Link<Image> iconImg{this, "iconImg"};
  Link<Particles> tasteEffect{this, "tasteEffect"};
  /// By taste.
  PictureList sparkles{this, "sparkles"};
};

}  // namespace velumen
