/*
 * Sends the draws and turns their answers into the result that `gacha_info` holds for the show.
 * What depends on the old state, such as the number of cards held and which drawn ones are new, is
 * read first; then the cards are stored, and overflow is judged last. The select gacha takes two
 * requests: the first leaves its candidates and the draw's id in `select_gacha_info`, and the
 * second reads that id back and stores the chosen card through the same `TakeDraw`.
 */
#include "game/core/endpoints/GachaEndpoints.h"

#include <algorithm>

#include "game/core/endpoints/Gains.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/RemovedCardInfo.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/data/player/shops/ItemShopResultCards.h"
#include "game/data/player/shops/SelectGachaInfo.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/shops/GachaTables.h"

namespace velumen {
namespace {

using namespace DataManager;

/// A draw may fill the player's room for cards this far beyond its size.
constexpr int kRoomToSpare = 100;

/// One member of each card that was drawn.
template <class Value>
std::vector<Value> OfDrawnCards(const Json& answer, std::string_view key) {
  // "count" decides how many entries are read. Their order is kept, so lists made for different
  // keys match by index.
  const Json& result = answer["result"];
  std::vector<Value> values;
  for (int i = 0; i < result.Get<int>("count"); ++i) values.push_back(result["cards"][i].Get<Value>(key));
  return values;
}

bool IsNotInAlbum(CardId id) { return !user_card_album().HasKyara(id); }

/// `is_new` is asked before the cards are added. What was bought before and never shown would come first.
void TakeDraw(const Json& answer, GachaId gacha_id, GachaButtonId button_id, const auto& is_new) {
  GachaInfo& gacha = gacha_info();
  const std::vector<CardId> cards = OfDrawnCards<CardId>(answer, "card_id");
  std::vector<bool> new_marks;
  // The marks run parallel to `cards`. Nothing is added between the questions, so a card missing
  // from the album that comes twice in one draw is marked both times.
  for (const CardId id : cards) new_marks.push_back(is_new(id));
  my_card().AddCard(answer["result"]);
  item_shop_result_cards().ResetCardList();
  gacha.result = cards;
  gacha.result_new = new_marks;
  gacha.result_button_id = button_id;
  gacha.result_gacha_id = gacha_id;
}

bool CardsOverflow(int held_before) {
  // Adds the draw from `gacha_info` itself, so it must run after `TakeDraw`, with a count taken
  // before it. With room for 200 cards, 295 held and 10 drawn make 305, and 305 - 100 is over 200;
  // 5 drawn make 300, which still fits if `MAX_HasCard` allows it.
  const int held = held_before + static_cast<int>(gacha_info().result.size());
  return held > global_info().MAX_HasCard || held - kRoomToSpare > main_info().max_character_cards;
}

bool ItemsOverflow(const Json& answer) {
  // One present that does not fit is enough. With a maximum of 999, 990 held and a present of 10
  // make 1000, which is too many. The sum is made in 64 bits, so that large counts cannot overflow
  // an int.
  return std::ranges::any_of(OptionalItems(answer, "box_presents"), [](const Json& present) {
    const auto id = present.Get<ItemID>("id");
    return item_table().GetInfo(id).max_num <
           std::int64_t{present.Get<int>("count")} + my_item().GetitemCount(id);
  });
}

void TakeBonusItem(const Json& answer) {
  GachaInfo& gacha = gacha_info();
  // A missing count becomes 0, but a missing item id leaves the last one standing, so the id alone
  // does not show that this draw gave a bonus.
  gacha.gacha_reward_count = answer.Get("gacha_reward_count", 0);
  gacha.gacha_reward_item_id = answer.Get("gacha_reward_item_id", gacha.gacha_reward_item_id);
}

}  // namespace

GachaRollApi::GachaRollApi(GachaButtonId button_id, GachaId gacha_id, ItemID item_id,
                           ItemID priority_cost_item_id)
    : Endpoint("game/gachaRoll", {{"id", button_id}}), button_id(button_id), gacha_id(gacha_id) {
  if (priority_cost_item_id != ItemID::none) senddata.Set("priority_cost_item_id", priority_cost_item_id);
  homeScreenDisplayInfo().SetScreenGacha(gacha_id);
  gacha_info().result_gacha_itemId = item_id;
}

void GachaRollApi::SetResponse(const Json& answer) {
  const int held = my_card().GetCardCount();
  const bool only_unowned =
      gacha_button_table().GetSingleGachaButton(gacha_id, button_id).only_unowned_gacha_flag;
  Gains::TakeItems(answer);
  // On a button for unowned cards, a card whose id is in `removeCardInfo` counts as new even if
  // the album has it.
  TakeDraw(answer, gacha_id, button_id,
           [&](CardId id) { return IsNotInAlbum(id) || (only_unowned && removeCardInfo().HasId(id)); });

  GachaInfo& gacha = gacha_info();
  gacha.has_present = ItemsOverflow(answer) || CardsOverflow(held);
  TakeBonusItem(answer);
  // Cleared first, so that a draw without this reward does not show the one before.
  gacha.lottery_reward.reset();
  if (const Json* slip = answer.Find("lottery_reward")) gacha.lottery_reward.emplace(*slip);
}

SelectGachaRoll::SelectGachaRoll(GachaId id, GachaButtonId buttonId)
    : Endpoint("game/selectGachaRoll", {{"id", buttonId}}) {
  // The request that keeps a card names only that card, so the draw's id waits here for it.
  select_gacha_info().selectGachaId = id;
}

void SelectGachaRoll::SetResponse(const Json& answer) {
  SelectGachaInfo& choice = select_gacha_info();
  choice.SetList(answer, SelectGachaInfo::Scene::Gacha);
  // The pick of an earlier draw that was broken off must not decide this one.
  choice.selectCardId = CardId::none;
  choice.isSelect = false;
  item_shop_result_cards().ResetCardList();
  Gains::TakeItems(answer);
  TakeBonusItem(answer);
}

SelectGachaRollReflect::SelectGachaRollReflect(CardId id)
    : Endpoint("game/selectGachaReflect", {{"card_id", id}}) {
  homeScreenDisplayInfo().SetScreenGacha(select_gacha_info().selectGachaId);
}

void SelectGachaRollReflect::SetResponse(const Json& answer) {
  if (select_gacha_info().scene != SelectGachaInfo::Scene::Gacha) return;
  const int held = my_card().GetCardCount();
  const GachaId gacha_id = select_gacha_info().selectGachaId;
  // The button of the first request was not kept, so the gacha's first one stands in. No card is
  // marked as new.
  TakeDraw(answer, gacha_id, gacha_button_table().GetFirstButtonId(gacha_id), [](CardId) { return false; });
  gacha_info().has_present = CardsOverflow(held);
}

TutorialGachaRollApi::TutorialGachaRollApi(GachaButtonId button_id, GachaId gacha_id, bool return_result)
    : Endpoint("game/tutorialGachaRoll", {{"save_data_flag", return_result}}),
      button_id(button_id),
      gacha_id(gacha_id) {
  homeScreenDisplayInfo().SetScreenGacha(gacha_id);
}

void TutorialGachaRollApi::SetResponse(const Json& answer) {
  const int held = my_card().GetCardCount();
  // The cards of the last answer go before the new ones come. `std::exchange` empties the shared
  // list in the same step, so the ids gathered below belong to this draw alone.
  if (held >= std::ssize(*gachaRowIds)) my_card().DeleteCards(std::exchange(*gachaRowIds, {}));
  Gains::TakeItems(answer);
  for (const int row_id : OfDrawnCards<int>(answer, "row_id")) gachaRowIds->push_back(row_id);
  TakeDraw(answer, gacha_id, button_id, IsNotInAlbum);
  gacha_info().has_present = ItemsOverflow(answer) || CardsOverflow(held);
  // No bonus item is read here, so a count left by another draw is cleared.
  gacha_info().gacha_reward_count = 0;
}

}  // namespace velumen
