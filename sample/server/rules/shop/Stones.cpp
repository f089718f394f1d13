// What costs money. The player's "mana_shop" is the shelf; `Kept("shop")` has what was bought.

#include <algorithm>

#include "game/data/tables/shops/ManaShopTables.h"
#include "sample/server/Calendar.h"
#include "sample/server/Questions.h"
#include "sample/server/rules/event/Events.h"

namespace velumen::sample {
namespace {

constexpr Status kBadReceipt{200009};
constexpr int kStonesOfTheWicks = 13;
constexpr int kPassDays = 30, kPassFirstGift = 6, kHistoryLength = 50;
constexpr int kAdultAge = 18, kMinorsCredit = 20'000, kNoLimit = -1;

Json& Shelf(Call& call) { return call.User()["mana_shop"]; }

Json::ItemList& ListIn(Json& holder, const char* key) {
  return (holder.Find(key) ? holder[key] : holder.Set(key, Json::Array())).Items();
}

Json* Entry(Json::ItemList& list, const char* key, int id) {
  const auto found = std::ranges::find(list, id, [&](const Json& entry) { return entry.Get<int>(key); });
  return found == list.end() ? nullptr : &*found;
}

ManaShopProductType KindOf(const Row& product) {
  return static_cast<ManaShopProductType>(product.Int("productType"));
}

bool IsLimitedBy(const Row& product, ManaShopLimitTimeType type) {
  return product.Int("limitTimeType") == ToInt(type);
}

/// Whether the player holds an event pass that does some of what this one would. What he still lacks is
/// cheaper alone.
bool IsCovered(Call& call, const Row& event_pass) {
  const ManaShopProductType kind = KindOf(event_pass);
  return (kind != ManaShopProductType::EventPassYakusaiBonus && HoldsPointPass(call)) ||
         (kind != ManaShopProductType::EventPassYakusaiRateAndPtTokkou && HoldsDisasterPass(call));
}

/// Clears away what has run out.
void Tidy(Call& call) {
  Json& shelf = Shelf(call);
  std::erase_if(ListIn(shelf, "valid_passes"),
                [&](const Json& pass) { return pass.Get<DateTime>("expiration_date") <= call.now; });
  std::erase_if(ListIn(shelf, "packs"), [&](const Json& pack) {
    return pack.Get("limit", 1) < 1 || pack.Get("end_time", DateTime::Max()) <= call.now;
  });
}

/// The client pays before it asks, so what must not be bought is not shown.
Json ProductsOnSale(Call& call) {
  Json products = Shelf(call)["items"];
  const int credit = Shelf(call).Get("credit", kNoLimit);
  const DateTime newcomer_until =
      call.User()["data"].Get<DateTime>("play_start_day").Date().AddDays(28).AddHours(4);
  const std::optional<Season> wicks = SeasonAt("stones of the wicks", call.now);
  if (Json* stones = Entry(products.Items(), "shop_item_id", kStonesOfTheWicks); stones && wicks) {
    stones->Set("start_time", wicks->begins.ToString());
    stones->Set("end_time", wicks->ends.AddSeconds(-1).ToString());
  }
  std::erase_if(products.Items(), [&](const Json& entry) {
    const Row& product = RowOf("ManaShopTable", entry.Get<int>("shop_item_id"));
    return (credit >= 0 && product.Int("price") > credit) || (product.Id() == kStonesOfTheWicks && !wicks) ||
           (IsLimitedBy(product, ManaShopLimitTimeType::Event) && IsCovered(call, product)) ||
           (IsLimitedBy(product, ManaShopLimitTimeType::NewUser) && call.now >= newcomer_until);
  });
  std::ranges::sort(products.Items(), {}, [](const Json& entry) { return entry.Get<int>("shop_item_id"); });
  return products;
}

Json PacksOnSale(Call& call) {
  Json packs = Shelf(call)["packs"];
  const int credit = Shelf(call).Get("credit", kNoLimit);
  std::erase_if(packs.Items(), [&](const Json& pack) {
    return credit >= 0 && RowOf("ManaShopTable", pack.Get<int>("shop_pack_id")).Int("price") > credit;
  });
  return packs;
}

void ShowShelf(Call& call) {
  Tidy(call);
  Json& shown = call.answer.Set("mana_shop", Shelf(call));
  shown.Set("items", ProductsOnSale(call));
  shown.Set("packs", PacksOnSale(call));
}

// ---- Age ----

/// A minor's limit ends once he is of age. Who gave his birthday before it was kept is asked for it again.
void LookAtAge(Call& call) {
  if (Shelf(call).Get("credit", kNoLimit) == kNoLimit) return;
  if (const Json* birthday = call.Player().Kept("shop").Find("birthday")) {
    if (birthday->As<DateTime>().AddYears(kAdultAge) <= call.now) Shelf(call).Set("credit", kNoLimit);
  } else {
    call.User()["data"].Set("purchase_birthdate_set", false);
  }
}

void NoteBirthday(Call& call) {
  if (!call.body.Has("purchase_birthdate")) return;
  const DateTime birthday = call.body.Get<DateTime>("purchase_birthdate");
  call.Player().Kept("shop").Set("birthday", birthday.ToString());
  call.User()["data"].Set("purchase_birthdate_set", true);
  if (Shelf(call).Get("credit", kNoLimit) == kNoLimit) Shelf(call).Set("credit", kMinorsCredit);
  LookAtAge(call);
  call.answer.Set("credit", Shelf(call)["credit"]);
}

// ---- Packs ----

/// Puts the next pack of that kind ("rankup", "archive") on sale, and names the one after it.
void OfferNextPack(Call& call, const std::string& kind) {
  const bool by_rank = kind == "rankup";
  const Row& pack = RowOf("ManaShopPackTable", Shelf(call)["next_packs"][kind].Get<int>("shop_pack_id"));
  const Json offer = Json::Object({{"shop_pack_id", pack.Id()},
                                   {"limit", 1},
                                   {"rankup", by_rank ? 1 : 0},
                                   {"start_time", call.now.ToString()},
                                   {"end_time", call.now.AddMinutes(pack.Int("SalesPeriod")).ToString()}});
  ListIn(Shelf(call), "packs").push_back(offer);
  ListIn(call.User(), "first_time_purchasable_packs").push_back(offer);

  Json& next_packs = Shelf(call)["next_packs"];
  const Row* next = RowsOf("ManaShopPackTable").Find(pack.Id() + 1);
  if (!next) return next_packs.Remove(kind);
  next_packs[kind].Set("shop_pack_id", next->Id());
  next_packs[kind].Set(by_rank ? "rank" : "remaining_login_day", next->Int(by_rank ? "Rank" : "Interval"));
}

void OfferPacks(Call& call) {
  Tidy(call);
  if (call.User().Get<TutorialStatus>("force_tutorial_status") < TutorialStatus::End) return;
  const int rank = call.User()["params"].Get<int>("rank");
  const auto next = [&](const char* kind) { return Shelf(call)["next_packs"].Find(kind); };
  while (next("rankup") && next("rankup")->Get<int>("rank") <= rank) OfferNextPack(call, "rankup");
  if (next("archive") && next("archive")->Get<int>("remaining_login_day") <= 0)
    OfferNextPack(call, "archive");
}

void ForgetAnnouncedPacks(Call& call) { call.User().Remove("first_time_purchasable_packs"); }

void TurnShopDay(Call& call) {
  const std::string month = GameDay(call.now).ToString("yyyy-MM");
  const std::string last_month = call.Player().Kept("shop").Get("month", "");
  call.Player().Kept("shop").Set("month", month);
  if (last_month.empty()) return;
  if (Json* next = Shelf(call)["next_packs"].Find("archive"))
    next->Set("remaining_login_day", std::max(0, next->Get<int>("remaining_login_day") - 1));
  if (last_month == month) return;
  if (Shelf(call).Get("credit", kNoLimit) >= 0) Shelf(call).Set("credit", kMinorsCredit);
  for (Json& entry : Shelf(call)["items"].Items()) {
    if (entry.Has("limit") &&
        IsLimitedBy(RowOf("ManaShopTable", entry.Get<int>("shop_item_id")), ManaShopLimitTimeType::Monthly))
      entry.Set("limit", 1);
  }
}

// ---- Receipts ----

void GivePass(Call& call, const Row& product) {
  Json::ItemList& passes = ListIn(Shelf(call), "valid_passes");
  Json* pass = Entry(passes, "shop_item_id", product.Id());
  if (!pass) pass = &passes.emplace_back(Json::Object({{"shop_item_id", product.Id()}}));
  const DateTime end = KindOf(product) == ManaShopProductType::BonusPass
                           ? pass->Get("expiration_date", call.now).AddDays(kPassDays)
                           : EventPassEnd(call.now);
  pass->Set("expiration_date", end.ToString());
}

void NotePurchase(Call& call, const Row& product) {
  Json& shelf = Shelf(call);
  for (Json* entry : {Entry(ListIn(shelf, "items"), "shop_item_id", product.Id()),
                      Entry(ListIn(shelf, "packs"), "shop_pack_id", product.Id())}) {
    if (entry && entry->Has("limit")) entry->Set("limit", std::max(0, entry->Get<int>("limit") - 1));
  }
  if (const int credit = shelf.Get("credit", kNoLimit); credit >= 0)
    shelf.Set("credit", std::max(0, credit - product.Int("price")));
  Json& kept = call.Player().Kept("shop");
  kept.Set("total", kept.Get("total", 0) + product.Int("price"));
  Json::ItemList& history = ListIn(kept, "history");
  history.insert(history.begin(), Json::Object({{"purchase_time", call.now.ToString()},
                                                {"product_name", product.Text("name")},
                                                {"charge_mana", product.Int("charge")},
                                                {"free_mana", product.Int("free")}}));
  if (history.size() > kHistoryLength) history.pop_back();
}

/// What is paid is delivered, even if its sale has ended since.
void Deliver(Call& call, const Row& product) {
  using enum ManaShopProductType;
  const ManaShopProductType kind = KindOf(product);
  const auto send = [&](const char* key, int group) {
    if (group != 0) call.answer.Set(key, call.ledger.SendGroup(group, "燈晶鋪的贈品", "謝謝惠顧。"));
  };
  if (product.Int("charge") > 0) call.ledger.GiveItem(kPaidStones, product.Int("charge"));
  if (product.Int("free") > 0) call.ledger.GiveItem(kFreeStones, product.Int("free"));
  if (kind == RankUpPack || kind == ArchivePack) {
    send("pack_presents", RowOf("ManaShopPackTable", product.Id()).Int("RewardGroupId"));
  } else {
    send("bonus_presents", product.Int("bonus_reward_group_id"));
  }
  if (kind >= BonusPass && kind <= EventPassYakusaiBonus) GivePass(call, product);
  if (kind == BonusPass) send("pass_presents", kPassFirstGift);
  NotePurchase(call, product);
}

/// The paper store's proof, or the bare one of a developer's client.
Json ProofIn(const Call& call) {
  const Json receipt = Json::TryParse(call.body.Get("receipt", "")).value_or(Json());
  const Json proof =
      receipt.Has("Payload") ? Json::TryParse(receipt["Payload"].ToText()).value_or(Json()) : receipt;
  RefuseUnless(proof.Find("product_id") && proof.Find("transaction_id"), kBadReceipt);
  RefuseUnless(proof.Get("payer", call.Player().Uid()) == call.Player().Uid(), kBadReceipt);
  RefuseUnless(!call.body.Has("shop_item_id") || call.body["shop_item_id"] == proof["product_id"],
               kBadReceipt);
  return proof;
}

Json StonesHeld(Call& call) {
  return Json::Object({{"2", call.ledger.Held(kFreeStones)}, {"3", call.ledger.Held(kPaidStones)}});
}

void TakeReceipt(Call& call) {
  const Json proof = ProofIn(call);
  Tidy(call);
  if (call.Player().FirstTime("receipt " + proof["transaction_id"].ToText()))
    Deliver(call, RowOf("ManaShopTable", proof.Get<int>("product_id")));
  Tidy(call);
  call.ledger.Write(call.answer);
  // Also for a receipt that comes again, whose first answer may have been lost.
  call.answer.Set("items", StonesHeld(call));
  call.answer.Set("credit", Shelf(call).Get("credit", kNoLimit));
  call.answer.Set("shop_items", ProductsOnSale(call));
  call.answer.Set("shop_packs", PacksOnSale(call));
  call.answer.Set("valid_passes", Shelf(call)["valid_passes"]);
}

/// Nothing can be bought on a top-up page of this world, so it only tells how things stand.
void ComeBackFromTopUp(Call& call) {
  Tidy(call);
  call.answer.Set("present_box", call.User()["present_box"]);
  call.answer.Set("items", StonesHeld(call));
  call.answer.Set("valid_passes", Shelf(call)["valid_passes"]);
}

// The sample account has a past, which stands in the answers' files.

/// Once, or its dates would move on with the clock. Who began before has purchases of his own by now.
void RememberPast(Call& call) {
  if (!IsSampleAccount(call) || !call.Player().FirstTime("past purchases")) return;
  Json::ItemList& history = ListIn(call.Player().Kept("shop"), "history");
  std::ranges::copy(SampleAnswer("manaBuyHistory", call.now).value()["history"].Items(),
                    std::back_inserter(history));
  std::ranges::stable_sort(history, std::greater{},
                           [](const Json& bought) { return bought.Get<DateTime>("purchase_time"); });
  if (history.size() > kHistoryLength) history.resize(kHistoryLength);
}

void TellHistory(Call& call) {
  RememberPast(call);  // the day may have begun before this list was kept
  call.answer.Set("history", ListIn(call.Player().Kept("shop"), "history"));
}

/// Also to somebody without an account, who may need the support most.
void TellTotal(Call& call) {
  call.caller = call.accounts.Find(
      [&](Json& record) { return Account(record, call.now).HasSecret("device", call.device_id); });
  const int past = call.caller && IsSampleAccount(call) ? call.answer.Get<int>("total") : 0;
  call.answer.Set("total", call.caller ? past + call.Player().Kept("shop").Get("total", 0) : 0);
}

const Rules registered{
    EachDay(TurnShopDay),
    EachDay(LookAtAge),
    EachDay(RememberPast),
    Before("game/profileUpdate", NoteBirthday),
    Before("game/home", OfferPacks),
    After("game/home", ForgetAnnouncedPacks),
    {"game/manaShopInfo", ShowShelf, Rule::kOwnAnswer},
    {"game/manaBuy", TakeReceipt, Rule::kOwnAnswer},
    {"game/qooManaBuy", TakeReceipt, Rule::kOwnAnswer},
    {"game/mycardBuyUpdate", ComeBackFromTopUp, Rule::kOwnAnswer},
    {"game/manaBuyHistory", TellHistory, Rule::kOwnAnswer},
    {"game/totalPurchase", TellTotal, Rule::kOpenToAll},
};

}  // namespace
}  // namespace velumen::sample
