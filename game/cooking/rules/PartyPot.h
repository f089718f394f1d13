#pragma once

#include <cstdint>
#include <map>

#include "engine/values/DateTime.h"
#include "game/data/Ids.h"

namespace velumen {

/// What the player has chosen for the party's pot. Each ingredient has a value by its rarity; so much value
/// makes a serving, and the pot holds as many servings as it has endurance left.
class PartyPot {
 public:
  enum class Step { up, down, up10, down10, max };

  bool Allows(Step step, ItemID id) const;
  /// Never more than the player holds, nor more than it takes to fill the pot.
  void Take(Step step, ItemID id);
  void Clear() { ingredientDic.clear(); }

  const std::map<ItemID, int>& Ingredients() const { return ingredientDic; }
  int GetIngredientsCount(ItemID id) const;
  int GetServingsCount() const;
  int Minutes() const;
  bool IsFull() const { return Missing() <= 0; }
  /// Towards the next serving; 1 when one has just been reached.
  float GaugeFill() const;

 private:
  std::int64_t Value() const;
  std::int64_t Missing() const;

  std::map<ItemID, int> ingredientDic;
};

}  // namespace velumen
