#pragma once

#include <vector>

#include "engine/base/Rect.h"

namespace velumen {

/// The parts of a picture that must be drawn again, as a few rectangles that do not overlap.
class Damage {
 public:
  void Add(Rect rect);
  const std::vector<Rect>& Rects() const { return rects; }

 private:
  std::vector<Rect> rects;
};

}  // namespace velumen
