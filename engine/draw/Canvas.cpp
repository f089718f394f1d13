/*
 * Fits the outermost canvas to the screen and passes order and clipping to all below it. Build
 * places it and has it fitted again when the screen changes, and Surround fits it once more before
 * passing its place on. OrderOf works out an order from below, going up to the root first.
 */
#include "engine/draw/Canvas.h"

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Stage.h"
#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"

namespace velumen {
namespace {

const Registered<Canvas> registered;

}  // namespace

void Canvas::ReadTemplate(Attributes& attributes) {
  attributes.ReadChoice("canvas", kind, {"scene", "world", "overlay"});
  attributes.Read("unmasked", unmasked);
  order.Read(attributes);
}

void Canvas::CopyLook(const Component& original) {
  const auto& from = static_cast<const Canvas&>(original);
  order = from.order;
  unmasked = from.unmasked;
}

void Canvas::Build() {
  // An inner canvas leaves its place alone, so it has no need to hear of the screen.
  if (Outermost(Node()).OrNull() == this) Service<Screen>().OnChanged.Add(this, &Canvas::Fit);
  TakePlace();
}

Ref<Canvas> Canvas::Outermost(const Object& object) {
  const Ref<Object> parent = object.Parent();
  const Ref<Canvas> above = parent ? Outermost(*parent) : nullptr;
  // A canvas further up wins over this object's own, so the result is the one nearest the root.
  return above ? above : object.Find<Canvas>();
}

void Canvas::TakePlace() {
  if (kind != Kind::World) return Fit();
  if (Outermost(Node()).OrNull() != this) return;
  Place& place = Node().place;
  place.SetScale(kWorldScale);
  if (place.Size() == Vec2{}) place.SetSize(Service<Screen>().Size());
}

void Canvas::Fit() {
  if (kind == Kind::World || Outermost(Node()).OrNull() != this) return;
  const Matrix view = kind == Kind::Overlay ? Camera::OverlayToScreen() : Camera::WorldToScreen();
  // From the parent's space to the screen. The inverse gives the local scale: where 128 screen
  // points make one unit, it is 1/128.
  const Matrix outer = view.Times(Node().Parent()->place.WorldMatrix());
  // A camera whose half height is 0 leaves nothing to invert; the canvas then stays as it was.
  if (!outer.CanInvert()) return;
  const Matrix local = outer.Inverse();
  Place& place = Node().place;
  place.SetSize(Service<Screen>().Size());
  place.SetScale({local.a, local.d});
  place.SetLocal(local.Map(Service<Screen>().Bounds().At(place.Pivot())));
}

void Canvas::Surround(Surroundings& here) {
  if (!here.on_canvas) {
    here.on_canvas = true;
    if (kind != Kind::World) {
      Fit();
      here.standing = {Node().place.WorldMatrix(), Node().place.Bounds()};
    }
    here.overlay = kind == Kind::Overlay;
    // Comes before the canvas's own order is applied, so that a layer set on the canvas can
    // replace `Top`.
    if (here.overlay) here.order.layer = Layer::Top;
  }
  here.order = order.Within(here.order);
  if (unmasked) here.clip = here.sprite_mask = Surroundings::kNone;
}

Order OrderOf(const Object& object) {
  const Ref<Object> parent = object.Parent();
  Order order = parent ? OrderOf(*parent) : Order{};
  const Ref<Canvas> canvas = object.Find<Canvas>();
  if (!canvas || !canvas->IsEnabled()) return order;
  if (canvas->GetKind() == Canvas::Kind::Overlay && Canvas::Outermost(object) == canvas)
    order.layer = Layer::Top;
  return canvas->GetOrder().Within(order);
}

}  // namespace velumen
