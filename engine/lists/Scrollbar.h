#pragma once

#include "engine/controls/ChangedBy.h"
#include "engine/templates/Link.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// A track with a thumb that shows where a scroll view is, and moves it. It lies along its longer side.
class Scrollbar : public Component, public PressHandler, public DragHandler {
 public:
  void Build() override { PlaceThumb(); }

  /// From 0 at the bottom or left to 1.
  float Value() const { return value; }
  void SetValue(float to, ChangedBy by = ChangedBy::Code);
  /// How much of the whole is in view, from 0 to 1.
  void SetShare(float to);

  Event<float, ChangedBy> OnChanged;

  void OnPointerDown(const PointerEvent& event) override;
  float DragThreshold() const override { return 0; }
  void OnDrag(const PointerEvent& event) override;

 private:
  float Vec2::* Axis() const;
  float ThumbLength() const;
  float Travel() const;
  /// From the track's lower or left end.
  float Reach(Vec2 screen_point) const;
  void PlaceThumb();

  Link<Object> thumb{this, "thumb"};
  Setting<float> shortestThumb{this, "shortestThumb", 64};
  float value = 1;
  float share = 1;
  /// Where the finger holds the thumb, from its lower or left end.
  float grip = 0;
};

}  // namespace velumen
