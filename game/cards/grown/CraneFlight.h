#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

/// Paper cranes that fold themselves at its lower edge and fly into its middle, one after another.
class CraneFlight : public Component {
 public:
  /// The last one arrives after so many seconds.
  void Fly(float seconds);

 private:
  Routine FlyOne(int number, float delay, float seconds);

  Setting<int> cranes{this, "cranes", 9};
  TemplateLink crane{this, "crane"};
};

}  // namespace velumen
