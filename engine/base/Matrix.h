#pragma once

#include "engine/base/Rect.h"

namespace velumen {

/// Maps points of the plane: x' = a·x + c·y + tx, y' = b·x + d·y + ty.
struct Matrix {
  float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

  /// Scales first, then moves.
  static Matrix Scaling(Vec2 scale, Vec2 move = {}) { return {scale.x, 0, 0, scale.y, move.x, move.y}; }

  Vec2 Map(Vec2 point) const { return {a * point.x + c * point.y + tx, b * point.x + d * point.y + ty}; }
  /// The least upright rectangle round the mapped one.
  Rect Map(const Rect& rect) const;
  /// First `inner`, then this.
  Matrix Times(const Matrix& inner) const;
  bool IsUpright() const { return b == 0 && c == 0; }
  /// False for one that scales to nothing.
  bool CanInvert() const;
  Matrix Inverse() const;

  friend bool operator==(const Matrix&, const Matrix&) = default;
};

}  // namespace velumen
