#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class Image;
class Label;

/// A gauge with its percentage.
class ProgressBar : public Component {
 public:
  void Build() override { SetProgress(0); }
  /// From 0 to 1. The percentage is cut, not rounded: it says 100 only at the end.
  void SetProgress(float progress);

 private:
  Link<Image> fill{this, "fill"};
  Link<Label> percent{this, "percent"};
};

}  // namespace velumen
