#pragma once

#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"

namespace velumen {

/// A sprite at its own size, whatever the object's rectangle is: for things that stand in the world and not
/// on a canvas.
///
/// In templates: `sprite`.
class WorldSprite : public Graphic {
 public:
  void ReadTemplate(Attributes& attributes) override;
  void CopyLook(const Component& original) override;

  const Sprite& GetSprite() const { return sprite; }
  void SetSprite(Sprite to);

 protected:
  void BuildMesh(Mesh& mesh, const Rect& bounds) override;

 private:
  Sprite sprite;
};

/// Draws the mesh that it is given.
class Shape : public Graphic {
 public:
  void SetMesh(Mesh to);

 protected:
  void BuildMesh(Mesh& mesh, const Rect&) override { mesh = given; }

 private:
  Mesh given;
};

}  // namespace velumen
