#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace velumen {

/// A colour as people write it: each part from 0 to 1, not multiplied by its alpha. Drawing does that.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  /// `Color::Hex(0xE8C077)`
  static constexpr Color Hex(std::uint32_t rgb, float alpha = 1) {
    return {(rgb >> 16 & 255) / 255.0f, (rgb >> 8 & 255) / 255.0f, (rgb & 255) / 255.0f, alpha};
  }
  /// "#rgb", "#rrggbb" or "#rrggbbaa".
  static std::optional<Color> Parse(std::string_view text);

  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

  friend Color operator+(Color x, Color y) { return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a}; }
  friend Color operator-(Color x, Color y) { return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a}; }
  friend Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
  friend Color operator*(Color x, float f) { return {x.r * f, x.g * f, x.b * f, x.a * f}; }
  friend bool operator==(const Color&, const Color&) = default;
};

}  // namespace velumen
