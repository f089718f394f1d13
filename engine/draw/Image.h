#pragma once

#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"
#include "engine/layout/Preferred.h"

namespace velumen {

/// A sprite in the object's rectangle, sliced if the sprite has borders. An image that was never given a
/// sprite is a plain colour; one that was given a missing sprite draws nothing.
///
/// In templates: `sprite`, `keepAspect`, `fillAmount`, `fill` (left, right, bottom, top, clockwise,
/// counter-clockwise), `fillStart`. Without a size it has that of its sprite.
class Image : public Graphic, public HasPreferredSize {
 public:
  Image() { takes_touches = true; }
  void ReadTemplate(Attributes& attributes) override;
  void CopyLook(const Component& original) override;
  void Build() override;

  /// Where the filled part grows from. `Clockwise` and `CounterClockwise` begin at `FillStart`.
  enum class Fill { FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise };

  const Sprite& GetSprite() const;
  /// The name that its template gave, until somebody has wanted the sprite.
  std::string_view NameToFind() const { return name_to_find; }
  void SetSprite(Sprite to);
  /// From `Sprites`.
  void SetSprite(std::string_view name);
  void SetTexture(SharedTexture texture) { SetSprite(Sprite(std::move(texture))); }
  /// No sprite, only its colour.
  void SetPlain();

  /// Makes the object as large as the sprite. Without a sprite it stays as it is.
  void SetNativeSize();

  /// How much of it is shown, from 0 to 1. NaN is 0.
  float FillAmount() const { return fill_amount; }
  void SetFillAmount(float amount);

  /// The native size; of a sliced sprite only the borders.
  float PreferredWidth() const override { return PreferredSize().x; }
  float PreferredHeight(float) const override { return PreferredSize().y; }

 protected:
  void BuildMesh(Mesh& mesh, const Rect& bounds) override;

 private:
  template <class T>
  void SetShape(T& value, T to) {
    if (std::exchange(value, to) != to) MeshChanged();
  }
  Vec2 PreferredSize() const;
  void AddWhole(Mesh& mesh, const Rect& rect) const;
  std::vector<std::vector<HalfPlane>> FilledParts(const Rect& rect) const;

  // A template's sprite is looked up when it is first wanted: many are replaced, or never seen.
  mutable std::string_view name_to_find;
  mutable Sprite sprite;
  bool plain = true;
  bool keeps_aspect = false;  // as large as fits into the rectangle without being distorted
  Fill fill = Fill::FromLeft;
  float fill_amount = 1;
  float fill_start = 0;  // in degrees, clockwise from the top
};

}  // namespace velumen
