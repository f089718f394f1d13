#pragma once

#include "engine/controls/ChangedBy.h"
#include "engine/templates/Link.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// A number between `min` and `max`, set by dragging a knob sideways or tapping its track.
class Slider : public Component, public PressHandler, public DragHandler {
 public:
  void ReadTemplate(Attributes& attributes) override;
  void Build() override;
  void CopyLook(const Component& original) override;

  float Value() const { return value; }
  /// Kept within the range, and rounded if it is `whole`.
  void SetValue(float to, ChangedBy by = ChangedBy::Code);

  /// Only when the value is another.
  Event<float, ChangedBy> OnChanged;

  void OnPointerClick(const PointerEvent& event) override;
  bool WantsDrag(Vec2 way) const override;
  float DragThreshold() const override { return 4; }
  void OnBeginDrag(const PointerEvent&) override { dragged = true; }
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override { dragged = false; }

 private:
  float Allowed(float wanted) const;
  void Show();

  /// It travels from one side of its parent to the other.
  Link<Object> knob{this, "knob"};
  /// It reaches from the left of its parent to the knob.
  OptionalLink<Object> fill{this, "fill"};
  Setting<float> min{this, "min", 0};
  Setting<float> max{this, "max", 1};
  Setting<bool> whole{this, "whole", false};
  float value = 0;
  bool dragged = false;
};

}  // namespace velumen
