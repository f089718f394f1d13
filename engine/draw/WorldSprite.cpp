/*
 * Draws a sprite as one textured rectangle whose size comes from the sprite's own pixels, and asks
 * for a new mesh when another sprite is set.
 */
#include "engine/draw/WorldSprite.h"

#include "engine/Engine.h"
#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"

namespace velumen {
namespace {

const Registered<WorldSprite> registered;

}  // namespace

void WorldSprite::ReadTemplate(Attributes& attributes) {
  Graphic::ReadTemplate(attributes);
  if (const auto name = attributes.PictureName("sprite")) sprite = Service<Sprites>().Find(*name);
}

void WorldSprite::CopyLook(const Component& original) {
  Graphic::CopyLook(original);
  sprite = static_cast<const WorldSprite&>(original).sprite;
}

void WorldSprite::SetSprite(Sprite to) {
  if (SetSeen(sprite, std::move(to))) MeshChanged();
}

void WorldSprite::BuildMesh(Mesh& mesh, const Rect&) {
  if (!sprite) return;
  constexpr float unit = 1 / 128.0f;  // a pixel, in the world
  mesh.Use(sprite.GetTexture());
  // A sprite of 256 by 64 pixels gets bounds of 2 by 0.5 before they are grown; the rectangle
  // passed in goes unused.
  mesh.AddRect(Node().place.BoundsAt(sprite.Size() * unit).Grown(Vec2{unit, unit} * sprite.Air()));
}

void Shape::SetMesh(Mesh to) {
  given = std::move(to);
  MeshChanged();
}

}  // namespace velumen
