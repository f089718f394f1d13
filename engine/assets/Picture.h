#pragma once

#include "engine/base/Bytes.h"
#include "engine/base/Edges.h"

namespace velumen {

/// A picture in memory, as bundles hold it.
struct Picture {
  int width = 0;
  int height = 0;
  Bytes pixels;  ///< premultiplied RGBA, the top row first; none for a picture that is clear all over
  Edges slice;   ///< borders that do not stretch, in pixels from the picture's edge
  /// Room for the shadow round the paper: shown in a rectangle, the picture reaches so far beyond each side.
  float air = 0;
};

}  // namespace velumen
