#pragma once

#include "engine/templates/Link.h"
#include "game/data/Rarity.h"

namespace velumen {

/// As many stars as a rarity has.
class MiniStars : public Component {
 public:
  void Show(int count);
  void Show(Rarity rarity) { Show(static_cast<int>(rarity)); }

 private:
  Links<Object> stars{this, "star"};
};

}  // namespace velumen
