#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/touch/Handlers.h"

namespace velumen {

class Label;
class QxButton;

/// Shows one of some texts. Dragged, flicked or wheeled, it opens into a short column that coasts, and closes
/// by itself a moment after it has come to rest.
class ScrollDropdown : public Component, public PressHandler, public DragHandler, public WheelHandler {
 public:
  void Build() override;
  void OnDisable() override;

  /// Call `UpdateContent` after a change.
  std::vector<std::string> Contents;
  /// The selection stays if there still is such an entry, or else becomes the last.
  void UpdateContent();
  void UpdateContent(int select);

  int SelectedValue() const;
  /// In entries; the nearest one is the selected.
  float ScrollPositionFloat() const { return position; }
  void ScrollPositionUpdate(float newPosition);
  /// Opens it, too.
  void AddScrollPositionFloat(float entries);

  /// It has closed on another entry. Not for what code selects.
  Event<int> OnValueChanged;
  /// It went round past the last entry (1) or the first (-1).
  Event<int> OnLoop;

  void OnPointerDown(const PointerEvent&) override { speed = 0; }
  void OnBeginDrag(const PointerEvent&) override { speed = 0; }
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override;
  void OnWheel(const PointerEvent&, float steps) override;

 private:
  int EntryCount() const { return static_cast<int>(Contents.size()); }
  std::string Entry(int index) const;
  float CellHeight() const;
  void Open();
  Routine StayOpen();
  void Coast(float seconds);
  bool WasLeft() const;
  void Close(int oldValue);
  void ScrollRectSetActive(bool active);

  Link<Label> mainText{this, "mainText"};
  /// The top cell, of which the others are copies; and the middle one.
  Link<Label> templete{this, "cell"};
  Link<Label> templeteCenter{this, "centerCell"};
  OptionalLink<QxButton> upButton{this, "upButton"};
  OptionalLink<QxButton> downButton{this, "downButton"};
  Setting<int> viewTextCount{this, "viewTextCount", 5};
  Setting<bool> isLoop{this, "isLoop", true};
  Setting<float> scrolSensitivity{this, "scrolSensitivity", -1};  ///< entries for a step of the wheel
  Setting<float> closeTime{this, "closeTime", 1};
  Setting<float> drug{this, "drug", 0.9f};  ///< friction: the speed lost in a second
  Setting<float> maxSpeed{this, "maxSpeed", 10};
  Setting<float> minSpeed{this, "minSpeed", 0.1f};
  Setting<float> slideSpeed{this, "slideSpeed", 1};
  Setting<float> scrollRectPlay{this, "scrollRectPlay",
                                0.5f};  ///< how far it passes its ends, unless it loops

  std::vector<Ref<Label>> texts;
  float position = 0;
  float speed = 0;                  // entries a second
  float openTime = 0;               // until it closes
  std::optional<int> viewPosition;  // the entry in the top cell
  float last_drag = 0;              // entries
  std::uint64_t last_drag_frame = 0;
  Running staying_open;
};

}  // namespace velumen
