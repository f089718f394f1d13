#pragma once

#include <vector>

#include "engine/assets/Picture.h"

namespace velumen::sample {

/// A part's picture, and where it lies on the sheet that the whole figure is drawn on.
struct Cutting {
  int left = 0, top = 0;
  Picture picture;
};

/// Lets the lamp's light creep in from the outline that these parts have together, as the filter `backlit`
/// does for a still picture. Baked into the parts it costs nothing to show, and they move too little for it
/// to look wrong. `depth` is about how far it reaches, in pixels.
void AddRimLight(std::vector<Cutting>& parts, int sheet_width, int sheet_height, int depth);

}  // namespace velumen::sample
