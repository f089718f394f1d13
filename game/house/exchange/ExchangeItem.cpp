/*
 * Fills one cell of the exchange's lists, either for choosing, with the held count, end date and
 * frame, or for the confirmation, with just the item and the amount sold. Both ways end in
 * `UpdateCount`.
 */
#include "game/house/exchange/ExchangeItem.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/words/Deadline.h"
#include "game/data/player/MyItem.h"
#include "game/house/workshop/WorkshopItems.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<ExchangeItem> registered;

}  // namespace

void ExchangeItem::SetItemInfo(ItemID item, int selected) {
  const ItemInfo held = DataManager::my_item().GetInfo(item);
  ShowItemIn(*cell, item, held.count);
  OfferItemDetails(*cell, item);
  endDate->SetText(
      UntilText("HOME_GAME_MAGIC_HOUSE_INDOOR_TRAIN_EXCHANGE_ITEM_END_DATE", held.end_time, "yyyy/MM/dd"));
  // Set both ways, so that filling the same cell again with 0 takes the frame off.
  selectFrame->SetActive(selected != 0);
  UpdateCount(selected);
}

// Leaves the frame and the end date as they are.
void ExchangeItem::SetSold(ItemID item, int selected) {
  ShowItemIn(*cell, item);
  OfferItemDetails(*cell, item);
  UpdateCount(selected);
}

// At 0 the whole badge is hidden, so its "0" isn't seen.
void ExchangeItem::UpdateCount(int selected) {
  selectCount->SetActive(selected != 0);
  selectCount->FindBelow<Label>()->SetText(std::to_string(selected));
}

}  // namespace velumen
