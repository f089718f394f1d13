/*
 * Both components draw nothing themselves; when they appear, they give the stage a mask for their
 * children. `ClipMask` passes a rectangle, `SpriteMask` a rectangle and a stencil with the
 * sprite's texture.
 */
#include "engine/draw/Masks.h"

#include "engine/Engine.h"
#include "engine/draw/Stage.h"
#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"

namespace velumen {
namespace {

const Registered<ClipMask, SpriteMask> registered;

}  // namespace

void ClipMask::ReadTemplate(Attributes& attributes) { attributes.Read("clipPadding", padding); }

void ClipMask::CopyLook(const Component& original) {
  padding = static_cast<const ClipMask&>(original).padding;
}

void SpriteMask::ReadTemplate(Attributes& attributes) {
  if (const auto name = attributes.PictureName("mask")) SetSprite(Service<Sprites>().Find(*name));
}

void SpriteMask::CopyLook(const Component& original) {
  SetSprite(static_cast<const SpriteMask&>(original).sprite);
}

void ClipMask::Appear(const Surroundings& here) {
  const Rect& bounds = here.standing.bounds;
  const Rect rect{bounds.min + Vec2{padding.left, padding.bottom},
                  bounds.max - Vec2{padding.right, padding.top}};
  here.stage->MaskChildren(Stage::Clip{here.standing.world, rect, here.overlay});
}

void SpriteMask::SetSprite(Sprite to) {
  // Remembers the change count at which the sprite was last replaced; it goes to the stage with
  // the stencil.
  if (SetSeen(sprite, std::move(to))) sprite_set_at = Engine::Get().changes.Count();
}

void SpriteMask::Appear(const Surroundings& here) {
  if (!sprite) return;
  const Rect& bounds = here.standing.bounds;
  // The air in proportion to the stretching: air 4 on a sprite 100 wide becomes 8 when the bounds
  // are 200 wide.
  const Vec2 air = bounds.Size() * Vec2{sprite.Air() / sprite.Size().x, sprite.Air() / sprite.Size().y};
  const Rect rect = bounds.Grown(air);
  // Takes texture coordinates to the rectangle. The height is negative because v runs down and y
  // up: (0, 0) lands on the upper left corner.
  const Matrix from_uv = Matrix::Scaling({rect.Width(), -rect.Height()}, {rect.min.x, rect.max.y});
  here.stage->MaskChildren(Stage::Clip{here.standing.world, rect, here.overlay});
  here.stage->MaskChildren(
      Stage::Stencil{here.standing.world.Times(from_uv), sprite.GetTexture(), sprite_set_at});
}

}  // namespace velumen
