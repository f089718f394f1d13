/*
 * Counts the player's mana stones, which are held as two items, one paid and one free.
 */
#include "game/data/player/shops/Stones.h"

#include "game/core/words/SharedIds.h"
#include "game/data/player/MyItem.h"

namespace velumen {

Stones Stones::Held() {
  const MyItem& items = DataManager::my_item();
  return {items.GetitemCount(Util::mana_ishi_paid), items.GetitemCount(Util::mana_ishi)};
}

// With 3 paid and 5 free stones, the free item gives 8 and the paid one 3.
int Spendable(ItemID currency) {
  return currency == Util::mana_ishi ? Stones::Held().Total() : DataManager::my_item().GetitemCount(currency);
}

}  // namespace velumen
