#pragma once

#include <utility>

#include "engine/objects/Changes.h"

namespace velumen {

/// Sets a value that can be seen, so that the next frame shows it. Gives whether it is another than before.
template <class T, class To>
bool SetSeen(T& value, To&& to) {
  if (value == to) return false;
  value = std::forward<To>(to);
  NoteChange();
  return true;
}

}  // namespace velumen
