/*
 * Collects the ids of cards whose rarity in the card table is sr or higher, in the order they are
 * added and with repeats kept.
 */
#include "game/data/player/ItemShopResultCards.h"

#include "game/data/Rarity.h"
#include "game/data/tables/CharacterCardTable.h"

namespace velumen {

void ItemShopResultCards::AddIfRare(CardId id) {
  if (DataManager::character_card_table().GetInfo(id).rarity >= Rarity::sr) list.push_back(id);
}

}  // namespace velumen
