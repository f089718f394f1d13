// The party's pot. It stands in the home answer's user; what it holds is told by how long it cooks.

#include <algorithm>

#include "engine/values/Strings.h"
#include "sample/server/Calendar.h"
#include "sample/server/Questions.h"
#include "sample/server/books/Rows.h"
#include "sample/server/rules/cooking/Kitchen.h"

namespace velumen::sample {
namespace {

enum PotStatus { kCold, kCooking, kDone };

constexpr int kPotItem = 28, kServingsOfAPot = 12, kPotsAMonth = 2;
constexpr int kMostGuests = 5, kAffectionPerServing = 30;
constexpr char kPotKey[] = "cooking_data_party_mode", kDishKey[] = "cooking_result_party_mode";
constexpr char kReleased[] = "cooking_party_mode_released_flag";

int PartyNumber(std::string_view name) {
  return RowsOf("CookingGlobalTable").Where("name", name).at(0)->Int("value");
}

Json& PotOf(const Call& call) { return call.User()[kPotKey]; }

int ThisMonth(const Call& call) { return GameDay(call.now).Year() * 12 + GameDay(call.now).Month(); }

int PotsLeft(Call& call) {
  const Json& kitchen = KitchenOf(call);
  return kPotsAMonth -
         (kitchen.Get("pots_month", 0) == ThisMonth(call) ? kitchen.Get<int>("pots_bought") : 0);
}

Json PartyDishOf(Call& call) {
  const Json* dish = KitchenOf(call).Find(kDishKey);
  return dish ? *dish : Json::Object();
}

void TellParty(Call& call) {
  Json affections = Json::Object();
  for (const Json& guest : KitchenOf(call)["cooking_char_info"].Items())
    affections.Set(guest["char_id"].ToText(), guest["affection"]);
  call.answer.Set(kPotKey, PotOf(call));
  call.answer.Set(kDishKey, PartyDishOf(call));
  call.answer.Set("cookware_party_mode",
                  Json::Array({Json::Object({{"item_id", kPotItem}, {"limit", PotsLeft(call)}})}));
  call.answer.Set("cooking_char_affections", affections);
}

void OpenParty(Call& call) {
  TellParty(call);
  const Json levels = LevelsOfRaisedLimit(call);
  call.answer.Set("max_up_info", Json::Object({{"affection", levels}}));
  call.answer.Set("items", call.User()["items"]);
  call.answer.Set("cooking_party_mode_help_flag",
                  !IsSampleAccount(call) && call.Player().FirstTime("party cooking help"));
}

/// Asked again, because the answer was lost, it finds the new pot there and takes nothing.
void BuyPot(Call& call) {
  RefuseUnless(call.User().Get(kReleased, false) && call.body.Get<int>("item_id") == kPotItem);
  if (const int servings = PotOf(call).Get("endurance_value", 0); servings != kServingsOfAPot) {
    const int left = PotsLeft(call);
    RefuseUnless(servings == 0 && left > 0);
    call.ledger.Pay(kCoins, PartyNumber("cauldronPrice"));
    KitchenOf(call).Set("pots_month", ThisMonth(call));
    KitchenOf(call).Set("pots_bought", kPotsAMonth - left + 1);
    PotOf(call).Set("cookware_id", kPotItem);
    PotOf(call).Set("endurance_value", kServingsOfAPot);
  }
  for (Json* told : {&call.User(), &call.answer})
    told->Set("cooking_party_mode_cookware_already_bought_flag", true);
  TellParty(call);
  call.answer.Set("items", call.User()["items"]);
}

void StartPot(Call& call) {
  constexpr const char* kPointsByRarity[] = {"points_n", "points_r", "points_sr"};
  // Asked again, because the answer was lost: the pot that cooks is the answer.
  if (PotOf(call).Get("status", 0) == kCooking) return void(call.answer.Set(kPotKey, PotOf(call)));
  RefuseUnless(PotOf(call).Get("status", 0) == kCold);
  std::int64_t value = 0;
  std::vector<int> ingredients;
  for (const auto& [key, number] : call.body["ingredients"].Members()) {
    const int id = RowOf("CookingIngredientTable", TryParseInt(key).value_or(0)).Id(),
              count = number.As<int>();
    call.ledger.Pay(id, count);
    value += std::int64_t{count} *
             PartyNumber(kPointsByRarity[std::clamp(RowOf("ItemTable", id).Int("rarity"), 1, 3) - 1]);
    ingredients.insert(ingredients.end(), std::min(count, 200), id);
  }
  const auto servings =
      std::min<std::int64_t>(value / PartyNumber("oneServingsNum"), PotOf(call).Get("endurance_value", 0));
  RefuseUnless(servings > 0);
  KitchenOf(call).Set("party_taste", TasteOf(ingredients));
  PotOf(call).Set("status", kCooking);
  PotOf(call).Set("start_time", call.now.ToString());
  PotOf(call).Set(
      "finish_time",
      call.now.AddMinutes(static_cast<double>(servings * PartyNumber("oneServingsMinutes"))).ToString());
  call.answer.Set(kPotKey, PotOf(call));
}

/// The dish stays until it is served, however often it is fetched.
void FetchDish(Call& call) {
  constexpr int kSavoury = 5;
  Json& pot = PotOf(call);
  RefuseUnless(pot.Get("status", 0) != kCold && pot.Get<DateTime>("finish_time") <= call.now);
  if (pot.Get<int>("status") == kCooking) {
    const TimeSpan cooked = pot.Get<DateTime>("finish_time") - pot.Get<DateTime>("start_time");
    const int servings = static_cast<int>(cooked.TotalMinutes()) / PartyNumber("oneServingsMinutes");
    pot.Set("status", kDone);
    pot.Set("endurance_value", std::max(0, pot.Get<int>("endurance_value") - servings));
    const int taste = KitchenOf(call).Get("party_taste", kSavoury);
    KitchenOf(call).Set(
        kDishKey,
        Json::Object({{"food_id", PartyNumber("id")}, {"food_taste", taste}, {"food_count", servings}}));
  }
  TellParty(call);
}

/// The guests share all servings.
void ServeParty(Call& call) {
  if (PotOf(call).Get("status", 0) == kCold) return RepeatMealAnswer(call, "last_party");
  std::vector<int> guests = call.body.Get<std::vector<int>>("char_ids");
  std::ranges::sort(guests);
  const int servings = PartyDishOf(call).Get("food_count", 0), count = static_cast<int>(guests.size());
  // A dish without servings takes one guest, or the pot would never be free again.
  RefuseUnless(PotOf(call).Get("status", 0) == kDone && count > 0 &&
               count <= std::clamp(servings, 1, kMostGuests));
  RefuseUnless(std::ranges::adjacent_find(guests) == guests.end());

  Json before = Json::Object(), after = Json::Object(), voices = Json::Object();
  for (const int guest : guests) {
    const Fondness rise = RaiseAffection(call, guest, kAffectionPerServing * servings / count);
    before.Set(std::to_string(guest), rise.before);
    after.Set(std::to_string(guest), rise.after);
    if (!rise.voices.empty()) voices.Set(std::to_string(guest), rise.voices);
  }
  PotOf(call).Set("status", kCold);
  call.answer.Set(kDishKey, PartyDishOf(call));
  KitchenOf(call).Remove(kDishKey);
  call.answer.Set("before_affections", before);
  call.answer.Set("after_affections", after);
  call.answer.Set("unlock_voice_ids", voices);
  WriteAffectionStories(call);
  call.ledger.Write(call.answer);
  KeepMealAnswer(call, "last_party");
  call.ledger.Count({IraiType::cooking});
}

void ReleaseParty(Call& call) {
  if (!call.User().Get(kReleased, false) &&
      call.User()["params"].Get<int>("rank") >= PartyNumber("releaseLevel"))
    call.User().Set(kReleased, true);
}

const Rules registered{
    {"game/cookingPartyModeInfo", OpenParty, Rule::kOwnAnswer},
    {"game/cookingPartyModeCookwareBuy", BuyPot, Rule::kOwnAnswer},
    {"game/cookingPartyModeStart", StartPot, Rule::kOwnAnswer},
    {"game/cookingPartyModeEnd", FetchDish, Rule::kOwnAnswer},
    {"game/eatPartyModeCookedFood", ServeParty, Rule::kOwnAnswer},
    Before("game/home", ReleaseParty),
};

}  // namespace
}  // namespace velumen::sample
