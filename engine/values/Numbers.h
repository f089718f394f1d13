#pragma once

#include <climits>
#include <cmath>

namespace velumen {

// From fractions to whole numbers, without the undefined behaviour of a cast: NaN gives 0, and what is too
// large for an int gives the largest there is.

/// Cuts toward zero.
inline int TruncateToInt(double value) {
  if (std::isnan(value)) return 0;
  return value <= INT_MIN ? INT_MIN : value >= INT_MAX ? INT_MAX : static_cast<int>(value);
}
inline int FloorToInt(double value) { return TruncateToInt(std::floor(value)); }
inline int CeilToInt(double value) { return TruncateToInt(std::ceil(value)); }
/// 2.5 gives 2, 3.5 gives 4.
inline int RoundHalfToEven(double value) { return TruncateToInt(std::nearbyint(value)); }
/// 2.5 gives 3, -2.5 gives -3.
inline int RoundHalfAway(double value) { return TruncateToInt(std::round(value)); }

/// NaN gives 0.
inline float Clamp01(float value) { return value > 0 ? (value < 1 ? value : 1) : 0; }
/// `part` is held between 0 and 1.
inline float Lerp(float from, float to, float part) { return from + (to - from) * Clamp01(part); }

}  // namespace velumen
