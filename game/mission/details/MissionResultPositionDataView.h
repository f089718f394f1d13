#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"

namespace velumen {

class ScrollView;

class EffectBreakdown;

/// The course of a battle in four lists, which turn like a carousel: for all, the sky, the land and the sea.
class MissionResultPositionDataView : public Component {
 public:
  void Initialize();

 private:
  void Fill(int position, const EffectBreakdown& breakdown);
  void Turn(int by);

  Links<ScrollView> lists{this, "entries"};
  Links<Object> arrows{this, "turn"};
  Operation turn{this, "Turn", &MissionResultPositionDataView::Turn};
  int front = 0;
  Tween seq;
};

}  // namespace velumen
