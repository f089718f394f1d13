#pragma once

#include "engine/draw/Seen.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Object.h"

namespace velumen {

/// What stands below this object is seen and touched only inside the object's rectangle.
///
/// In templates: `clipPadding`, which draws the edges in; below 0 they move out, to leave room for shadows.
class ClipMask : public Component {
 public:
  void ReadTemplate(Attributes& attributes) override;
  void CopyLook(const Component& original) override;

 private:
  void Appear(const Surroundings& here) override;

  Edges padding;
};

/// What stands below this object is seen only as far as the sprite, stretched over the object's
/// rectangle, is opaque. The sprite itself is not drawn. Of several the nearest counts.
///
/// In templates: `mask`, the name of the sprite.
class SpriteMask : public Component {
 public:
  void ReadTemplate(Attributes& attributes) override;
  void CopyLook(const Component& original) override;

  /// Without a sprite nothing is masked.
  void SetSprite(Sprite to);

 private:
  void Appear(const Surroundings& here) override;

  Sprite sprite;
  std::uint64_t sprite_set_at = 0;
};

}  // namespace velumen
