#pragma once

#include <vector>

#include "engine/draw/Graphic.h"

namespace velumen::Ikusei {

/// One filled polygon in the graphic's colour: a fan round its first point.
class PolygonRenderer : public Graphic {
 public:
  /// From the object's pivot. Fewer than three draw nothing.
  void SetVertices(std::vector<Vec2> points);
  const std::vector<Vec2>& Vertices() const { return vertices; }

 protected:
  void BuildMesh(Mesh& mesh, const Rect& bounds) override;

 private:
  std::vector<Vec2> vertices;
};

}  // namespace velumen::Ikusei
