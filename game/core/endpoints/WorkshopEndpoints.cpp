/*
 * Passes the workshop's answers to the house, the pots and the player's items. All requests about
 * pots share one SetResponse, so starting, shortening and ending a synthesis update the same
 * stores.
 */
#include "game/core/endpoints/WorkshopEndpoints.h"

#include "game/core/endpoints/Gains.h"
#include "game/data/player/house/SynthesisInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"

namespace velumen {

void UpdateTutorialStatusAPI::SetResponse(const Json& answer) {
  DataManager::wizards_house_info().UpdateIndoorTrainingTutorialStatus(answer);
}

void ItemTradeAPI::SetResponse(const Json& answer) {
  Gains::TakeItems(answer);
  Gains::TellOverflow(answer, "API_MANAGER_EN_MAX_TEXT");
}

void SynthesisEndpoint::SetResponse(const Json& answer) {
  DataManager::synthesis_info().UpdateInfo(answer);
  DataManager::synthesis_result_item_info() = SynthesisResultItemInfo(answer);
  Gains::TakeItems(answer);
  Gains::TakeOverflow(answer);
}

ItemSynthesisStartAPI::ItemSynthesisStartAPI(int slot_id, std::vector<ItemID> use_items,
                                             ItemID time_short_item)
    : SynthesisEndpoint("game/itemSynthesisStart") {
  if (!use_items.empty()) {
    // {5, 0, 8} goes out as {5, 8}. The check above sees the list as given, so one of zeros alone
    // is still sent, as an empty list.
    std::erase(use_items, ItemID{0});
    senddata.Set("synthesis_items", use_items);
  }
  if (time_short_item != ItemID::none) senddata.Set("time_short_item", time_short_item);
  senddata.Set("synthesis_slot_id", slot_id);
}

}  // namespace velumen
