#pragma once

#include "engine/templates/Link.h"

namespace velumen {

/// One card of the rally: the places for the stamps of a part. The last is the grand one.
class StampRallyPageData : public Component {
 public:
  /// The part of the main story.
  Setting<float> pageValue{this, "pageValue"};

  /// Shows the stamps of that page as they stand; one that has no place is left out.
  void RedrawStampImage(int page_id);
  /// The stamp comes down on its place, until the next redrawing.
  void PlayStampEffect(int stamp_id);

 private:
  Ref<Object> SlotOf(int stamp_id) const;
  bool IsLast(int stamp_id) const { return stamp_id - IndexStampID == slotCount - 1; }
  Vec2 GetPlusStampPos(bool last, bool isImage) const;

  Setting<int> IndexStampID{this, "firstStamp"}, slotCount{this, "slots"};
  Setting<Vec2> lastStampOffset{this, "lastStampOffset", {4.6f, 2.5f}};
};

}  // namespace velumen
