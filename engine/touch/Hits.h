#pragma once

#include <vector>

#include "engine/base/Guard.h"
#include "engine/objects/Object.h"

namespace velumen {

/// The object of the top-most graphic that takes a touch at this point of the screen. `GraphicsAt` has them
/// all.
Ref<Object> TopHitAt(Vec2 screen_point);

template <class Handler>
Ref<Handler> ActiveHandler(const Object& object) {
  for (const Ref<Handler>& handler : object.FindAll<Handler>()) {
    if (dynamic_cast<Component&>(*handler).IsActive()) return handler;
  }
  return nullptr;
}

/// The object itself, or the nearest above it, that has an active handler of this kind.
template <class Handler>
Ref<Object> NearestWith(Ref<Object> object) {
  while (object && !ActiveHandler<Handler>(*object)) object = object->Parent();
  return object;
}

/// Calls `deed` with each active handler of the object, if there is an object. What it throws ends that call.
template <class Handler, class Deed>
void Tell(const Ref<Object>& object, Deed deed) {
  if (!object) return;
  for (const Ref<Handler>& handler : object->FindAll<Handler>()) {
    if (handler && dynamic_cast<Component&>(*handler).IsActive()) Guarded("a touch", [&] { deed(*handler); });
  }
}

}  // namespace velumen
