#pragma once

#include <array>
#include <vector>

#include "game/data/CharaId.h"
#include "game/data/CookingKinds.h"
#include "game/data/Ids.h"

namespace velumen {

/// All that are released, held or not, in the order of the box.
std::vector<ItemID> GetItemByCookType(Taste taste);

/// The five slots round the cookware, and what may go into them.
class IngredientSlots {
 public:
  static constexpr int kCount = 5;
  static constexpr ItemID kEmpty{0};
  using Items = std::array<ItemID, kCount>;

  const Items& All() const { return slots; }
  int Filled() const { return kCount - GetSetStuffCount(kEmpty); }
  int GetSetStuffCount(ItemID id) const;
  /// What the player holds beside those in the slots.
  int GetShowStuffCount(ItemID id) const;

  /// Whether one more may go in. Ordinary ones go with everything; an event's only with those of the same
  /// event; a birthday's only with its like, and only for that wizard.
  bool Admits(ItemID id, CharaId guest) const;

  /// Into the first that is empty, if one is. It does not ask `Admits`.
  void Put(ItemID id);
  /// The others stay where they are.
  void TakeOut(int slot) { slots.at(slot) = kEmpty; }
  void TakeOutOthersBirthdays(CharaId guest);
  void Clear() { slots = {}; }

 private:
  Items slots{};
};

/// What a recipe shows and puts into the slots: what it must have, then the rest of what it had last time.
struct RecipeIngredients {
  std::vector<ItemID> items;
  int required = 0;  ///< the first so many

  RecipeIngredients(FoodId food, Taste taste);

  /// Without those that the player has too few of.
  std::vector<ItemID> Held() const;
};

}  // namespace velumen
