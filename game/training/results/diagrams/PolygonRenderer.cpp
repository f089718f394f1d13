/*
 * Turns a list of points into a fan of triangles, and reports a changed mesh only when the points
 * differ.
 */
#include "game/training/results/diagrams/PolygonRenderer.h"

#include "engine/templates/Registered.h"

namespace velumen::Ikusei {
namespace {

const Registered<PolygonRenderer> registered;

}  // namespace

void PolygonRenderer::SetVertices(std::vector<Vec2> points) {
  if (points == vertices) return;
  vertices = std::move(points);
  MeshChanged();
}

// Each triangle joins the first point to two neighbours, so n points make n - 2 triangles, and
// seven make five.
void PolygonRenderer::BuildMesh(Mesh& mesh, const Rect&) {
  for (std::size_t i = 2; i < vertices.size(); ++i)
    mesh.AddTriangle({.at = vertices[0]}, {.at = vertices[i - 1]}, {.at = vertices[i]});
}

}  // namespace velumen::Ikusei
