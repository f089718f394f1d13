#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace velumen {

/// One press at a time in the whole program.
class ButtonUmpire {
 public:
  /// No press is under way.
  static bool IsEnabled();
  static void Take(Component& holder);
  /// Only the holder can: a button that goes away while it rests must not free another's press.
  static void GiveBack(Component& holder);

 private:
  Ref<Component> holder;
};

}  // namespace velumen
