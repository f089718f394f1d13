/*
 * Maps rectangles and combines or inverts matrices, working from the six coefficients alone.
 */
#include "engine/base/Matrix.h"

#include <cmath>

namespace velumen {

Rect Matrix::Map(const Rect& rect) const {
  const Vec2 first = Map(rect.min);
  // All four corners count, since a turn can make any of them the outermost.
  return Rect{first, first}
      .With(Map(rect.max))
      .With(Map(Vec2{rect.min.x, rect.max.y}))
      .With(Map(Vec2{rect.max.x, rect.min.y}));
}

Matrix Matrix::Times(const Matrix& inner) const {
  const Vec2 origin = Map(Vec2{inner.tx, inner.ty});
  return {a * inner.a + c * inner.b,
          b * inner.a + d * inner.b,
          a * inner.c + c * inner.d,
          b * inner.c + d * inner.d,
          origin.x,
          origin.y};
}

bool Matrix::CanInvert() const { return std::abs(a * d - b * c) > 1e-12f; }

Matrix Matrix::Inverse() const {
  // Divides by the determinant, so ask CanInvert first. Scaling by 2 and 4 gives f = 1/8, and so
  // the scales 0.5 and 0.25.
  const float f = 1 / (a * d - b * c);
  return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
}

}  // namespace velumen
