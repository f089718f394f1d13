#pragma once

#include <vector>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/templates/Link.h"

namespace velumen {

/// The ones first. Below 0 it is 0.
std::vector<int> DigitsOf(int number);

/// A number in paper digits, with its middle at the object. The template `digit` says how large they are,
/// `pitch` how far apart.
class DigitRow : public Component {
 public:
  void SetNumber(int number);
  /// From the middle of the first digit to that of the last.
  float Width() const { return width; }
  /// The digits come together from all over the screen, the highest first.
  void FlyIn();

 private:
  TemplateLink digit{this, "digit"};
  Setting<float> pitch{this, "pitch", 60};
  /// The digits from this place up are larger by `enlarge` and stand `nudge` further left. -1: the highest.
  Setting<int> largeFrom{this, "largeFrom", 3};
  Setting<float> enlarge{this, "enlarge", 1.2f}, nudge{this, "nudge", 3};

  std::vector<Ref<Image>> numImageList;  // the ones first
  float width = 0;
};

}  // namespace velumen
