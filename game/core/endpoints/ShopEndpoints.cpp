/*
 * Turns the answers to item-paid purchases into changes of the player's stores. Both kinds of
 * purchase hand items, cards, collectables and voices on to their stores, and keep the server's
 * warnings in the record for the caller to read. They differ in how cards reach the album: one may
 * leave that to the show of results, the other does it at once.
 */
#include "game/core/endpoints/ShopEndpoints.h"

#include "game/core/endpoints/Gains.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/player/shops/ArchiveShopInfo.h"
#include "game/data/player/shops/ItemShopInfo.h"
#include "game/data/player/shops/ItemShopResultCards.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"

namespace velumen {
namespace {

using namespace DataManager;

/// Unlike presents and tasks, shops also give voices.
void TakeCollectablesAndVoices(const Json& answer) {
  const std::vector<RewardInfo> received = Gains::ReadRewards(OptionalItems(answer, "received_items"));
  Gains::TakeCollectables(received);
  for (const RewardInfo& reward : received) {
    if (reward.type == RewardType::phonograph_voice)
      phonographVoiceInfo().UpdatePhonographVoiceInfo(PhonographId(reward.id));
  }
}

}  // namespace

ItemBuyApi::ItemBuyApi(ItemShopSetId id, int count, ItemID item_id, int single_price)
    : Endpoint("game/itemBuy", {{"shop_item_id", id}, {"count", count}}) {
  // Maps the id of the paying item to the whole price: 3 pieces at 200 of item 7 give {"7": 600}.
  // The product is worked out in 64 bits, as it could overflow an int.
  senddata.Set("use_item_ids",
               Json::Object({{std::to_string(ToInt(item_id)), std::int64_t{count} * single_price}}));
}

void ItemBuyApi::SetResponse(const Json& answer) {
  Gains::TakeItems(answer);
  item_shop_info().UpdateShopInfo(answer);
  const bool has_cards = Gains::TakeCards(answer);
  TakeCollectablesAndVoices(answer);
  Gains::TakeUserParams(answer);
  warning_code = answer.Get("warning_code", std::vector<int>());
  // Only the member's presence counts, so an empty list also leads to a new result below.
  const bool names_presents = answer.Find("item_max_presents") != nullptr;
  if (names_presents) Gains::TakeOverflow(answer);
  if (has_cards || names_presents) item_shop_result_cards() = ItemShopResultCards(answer);
  // The show of rare cards asks the album which are new, and then adds all itself.
  if (has_cards && item_shop_result_cards().GetCardList().empty()) my_card().UpdateCardAlbum();
}

void ArchiveItemBuy::SetResponse(const Json& answer) {
  user_archive_shop_info().UpdateArchiveShopInfo(answer["archive_shop"]);
  // No result cards are made here, so nothing else would add the new cards to the album.
  if (Gains::TakeCards(answer)) my_card().UpdateCardAlbum();
  Gains::TakeItems(answer);
  TakeCollectablesAndVoices(answer);
  WarningCodes = answer.Get("warning_code", std::vector<int>());
  Gains::TakeOverflow(answer);
  if (answer.Find("scenario_status")) scenario_select_info().UpdateInfo(answer);
}

}  // namespace velumen
