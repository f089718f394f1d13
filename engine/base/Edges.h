#pragma once

namespace velumen {

/// A distance at each side of a rectangle: margins, or the borders of a picture that do not stretch.
struct Edges {
  float left = 0, top = 0, right = 0, bottom = 0;

  friend bool operator==(const Edges&, const Edges&) = default;
};

}  // namespace velumen
