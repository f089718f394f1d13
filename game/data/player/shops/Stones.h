#pragma once

#include "game/data/Ids.h"

namespace velumen {

/// A purse of mana stones. The free ones are spent first.
struct Stones {
  int paid = 0, free = 0;

  static Stones Held();
  int Total() const { return paid + free; }
  /// A price that it does not cover leaves the paid ones alone.
  Stones After(int price) const {
    if (price <= free) return {paid, free - price};
    return {price <= Total() ? Total() - price : paid, 0};
  }

  friend bool operator==(const Stones&, const Stones&) = default;
};

/// What the player has towards a price in this item: for free stones the paid ones count too.
int Spendable(ItemID currency);

}  // namespace velumen
