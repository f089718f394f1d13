#pragma once

#include <optional>

#include "engine/base/Rect.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "engine/touch/Handlers.h"

namespace velumen {

class Scrollbar;

/// Moves its `content` behind the window that the content's parent is: by finger, wheel, bar or code. It
/// flies on when let go, and springs back when pulled beyond an end. `scrolls` is "vertical" unless the
/// template says "horizontal" or "both".
class ScrollView : public Component, public DragHandler, public WheelHandler {
 public:
  void ReadTemplate(Attributes& attributes) override;
  void Build() override;
  void OnEnable() override { Report(); }
  void OnAnimated() override;
  void OnDisable() override;

  Object& Content() const { return *content; }
  Vec2 ViewSize() const;
  /// How much wider and higher the content is than the view; not below 0.
  Vec2 Range() const;

  /// How far the view is to the right of and below the content's upper left corner.
  Vec2 Offset() const;
  void SetOffset(Vec2 to);

  /// 1 is the top and 0 the bottom; 0 is the left end. Both may lie beyond, and then spring back.
  float VerticalPosition() const;
  void SetVerticalPosition(float to);
  float HorizontalPosition() const;
  void SetHorizontalPosition(float to);

  /// Of the offset, in units a second.
  Vec2 Velocity() const { return velocity; }
  void StopMovement() { velocity = wheel_way = {}; }

  /// With the horizontal and the vertical position, whatever moved it or changed its sizes.
  Event<Vec2> OnMoved;

  bool CatchesPress(const PointerEvent& event) override;
  bool WantsDrag(Vec2 way) const override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event, float steps) override;

 private:
  enum class Scrolls { Vertical, Horizontal, Both };
  using Axis = float Vec2::*;

  struct Drag {
    int finger;
    Vec2 from;  ///< in the view
    Vec2 offset;
  };
  struct Standing {
    Vec2 offset, range, view;
    friend bool operator==(const Standing&, const Standing&) = default;
  };

  bool Moves(Axis axis) const {
    return scrolls != (axis == &Vec2::x ? Scrolls::Vertical : Scrolls::Horizontal);
  }
  Rect ContentBounds() const;
  float Glide(Axis axis, float offset, float range, float seconds);
  void Report();

  Link<Object> content{this, "content"};
  /// It follows the vertical axis if that scrolls, and hides while there is nothing to scroll.
  OptionalLink<Scrollbar> bar{this, "bar"};
  Setting<bool> elastic{this, "elastic", true};
  Scrolls scrolls = Scrolls::Vertical;

  std::optional<Drag> drag;
  std::optional<Standing> reported;
  Vec2 velocity;
  Vec2 wheel_way;  ///< what the wheel asked for and is still to go
  Vec2 last_offset;
  double last_time = 0;
  bool setting_bar = false;
};

/// To a vertical position.
Tween ScrollTo(const Ref<ScrollView>& view, float position, float seconds);

}  // namespace velumen
