#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"

namespace velumen {

class Image;

/// Up to two arrows beside a parameter that a stage favours. The piece `StageBuffMarks` is one.
class StageBuffMarkView : public Component {
 public:
  /// Two for the parameter that the stage favours most, one for the others that it favours.
  static int CountOf(const std::vector<int>& magnification, std::size_t param);

  void ShowMark(int showMarkCount);
  /// They light one after the other and go out together, for ever.
  void ShowAnim(int showMarkCount);

 private:
  Links<Image> marks{this, "mark"};
  Tween blinking;
};

}  // namespace velumen
