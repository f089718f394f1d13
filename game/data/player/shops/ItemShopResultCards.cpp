/*
 * Collects the cards of rarity sr or higher from the answer to a purchase, first those gained
 * directly, then those among the presents. Both paths end in AddIfRare, which looks the rarity up
 * in the card table.
 */
#include "game/data/player/shops/ItemShopResultCards.h"

#include "game/data/AnswerReaders.h"
#include "game/data/Rarity.h"
#include "game/data/RewardInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"

namespace velumen {

ItemShopResultCards::ItemShopResultCards(const Json& answer) {
  // An empty "character_cards" has no "cards" to read, hence the test of its size.
  if (const Json* gained = answer.Find("character_cards"); gained && gained->Size()) {
    for (const Json& card : (*gained)["cards"].Items()) {
      // A card whose row_id is null is passed over here.
      if (!card["row_id"].IsNull()) AddIfRare(card.Get<CardId>("card_id"));
    }
  }
  if (const Json* presents = answer.Find("item_max_presents"); presents && presents->Size()) {
    for (const Json& present : presents->Items()) {
      const Json* item = present.Find("item");
      const RewardInfo reward = item ? DataManager::ParseRewardInfo(*item) : RewardInfo{};
      if (reward.type == RewardType::partnerKyara) AddIfRare(CardId{reward.id});
    }
  }
}

void ItemShopResultCards::AddIfRare(CardId id) {
  if (DataManager::character_card_table().GetInfo(id).rarity >= Rarity::sr) list.push_back(id);
}

}  // namespace velumen
