#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class CanvasGroup;
class Image;

/// Tea is made of a droplet: the phial opens, the drop falls, the pot pours, the cup shines.
class DropletTea : public Component {
 public:
  /// Six seconds, with its sounds.
  Routine Brew();

 private:
  Link<CanvasGroup> phial{this, "phial"}, pot{this, "pot"};
  Link<Object> cup{this, "cup"}, splash{this, "splash"}, stream{this, "stream"}, shine{this, "shine"};
  Link<Image> drop{this, "drop"}, tea{this, "tea"};
};

}  // namespace velumen
