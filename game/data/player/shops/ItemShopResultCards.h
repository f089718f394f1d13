#pragma once

#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

/// The rare partner cards that the last purchase gave, for the draw presentation to show.
class ItemShopResultCards {
 public:
  ItemShopResultCards() = default;
  explicit ItemShopResultCards(std::vector<CardId> cards) : list(std::move(cards)) {}
  /// From the answer to a purchase: the new cards, then those that went to the present box.
  explicit ItemShopResultCards(const Json& answer);

  const std::vector<CardId>& GetCardList() const { return list; }
  void ResetCardList() { list.clear(); }

 private:
  void AddIfRare(CardId id);

  std::vector<CardId> list;
};

namespace DataManager {
inline ItemShopResultCards& item_shop_result_cards() { return Record<ItemShopResultCards>(); }
}  // namespace DataManager

}  // namespace velumen
