/*
 * Collects quads into runs of one texture and cuts quads along straight lines. `Use` opens a run,
 * and `Add` extends the last one along with its bounds and solidity.
 */
#include "engine/draw/Mesh.h"

namespace velumen {
namespace {

Vertex Between(const Vertex& from, const Vertex& to, float way) {
  return {from.at + (to.at - from.at) * way, from.uv + (to.uv - from.uv) * way,
          from.color + (to.color - from.color) * way};
}

}  // namespace

void Mesh::Use(const SharedTexture& texture) {
  // A run that got no quads is dropped, so that returning to the texture before it continues the
  // earlier run.
  if (!runs.empty() && runs.back().count == 0) runs.pop_back();
  if (runs.empty() || runs.back().texture != texture) runs.push_back({texture, quads.size()});
}

void Mesh::Add(const Quad& quad) {
  if (runs.empty()) Use(nullptr);
  // Starts at the first corner, since empty bounds at the origin would otherwise be included.
  if (quads.empty()) bounds = {quad[0].at, quad[0].at};
  for (const Vertex& corner : quad) {
    bounds = bounds.With(corner.at);
    runs.back().solid &= corner.color.a >= 1;
  }
  quads.push_back(quad);
  ++runs.back().count;
}

void Mesh::AddRect(const Rect& rect, const Rect& uv, Color top, Color bottom) {
  Add({{{{rect.min.x, rect.max.y}, uv.min, top},
        {rect.max, {uv.max.x, uv.min.y}, top},
        {{rect.max.x, rect.min.y}, uv.max, bottom},
        {rect.min, {uv.min.x, uv.max.y}, bottom}}});
}

void Mesh::Clear() {
  quads.clear();
  runs.clear();
  bounds = {};
}

HalfPlane HalfPlane::LeftOf(Vec2 from, Vec2 to) {
  const Vec2 normal{from.y - to.y, to.x - from.x};
  // Makes the depth 0 on the line: from (0, 0) to (1, 0) the depth is simply y.
  return {normal, -(normal.x * from.x + normal.y * from.y)};
}

void Cut(const Quad& quad, std::span<const HalfPlane> planes, std::vector<Quad>& pieces) {
  for (; !planes.empty(); planes = planes.subspan(1)) {
    const HalfPlane& plane = planes.front();
    const auto inside = std::ranges::count_if(quad, [&](const Vertex& v) { return plane.Depth(v.at) >= 0; });
    if (inside == 0) return;
    if (inside == 4) continue;

    std::array<Vertex, 8> corners;
    std::size_t count = 0;
    for (std::size_t i = 0; i < quad.size(); ++i) {
      const Vertex &from = quad[i], &to = quad[(i + 1) % quad.size()];
      const float here = plane.Depth(from.at), there = plane.Depth(to.at);
      if (here >= 0) corners[count++] = from;
      // Depths 3 and -1 put the new corner at 3 / 4 of the way, with texture coordinates and
      // colour mixed alike.
      if ((here >= 0) != (there >= 0)) corners[count++] = Between(from, to, here / (here - there));
    }
    // A fan of quads round the first corner: five corners give 0 1 2 3 and 0 3 4 4, the latter a
    // triangle. Each goes on to the remaining planes alone.
    for (std::size_t i = 1; i + 1 < count; i += 2) {
      Cut({corners[0], corners[i], corners[i + 1], corners[std::min(i + 2, count - 1)]}, planes.subspan(1),
          pieces);
    }
    return;
  }
  pieces.push_back(quad);
}

}  // namespace velumen
