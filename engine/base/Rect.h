#pragma once

#include <algorithm>

#include "engine/base/Vec2.h"

namespace velumen {

/// An upright rectangle, by its corner with the least x and y and the opposite one.
struct Rect {
  Vec2 min, max;

  static Rect Around(Vec2 centre, Vec2 size) { return {centre - size * 0.5f, centre + size * 0.5f}; }

  float Width() const { return max.x - min.x; }
  float Height() const { return max.y - min.y; }
  float Area() const { return IsEmpty() ? 0 : Width() * Height(); }
  Vec2 Size() const { return max - min; }
  Vec2 Centre() const { return (min + max) * 0.5f; }
  /// (0, 0) is `min`, (1, 1) is `max`.
  Vec2 At(Vec2 part) const { return min + Size() * part; }
  bool IsEmpty() const { return !(min.x < max.x && min.y < max.y); }

  bool Contains(Vec2 point) const {
    return point.x >= min.x && point.x <= max.x && point.y >= min.y && point.y <= max.y;
  }
  bool Contains(const Rect& other) const { return Contains(other.min) && Contains(other.max); }
  bool Overlaps(const Rect& other) const { return !Within(other).IsEmpty(); }

  Rect Grown(Vec2 by) const { return {min - by, max + by}; }
  /// What lies in both.
  Rect Within(const Rect& other) const {
    return {{std::max(min.x, other.min.x), std::max(min.y, other.min.y)},
            {std::min(max.x, other.max.x), std::min(max.y, other.max.y)}};
  }
  /// The least rectangle that holds both.
  Rect With(const Rect& other) const {
    return {{std::min(min.x, other.min.x), std::min(min.y, other.min.y)},
            {std::max(max.x, other.max.x), std::max(max.y, other.max.y)}};
  }
  Rect With(Vec2 point) const { return With(Rect{point, point}); }

  friend bool operator==(const Rect&, const Rect&) = default;
};

}  // namespace velumen
