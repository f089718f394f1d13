#pragma once

#include "engine/base/Color.h"
#include "engine/templates/Link.h"

namespace velumen {
class Image;
}

namespace velumen::Ikusei {

/// The picture behind a turn.
class BackgroundView : public Component {
 public:
  /// One that is not loaded changes nothing.
  void SetBackgroundImage(const std::string& systemName);
  /// Dark for an episode that brings its own picture, or as it is.
  void SetDark(bool dark, float duration = 0);

 private:
  Link<Image> backgroundImage{this, "backgroundImage"};
};

}  // namespace velumen::Ikusei
