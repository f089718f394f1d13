#pragma once

#include "engine/controls/Dropdown.h"

namespace velumen {

/// A drop-down that tells when it is tapped and when its list closes, and whose blocker can leave a part of
/// the screen free.
class DropDownExtention : public Dropdown {
 public:
  /// `on_cancel` comes after a choice, too.
  void Init(Callback<> on_click, Callback<> on_cancel);
  /// From the middle of the screen.
  void SetBlockerRecttransform(Vec2 position, Vec2 size);

  void OnPointerClick(const PointerEvent& event) override;

 private:
  void BlockerMade(Object& blocker) override;
  void ListClosed() override { onCancel(); }

  Callback<> onPointerClick, onCancel;
  Vec2 blockerPos;
  Vec2 blockerSize{720, 1560};
};

}  // namespace velumen
