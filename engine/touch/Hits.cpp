/*
 * Picks the object a touch lands on: the first of `GraphicsAt`, or null where there is none.
 */
#include "engine/touch/Hits.h"

#include "engine/draw/Stage.h"

namespace velumen {

Ref<Object> TopHitAt(Vec2 screen_point) {
  const std::vector<Ref<Graphic>> hits = GraphicsAt(screen_point);
  return hits.empty() ? nullptr : &hits.front()->Node();
}

}  // namespace velumen
