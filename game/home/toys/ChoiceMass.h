#pragma once

#include "engine/objects/Object.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// A cell (mass) that holds one piece.
class DropMass : public Component {
 public:
  /// The piece that it held is destroyed.
  void SetChoiceMass(const Ref<Object>& piece);

 private:
  Ref<Object> currentChoiceMass;
};

/// A piece of which the player drags a copy onto a `DropMass`. It stands beside an `Image`.
class ChoiceMass : public Component, public DragHandler {
 public:
  void OnBeginDrag(const PointerEvent&) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override;

 private:
  Ref<Object> duplicate;
  Ref<DropMass> target;
};

}  // namespace velumen
