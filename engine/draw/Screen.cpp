/*
 * Keeps the screen's shape and scale, and converts between an object's coordinates and screen
 * points. Setting a value that is already there tells nobody. An object's matrix leads through the
 * world and then through the overlay's or the camera's view, as its outermost canvas decides;
 * without a canvas it is the camera's.
 */
#include "engine/draw/Screen.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"

namespace velumen {

void Screen::SetTall(bool on) {
  if (std::exchange(tall, on) == on) return;
  NoteChange();
  OnChanged.Fire();
}

void Screen::SetPixelScale(float scale) {
  if (std::exchange(pixel_scale, scale) == scale) return;
  NoteChange();
  OnChanged.Fire();
}

Matrix ScreenMatrix(const Object& object) {
  const Ref<Canvas> canvas = Canvas::Outermost(object);
  // Fitted first, so that the world matrix below is read from a canvas that is up to date.
  if (canvas) canvas->Fit();
  const bool overlay = canvas && canvas->GetKind() == Canvas::Kind::Overlay;
  return (overlay ? Camera::OverlayToScreen() : Camera::WorldToScreen()).Times(object.place.WorldMatrix());
}

Vec2 FromScreen(const Object& object, Vec2 point) {
  const Matrix matrix = ScreenMatrix(object);
  return matrix.CanInvert() ? matrix.Inverse().Map(point) : Vec2{};
}

Rect ScreenBounds(const Object& object) { return ScreenMatrix(object).Map(object.place.Bounds()); }

}  // namespace velumen
