/*
 * Passes taps and list closings on to two callbacks and lays a stored position and size on the
 * blocker when it is made, so later changes wait for the next blocker.
 */
#include "game/ui/widgets/DropDownExtention.h"

namespace velumen {

const Registered<DropDownExtention> registered;

void DropDownExtention::Init(Callback<> on_click, Callback<> on_cancel) {
  onPointerClick = std::move(on_click);
  onCancel = std::move(on_cancel);
}

void DropDownExtention::SetBlockerRecttransform(Vec2 position, Vec2 size) {
  blockerPos = position;
  blockerSize = size;
}

void DropDownExtention::OnPointerClick(const PointerEvent& event) {
  Dropdown::OnPointerClick(event);
  // Asked after the base has handled the tap: one that leaves the list closed is not told.
  if (IsOpen()) onPointerClick();
}

void DropDownExtention::BlockerMade(Object& blocker) {
  blocker.place.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  blocker.place.SetAnchored(blockerPos);
  blocker.place.SetSize(blockerSize);
}

}  // namespace velumen
