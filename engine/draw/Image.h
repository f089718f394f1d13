#pragma once

#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"

namespace velumen {

/// A sprite in the object's rectangle, sliced if the sprite has borders. An image that was never given a
/// sprite is a plain colour; one that was given a missing sprite draws nothing.
class Image : public Graphic {
 public:
  /// Where the filled part grows from. `Clockwise` and `CounterClockwise` begin at `FillStart`.
  enum class Fill { FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise };

  Image() { takes_touches = true; }

  const Sprite& GetSprite() const { return sprite; }
  void SetSprite(Sprite to);
  /// From `Sprites`.
  void SetSprite(std::string_view name);
  void SetTexture(SharedTexture texture) { SetSprite(Sprite(std::move(texture))); }
  /// No sprite, only its colour.
  void SetPlain();

  /// Makes the object as large as the sprite. Without a sprite it stays as it is.
  void SetNativeSize();
  /// Off: the borders of the sprite stretch with the rest.
  void SetSliced(bool on) { SetShape(sliced, on); }
  /// As large as fits into the rectangle without being distorted.
  void SetKeepsAspect(bool on) { SetShape(keeps_aspect, on); }

  /// How much of it is shown, from 0 to 1. NaN is 0.
  float FillAmount() const { return fill_amount; }
  void SetFillAmount(float amount);
  void SetFill(Fill how) { SetShape(fill, how); }
  /// In degrees, clockwise from the top.
  void SetFillStart(float degrees) { SetShape(fill_start, degrees); }

 protected:
  void BuildMesh(Mesh& mesh, const Rect& bounds) override;

 private:
  template <class T>
  void SetShape(T& value, T to) {
    if (std::exchange(value, to) != to) MeshChanged();
  }
  void AddWhole(Mesh& mesh, const Rect& rect) const;
  std::vector<std::vector<HalfPlane>> FilledParts(const Rect& rect) const;

  Sprite sprite;
  bool plain = true;
  bool sliced = true;
  bool keeps_aspect = false;
  Fill fill = Fill::FromLeft;
  float fill_amount = 1;
  float fill_start = 0;
};

}  // namespace velumen
