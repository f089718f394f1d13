#include "engine/draw/WorldSprite.h"

namespace velumen {

void WorldSprite::SetSprite(Sprite to) {
  if (SetSeen(sprite, std::move(to))) MeshChanged();
}

void WorldSprite::SetPixelsPerUnit(float pixels) {
  if (SetSeen(pixels_per_unit, pixels)) MeshChanged();
}

void WorldSprite::BuildMesh(Mesh& mesh, const Rect&) {
  if (!sprite || !(pixels_per_unit > 0)) return;
  const float unit = 1 / pixels_per_unit;
  mesh.Use(sprite.GetTexture());
  mesh.AddRect(Node().place.BoundsAt(sprite.Size() * unit).Grown(Vec2{unit, unit} * sprite.Air()));
}

void Shape::SetMesh(Mesh to) {
  given = std::move(to);
  MeshChanged();
}

}  // namespace velumen
