/*
 * A pair of floats with arithmetic by component: {2, 3} * {4, 5} gives {8, 15}, not a dot product.
 */
#pragma once

namespace velumen {

struct Vec2 {
  float x = 0;
  float y = 0;

  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
  friend Vec2 operator*(Vec2 a, float f) { return {a.x * f, a.y * f}; }
  friend bool operator==(const Vec2&, const Vec2&) = default;
};

}  // namespace velumen
