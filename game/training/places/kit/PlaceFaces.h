#pragma once

#include <string>
#include <vector>

#include "engine/draw/Graphic.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"

namespace velumen::Ikusei {

/// Up to five faces in a row, 100 apart, each perhaps with a mark.
///
///     <PlaceFaces mark="mark_heart" scale="0.7"/>
class PlaceFaces : public Component {
 public:
  /// The names of their icons. They stand in the middle.
  void Show(const std::vector<std::string>& icons);
  /// To a beat, neighbours against each other, until the next `Show`.
  void Dance();
  /// They become mere shapes of one colour: the shadows of another row.
  void Shade(Color color);
  void OnDisable() override { dancing.Kill(); }

 private:
  void Pose(bool tilted);

  Links<Object> faces{this, "placeFace"};
  Tween dancing;
};

}  // namespace velumen::Ikusei
