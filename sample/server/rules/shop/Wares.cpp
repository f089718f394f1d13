// What costs items: the item shops, the shops of past events, and refilling the gauges.

#include <algorithm>

#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

// The cap on a count also keeps count times price far inside 64 bits.
constexpr int kLastMonthlyShop = 4, kMostAtOnce = 99'999, kNoRoomForCard = 200006;

// Refuses a count outside 1 to 99,999 before it is used, so a zero or negative one can't turn a
// payment into a gift. Recover reads its "mp" through the same check.
int CountAskedFor(const Call& call, const char* key = "count") {
  const int count = call.body.Get<int>(key);
  RefuseUnless(count >= 1 && count <= kMostAtOnce);
  return count;
}

/// Counts the purchase against the player's record of that ware, and gives the record.
Json TakeFromStock(Call& call, const char* list, const char* key, int count) {
  // A reference, so the countdown below changes the player's own record and not a copy.
  Json::ItemList& stock = call.User()[list].Items();
  const auto sale = std::ranges::find(stock, call.body.Get<int>(key),
                                      [&](const Json& entry) { return entry.Get<int>(key); });
  // An entry without a limit falls back to `count` itself and so passes. With a limit of 3, asking
  // for 5 is refused.
  RefuseUnless(sale != stock.end() && sale->Get("limit", count) >= count);
  // A missing start or end leaves that side of the period open, and both ends still belong to it.
  RefuseUnless(sale->Get("start_time", DateTime::Min()) <= call.now &&
                   call.now <= sale->Get("end_time", DateTime::Max()),
               Status::OfferOver);
  // Only a limited ware is counted down: 5 less 2 leaves 3. The check above keeps it from falling
  // below zero, and an unlimited ware must not gain a limit here.
  if (sale->Find("limit")) sale->Set("limit", sale->Get<int>("limit") - count);
  return *sale;
}

// The last step of both kinds of purchase. The callers pay first, so the one Write at the end
// comes after the payment and the rewards.
void HandOver(Call& call, int group, int count) {
  Json warnings = Json::Array();
  for (const Reward& reward : RewardsOf(group, count)) {
    // Asked before each Give, since what was given earlier in the loop may have used up room. A
    // lack of it only adds the warning, once; the reward still goes to the ledger.
    if (reward.type == RewardType::partnerKyara && call.ledger.RoomFor(reward) < reward.count)
      AddOnce(warnings, kNoRoomForCard);
    call.ledger.Give(reward);
  }
  call.ledger.Write(call.answer);
  call.answer.Set("warning_code", warnings);
}

void BuyWare(Call& call) {
  const Row& ware = RowOf("ItemShopTable", call.body.Get<int>("shop_item_id"));
  const int count = CountAskedFor(call);
  // Widened before multiplying: 99,999 pieces at 30,000 make 2,999,970,000, which a 32-bit int
  // can't hold.
  const std::int64_t price = std::int64_t{count} * ware.Int("price");
  const std::vector<int> currencies = ware.Ints("cost_item");
  const Json& offered = call.body["use_item_ids"];
  // The request maps item ids, written as text, to amounts. The first of the ware's currencies
  // found there is the one used, in the order of the ware's row.
  const auto currency =
      std::ranges::find_if(currencies, [&](int item) { return offered.Has(std::to_string(item)); });
  // The offered amount must match the price worked out here, neither more nor less: 3 pieces at
  // 200 need exactly 600. The test for end() must come first, as the second half reads through the
  // iterator.
  RefuseUnless(currency != currencies.end() && offered.Get<std::int64_t>(std::to_string(*currency)) == price);
  call.answer.Set("item_shop", TakeFromStock(call, "item_shop", "shop_item_id", count));
  call.ledger.Pay(*currency, price);
  HandOver(call, ware.Int("reward_groupId"), count);
}

/// One episode, or all of a chapter; only those that are still locked cost anything.
void BuyStories(Call& call, const Row& ware) {
  bool has_opened = false;
  for (const Row* episode :
       RowsOf("ArchiveShopItemTable").Where("EventScenarioChapterId", ware.Int("EventScenarioChapterId"))) {
    const int id = episode->Int("EventScenarioId");
    // A ware that names no episode falls back to `id` and so matches each one in the chapter; a
    // ware that names one skips the others.
    if (id == 0 || ware.Int("EventScenarioId", id) != id) continue;
    Json& status = call.User()["scenario_status"]["event"];
    // An episode that was already unlocked is left before the payment, so it is not charged again.
    if (!AddOnce(status["unlocked_ids"], id)) continue;
    AddOnce(status["unread_ids"], id);
    AddOnce(status["archived_ids"], id);
    call.ledger.Pay(ware.Int("ConsumeItemId"), episode->Int("Price"));
    has_opened = true;
  }
  // If nothing new was opened, the purchase is refused instead of being answered as a success.
  RefuseUnless(has_opened);
  call.answer.Set("scenario_status", call.User()["scenario_status"]);
}

// A ware with a chapter is charged by BuyStories, episode by episode; any other costs its price
// times the count. The stock and the rewards are handled alike for both.
void BuyOldWare(Call& call) {
  const Row& ware = RowOf("ArchiveShopItemTable", call.body.Get<int>("archive_shop_item_id"));
  const int count = CountAskedFor(call);
  call.answer.Set("archive_shop", TakeFromStock(call, "archive_shop", "archive_shop_item_id", count));
  if (ware.Int("EventScenarioChapterId") != 0) {
    BuyStories(call, ware);
  } else {
    call.ledger.Pay(ware.Int("ConsumeItemId"), std::int64_t{count} * ware.Int("Price"));
  }
  HandOver(call, ware.Int("RewardGroupId"), count);
}

/// Some shops fill their shelves each month; all of them have by then what is new in this world.
void Restock(Call& call) {
  // The mark carries the year and month of the game day, such as "restock 2026-12", so the daily
  // call does its work only once in a month.
  if (!call.Player().FirstTime(GameDay(call.now).ToString("'restock' yyyy-MM"))) return;
  const Json fresh = call.Player().FreshHome();
  const auto restock = [&](const char* list, const char* key, auto is_monthly) {
    Json::ItemList& shelf = call.User()[list].Items();
    for (const Json& full : fresh["user"][list].Items()) {
      // Searched anew for each ware, because push_back may move the shelf and leave older
      // iterators dangling.
      const auto sale = std::ranges::find(shelf, full[key], [&](const Json& each) { return each[key]; });
      // A ware the player lacks is added in either shop. One he has is replaced as a whole, its
      // limit included, only if it is monthly; otherwise what he has used up stays used up.
      if (sale == shelf.end()) {
        shelf.push_back(full);
      } else if (is_monthly(full.Get<int>(key))) {
        *sale = full;
      }
    }
  };
  restock("item_shop", "shop_item_id",
          [](int ware) { return RowOf("ItemShopTable", ware).Int("shop_id") <= kLastMonthlyShop; });
  restock("archive_shop", "archive_shop_item_id", [](int) { return false; });
}

/// Things that were sold or found here, and that nothing takes.
void ExchangeUseless(Call& call) {
  constexpr int kKeyForTwo = 10413, kStoryKey = 16, kWhiteWool = 705, kOldTowerKey = 14000;
  call.ledger.Exchange(kKeyForTwo, kStoryKey);
  call.ledger.Exchange(kWhiteWool, kOldTowerKey);
}

// Works out the gain and pays for it in the switch, then adds TP and MP in one place below. An
// unknown type leaves both at zero and is refused there.
void Recover(Call& call) {
  enum { kPotion = 1, kStonesForMp, kStonesForTp };
  constexpr int kRestoresTp = 301, kRestoresMp = 302;
  const int whole_tp = call.ledger.Params().Get<int>("stamina_tp_recover_max");
  int tp = 0, mp = 0;
  switch (call.body.Get<int>("type")) {
    case kPotion: {
      const int item = call.body.Get<int>("item"), count = CountAskedFor(call);
      // An item may have several effects; their gains add up, so one item can restore both TP and
      // MP.
      for (const Row* effect : RowsOf("ItemEffectTable").Where("id", item)) {
        const float value = effect->Float("effect_value");
        // The value is a percentage of the full TP, cut to a whole number for one item before it
        // is multiplied. With 150 TP and a value of 25, one gives 37 and two give 74, not 75.
        if (effect->Int("effect_type") == kRestoresTp)
          tp += count * static_cast<int>(value * static_cast<float>(whole_tp) / 100);
        if (effect->Int("effect_type") == kRestoresMp) mp += count * static_cast<int>(value);
      }
      call.ledger.Pay(item, count);
      break;
    }
    case kStonesForMp:
      mp = CountAskedFor(call, "mp");
      call.ledger.Pay(kFreeStones, mp * Global("NeedMana_Recovery_MP"));
      break;
    case kStonesForTp:
      // The gain is the full amount, whatever the player still has, at one fixed price.
      tp = whole_tp;
      call.ledger.Pay(kFreeStones, Global("NeedMana_Recovery_TP"));
      break;
  }
  // Also refuses an item whose effects restore neither TP nor MP.
  RefuseUnless(tp > 0 || mp > 0);
  if (tp > 0) call.ledger.AddTp(tp);
  if (mp > 0) call.ledger.AddMp(mp);
  call.answer.Set("params", call.ledger.Params());
  call.answer.Set("items", call.ledger.ChangedItems());
}

const Rules registered{
    EachDay(Restock),
    Before("game/home", ExchangeUseless),
    {"game/itemBuy", BuyWare, Rule::kOwnAnswer},
    {"game/archiveItemBuy", BuyOldWare, Rule::kOwnAnswer},
    {"game/staminaRecover", Recover, Rule::kOwnAnswer},
};

}  // namespace
}  // namespace velumen::sample
