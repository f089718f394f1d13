#pragma once

#include <string_view>

#include "engine/templates/Link.h"

namespace velumen {

class Label;

/// A ribbon that slides in from above with the title of an individual (kobetsu) tutorial. Its owner makes one
/// and uses it again.
class KobetsuTutorialNotice : public Component {
 public:
  /// Also puts it out of sight.
  void Init(std::string_view title);
  void Show(Callback<> done = {}) { SlideTo(movePositionY, std::move(done)); }
  void Hide(Callback<> done = {}) { SlideTo(defaultPosition->y, std::move(done)); }

 private:
  void SlideTo(float y, Callback<> done);

  Link<Label> descriptionText{this, "descriptionText"};
  Setting<Vec2> defaultPosition{this, "defaultPosition", {0, 740}};
  Setting<float> movePositionY{this, "movePositionY", 570};
};

}  // namespace velumen
