#pragma once

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class Image;

/// The picture of a title (shougou), or a blank plaque in its place.
class TitlePlaque : public Component {
 public:
  /// Blank also for a title whose picture is not loaded.
  void ShowShougou(ShougouId id);
  void ShowBlank();

 private:
  Link<Image> shougouImage{this, "picture"};
  Link<Object> blank{this, "blank"};
};

}  // namespace velumen
