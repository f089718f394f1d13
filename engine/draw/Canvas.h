#pragma once

#include "engine/draw/Order.h"
#include "engine/draw/Seen.h"
#include "engine/objects/Object.h"

namespace velumen {

/// The ground on which widgets stand, 720 units wide. The outermost canvas places and scales its object by
/// its kind. One inside another leaves its object alone and only gives all below it an order of their own.
///
/// In templates: `canvas` (scene, world, overlay), `layer`, `order`, `unmasked`.
class Canvas : public Component {
 public:
  enum class Kind {
    Scene,    ///< fills the screen, wherever the scene's camera goes
    World,    ///< stands in the world at `kWorldScale`: a camera can zoom and pan over it
    Overlay,  ///< fills the screen and has nothing to do with any scene's camera; its layer is `Top` unless
              ///< set
  };
  static constexpr float kWorldScale = 1.0f / 128;

  explicit Canvas(Kind kind = Kind::Scene) : kind(kind) {}
  void ReadTemplate(Attributes& attributes) override;
  void CopyLook(const Component& original) override;
  void Build() override;

  static Ref<Canvas> Outermost(const Object& object);

  Kind GetKind() const { return kind; }

  /// Keep what `GetOrder` gives to restore it later; `{}` is no order of its own.
  const OwnOrder& GetOrder() const { return order; }
  void SetOrder(OwnOrder to) { SetSeen(order, to); }
  void SetOrderNumber(int number) { SetOrder({order.layer, number}); }
  void SetLayer(Layer layer) { SetOrder({layer, order.number}); }

  /// Puts the outermost canvas where the screen and the camera are now. Drawing and touch see to that.
  void Fit();

 private:
  void Surround(Surroundings& here) override;
  void TakePlace();

  Kind kind;
  OwnOrder order;
  bool unmasked = false;
};

/// The order in which the graphics on this object are drawn, unless they have their own.
Order OrderOf(const Object& object);

}  // namespace velumen
