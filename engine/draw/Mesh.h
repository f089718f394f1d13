#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/base/Color.h"
#include "engine/draw/Texture.h"

namespace velumen {

struct Vertex {
  Vec2 at;  ///< from the object's pivot
  Vec2 uv;  ///< in the texture: (0, 0) is its upper left corner, (1, 1) its lower right
  Color color;
};

/// Four corners in their order round the edge. A triangle names its last corner twice.
using Quad = std::array<Vertex, 4>;

/// What a graphic draws: quads, the later on top.
class Mesh {
 public:
  static constexpr Rect kWholeTexture{{0, 0}, {1, 1}};

  /// For the quads that follow. Without a texture they are plain colour.
  void Use(const SharedTexture& texture);

  void Add(const Quad& quad);
  void AddTriangle(const Vertex& a, const Vertex& b, const Vertex& c) { Add({a, b, c, c}); }
  /// `uv.min` is shown at the rectangle's upper left corner.
  void AddRect(const Rect& rect, const Rect& uv = kWholeTexture, Color color = {}) {
    AddRect(rect, uv, color, color);
  }
  void AddRect(const Rect& rect, const Rect& uv, Color top, Color bottom);

  void Clear();

  /// Quads that follow each other and have one texture.
  struct Run {
    SharedTexture texture;
    std::size_t first = 0, count = 0;
    bool solid = true;  ///< no corner's colour lets anything through
  };
  const std::vector<Run>& Runs() const { return runs; }
  std::span<const Quad> Quads() const { return quads; }
  std::span<const Quad> Quads(const Run& run) const { return Quads().subspan(run.first, run.count); }
  Rect Bounds() const { return bounds; }

 private:
  std::vector<Quad> quads;
  std::vector<Run> runs;
  Rect bounds;
};

/// One side of a straight line: the points for which `normal` · point + `offset` is not below 0.
struct HalfPlane {
  Vec2 normal;
  float offset = 0;

  /// What lies to the left on the way from one point to the other, with y up.
  static HalfPlane LeftOf(Vec2 from, Vec2 to);
  float Depth(Vec2 point) const { return normal.x * point.x + normal.y * point.y + offset; }

  friend bool operator==(const HalfPlane&, const HalfPlane&) = default;
};

/// Appends what of the quad lies in all the half planes. It is cut, not squashed.
void Cut(const Quad& quad, std::span<const HalfPlane> planes, std::vector<Quad>& pieces);

}  // namespace velumen
