#pragma once

#include <vector>

#include "engine/draw/Mesh.h"

namespace velumen {

/// The picture of one part, as quads that follow its outline: drawing what is clear costs as much as drawing
/// the rest.
struct Cutout {
  SharedTexture texture;
  /// `at` goes from (0, 0) at the picture's upper left corner to (1, 1), and a little beyond, so that an edge
  /// stays smooth when it is turned.
  std::vector<Quad> quads;
};

/// One for each picture; an empty one for an empty picture. Small pictures share a texture, so that a mini
/// character is drawn in one go. Throws if a picture is too large for a texture.
std::vector<Cutout> CutOut(std::vector<Picture> pictures);

}  // namespace velumen
