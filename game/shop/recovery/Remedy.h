#pragma once

#include <vector>

#include "game/data/Ids.h"

namespace velumen {

enum class Stamina { TP, MP };

/// Something that refills a gauge: a potion, or mana stones.
struct Remedy {
  Stamina gauge{};
  ItemID item{};
  int held = 0;
  int cost = 1;    ///< items for one use
  int points = 0;  ///< that one use restores

  bool IsStones() const;
  /// As many uses as fill the gauge from `value`, of which the last may pass its end; and as are held.
  int MostUses(int value) const;
};

int GaugeValue(Stamina gauge);
int GaugeEnd(Stamina gauge);
Remedy RemedyOf(Stamina gauge, ItemID item);
/// What the player holds: special potions, then the usual ones, then stones.
std::vector<Remedy> HeldRemedies(Stamina gauge);

}  // namespace velumen
