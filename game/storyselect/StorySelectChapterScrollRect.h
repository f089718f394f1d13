#pragma once

#include <functional>
#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// A column of chapters, cards or kinds that snaps: the one in its middle is the chosen one.
class StorySelectChapterScrollRect : public Component, public DragHandler, public WheelHandler {
 public:
  using Draw = std::function<void(Object& entry, int index, bool selected)>;

  /// Makes `count` entries and chooses one, from 0 at the top. `selected` comes for that one and at each
  /// change. A tap on an entry's button chooses it, unless `draw` has given the button something else to do.
  void Init(int count, int first, Draw draw, Callback<int> selected);
  /// Scrolls there and chooses it.
  void MoveTo(int index);

  /// Where a drag from `before` to `after` ends, all in entries from the top.
  static int CalcNextChapter(float before, float after, float threshold);

  bool WantsDrag(Vec2 way) const override { return std::abs(way.y) >= std::abs(way.x); }
  void OnBeginDrag(const PointerEvent&) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override { MoveTo(chosen); }
  void OnWheel(const PointerEvent&, float steps) override { MoveTo(chosen + (steps > 0 ? -1 : 1)); }

 private:
  int Last() const { return static_cast<int>(entries.size()) - 1; }
  void Select(int index);
  void Place(float position);

  TemplateLink entry{this, "entry"};
  Link<Object> parent{this, "entries"}, up{this, "up"}, down{this, "down"};
  Setting<float> pitch{this, "pitch", 89};
  Setting<float> thresholdValue{this, "threshold", 0.6f};
  /// An arrow shows when so many entries lie that way.
  Setting<float> arrowsFrom{this, "arrowsFrom", 2.5f};

  std::vector<Ref<Object>> entries;
  Draw draw_entry;
  Callback<int> updateCallback;
  Tween snapping;
  float at = 0, beforePosition = 0;
  int chosen = 0;
};

}  // namespace velumen
