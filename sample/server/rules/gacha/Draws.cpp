/*
 * Lists the draws a player may use, takes the price and hands out the cards, either at once or
 * after he has chosen one of them. OfferOf works out from the tables, the time and the player's
 * own counts what a button gives now; ListDraws and PayForDraw both go by it, so the list and the
 * payment follow the same limits. A paid offer passes on to DrawCards and GiveCards, and an open
 * choice waits in the player's state between its two requests. The tutorial's draw has a path of
 * its own that takes no payment and keeps its cards apart until KeepFirst hands them over.
 */
#include <algorithm>

#include "engine/values/Random.h"
#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"
#include "sample/server/books/Rows.h"
#include "sample/server/rules/gacha/Odds.h"

namespace velumen::sample {
namespace {

// The player's "gacha" holds: "count ID" and "day ID", how often and when a button was last drawn; "opened",
// the targets of the selective draw; "offer", the cards among which he has to choose; "kept", the last
// choice.

constexpr int kTutorialKind = 6, kBeginnersKind = 7, kBeginnersDays = 28;
constexpr int kPointTab = 2;
constexpr int kSelectiveDraw = 15, kSelectiveTicket = 35;
// Ids of "GachaTable". Their order matters: ListDraws tags the first one 1 and the others 2.
constexpr int kTargets[] = {16, 17, 18};
/// A draw may fill the room for cards this far beyond its size.
constexpr int kSpareRoom = 100;

Json& DrawState(Call& call) { return call.Player().Kept("gacha"); }
std::string KeyOf(const char* what, const Row& button) { return what + (" " + std::to_string(button.Id())); }

bool IsOpened(Call& call, int target) {
  return std::ranges::count(DrawState(call).Get("opened", std::vector<int>()), target) > 0;
}

// Relies on the order of the TutorialStatus values: each one below AfterDraw counts as the
// tutorial.
bool IsInTutorial(Call& call) {
  return call.User().Get<TutorialStatus>("force_tutorial_status") < TutorialStatus::AfterDraw;
}

// The order of the checks matters. Targets go by whether they were opened and beginners' draws by
// the player's first day, so neither reaches the check of the draw's own period at the end.
bool IsOnOffer(Call& call, const Row& draw) {
  const int kind = draw.Int("flag_type");
  // Both must hold or the draw is off: in the tutorial no other kind is on offer, and after it
  // this kind is gone.
  if (IsInTutorial(call) || kind == kTutorialKind) return IsInTutorial(call) && kind == kTutorialKind;
  if (std::ranges::count(kTargets, draw.Id())) return IsOpened(call, draw.Id());
  if (kind == kBeginnersKind)
    return call.now < call.User()["data"].Get<DateTime>("play_start_day").AddDays(kBeginnersDays);
  return DrawPeriod::Of(draw, call.now).Holds(call.now);
}

// The held cards are passed on only for a button with the flag; for other buttons the list stays
// empty.
DrawPool PoolOf(Call& call, const Row& button) {
  std::vector<int> held;
  if (button.Int("only_unowned_gacha_flag")) {
    for (const Json& card : call.User()["character_cards"]["cards"].Items())
      held.push_back(card.Get<int>("card_id"));
  }
  return {button.Int("gacha_id"), call.now, held};
}

/// What the button gives this player now; none if it is used up.
std::optional<DrawOffer> OfferOf(Call& call, const Row& button) {
  const Row& draw = RowOf("GachaTable", button.Int("gacha_id"));
  const std::vector<DrawOffer> steps = DrawOffer::Of(button);
  // Without this check an empty list of steps would make the remainder below divide by zero.
  if (steps.empty() || !IsOnOffer(call, draw)) return {};
  const std::size_t count = DrawState(call).Get(KeyOf("count", button), 0);
  // An odd step_type, or a beginners' draw, stops after its last step; the others start again from
  // the first. With three steps and four draws made, a button that goes round is at steps[4 % 3],
  // its second step, while one that ends was used up after the third draw.
  const bool ends = button.Int("step_type") % 2 == 1 || draw.Int("flag_type") == kBeginnersKind;
  if (ends && count >= steps.size()) return {};
  const DrawOffer offer = steps[count % steps.size()];
  // The stored day is a game day, so the button comes back when the game day changes and not 24
  // hours after the draw. One that was never drawn reads as DateTime::Min and passes.
  if (offer.IsDaily() && DrawState(call).Get(KeyOf("day", button), DateTime::Min()) >= GameDay(call.now))
    return {};
  // A button for unowned cards disappears once the pool can no longer fill its offer.
  if (button.Int("only_unowned_gacha_flag") && !PoolOf(call, button).Serves(offer)) return {};
  return offer;
}

Json Written(const DrawOffer& offer, DateTime now) {
  const Row &button = *offer.button, &price = *offer.price;
  Json json = Json::Object({{"id", button.Id()},
                            {"cost_item_id", price.Int("cost_item")},
                            {"cost_count", price.Int("cost_count")},
                            {"card_count", offer.CardCount()},
                            {"color", button.Int("color")},
                            {"button_name", button.Text("button_name")},
                            {"kakutei_type", offer.Promise()}});
  // The fields from here on are written only if the tables have them, so a plain button has none
  // of them.
  if (price.Has("step")) {
    json.Set("step", price.Int("step"));
    json.Set("max_step", DrawOffer::Of(button).size());
    json.Set("text", price.Text("text"));
  }
  if (button.Has("priority_cost_item_id")) {
    json.Set("priority_cost_item_id", button.Int("priority_cost_item_id"));
    json.Set("priority_color", button.Int("priority_color"));
  }
  if (price.Has("slips")) {
    const DrawPeriod period = DrawPeriod::Of(RowOf("GachaTable", button.Int("gacha_id")), now);
    json.Set("lottery_reward",
             Json::Object({{"start_time", period.first.ToString()}, {"end_time", period.last.ToString()}}));
  }
  return json;
}

void ListDraws(Call& call) {
  Json draws = Json::Object(), targets = Json::Array(), selective = Json::Array();
  for (const Row& button : RowsOf("GachaButtonTable")) {
    const std::optional<DrawOffer> offer = OfferOf(call, button);
    if (!offer) continue;
    // Buttons of one draw share a list under its id. The list is made with the first button on
    // offer, so a draw without such a button does not appear at all.
    const std::string& id = button.Text("gacha_id");
    (draws.Has(id) ? draws[id] : draws.Set(id, Json::Array())).Add(Written(*offer, call.now));
  }
  for (const int id : kTargets) {
    targets.Add(Json::Object(
        {{"gacha_title_id", id}, {"tag", id == kTargets[0] ? 1 : 2}, {"opened", IsOpened(call, id)}}));
  }
  if (!IsInTutorial(call)) {
    selective.Add(Json::Object({{"selection_gacha_id", kSelectiveDraw},
                                {"open_item_id", kSelectiveTicket},
                                {"open_item_count", 1},
                                {"target_gacha_titles", targets}}));
  }
  // Kept in the home data, where OpenTarget picks up both lists again for its own answer.
  call.Player().Home().Set("gachas", draws);
  call.Player().Home().Set("selection_gachas", selective);
}

// ---- Drawing ----

bool HasRoomForCard(Call& call) {
  // With max_character_cards at 200 the room is 300, unless MAX_HasCard is lower.
  const int room =
      std::min(call.User()["params"].Get<int>("max_character_cards") + kSpareRoom, Global("MAX_HasCard"));
  return std::cmp_less(call.User()["character_cards"]["cards"].Size(), room);
}

/// Takes the price, gives what comes on top, and moves on to the next step.
DrawOffer PayForDraw(Call& call, bool offers_choice) {
  const Row& button = RowOf("GachaButtonTable", call.body.Get<int>("id"));
  const std::optional<DrawOffer> offer = OfferOf(call, button);
  RefuseUnless(offer.has_value(), Status::OfferOver);
  // Room for a single card is enough here, as GiveCards sends the rest to the present box. The
  // last condition keeps a button that offers a choice from being used through the plain request,
  // and the other way round.
  RefuseUnless(!IsInTutorial(call) && HasRoomForCard(call) &&
               (button.Int("select_gacha_flag") == 1) == offers_choice);

  const int ticket = button.Int("priority_cost_item_id", -1);
  // The request of a choice cannot name the ticket.
  const int named = call.body.Get("priority_cost_item_id",
                                  offers_choice && ticket > 0 && call.ledger.Held(ticket) > 0 ? ticket : -1);
  // A button without a ticket has -1 here, so naming any ticket for it is refused.
  RefuseUnless(named == -1 || named == ticket);
  if (named == -1) {
    call.ledger.Pay(offer->price->Int("cost_item"), offer->price->Int("cost_count"));
  } else {
    // One ticket pays for the whole offer, whatever its cost_count.
    call.ledger.Pay(ticket, 1);
  }
  // The answer has one place for a bonus, so with several in the group the last is the one it
  // tells of.
  for (const Reward& bonus : call.ledger.GiveGroup(button.Int("reward_group_id"))) {
    call.answer.Set("gacha_reward_count", bonus.count);
    call.answer.Set("gacha_reward_item_id", bonus.id);
  }
  // Raised only after `offer` was picked: the caller gets the step that was paid for, and the next
  // request finds the one after it.
  DrawState(call).Set(KeyOf("count", button), DrawState(call).Get(KeyOf("count", button), 0) + 1);
  DrawState(call).Set(KeyOf("day", button), GameDay(call.now).ToString());
  if (RowOf("GachaTable", button.Int("gacha_id")).Int("gacha_tab") == kPointTab)
    call.ledger.Count({IraiType::point_gacha});
  return *offer;
}

std::vector<int> DrawCards(Call& call, const DrawOffer& offer, bool each_once) {
  // One pool serves the whole draw, so a card removed after one place stays out for the later
  // ones. The odds are asked for each place, as they may differ between places.
  DrawPool pool = PoolOf(call, *offer.button);
  std::vector<int> cards;
  for (int place = 0; place < offer.CardCount(); ++place) {
    cards.push_back(pool.Draw(offer.Odds(place), call.dice));
    if (each_once) pool.Remove(cards.back());
  }
  return cards;
}

/// The answer lists them all; those without room wait in the present box.
Json GiveCards(Call& call, const std::vector<int>& ids) {
  Json cards = Json::Array();
  for (const int id : ids) {
    // Asked again for each card, before it is added. With a room of 300 and 298 cards held, a draw
    // of ten keeps two and sends eight to the present box.
    const bool fits = HasRoomForCard(call);
    Json& card = call.ledger.AddCard(id);
    if (!fits) card.Set("lock", false);
    // Has to come before RemoveCard, which takes away the entry that `card` refers to.
    cards.Add(card);
    if (fits) continue;
    call.ledger.RemoveCard(card.Get<int>("row_id"));
    call.ledger.SendPresent({RewardType::partnerKyara, id}, "放不下的夥伴卡");
  }
  return Json::Object({{"count", ids.size()}, {"cards", cards}});
}

// Picks a slip by weight: each rate is taken off the roll until it falls below zero. With rates
// 70, 20 and 10, a roll of 75 leaves 5 after the first slip and -15 after the second, which is
// drawn. The roll must start below the total, or no slip would be found.
void AddFortuneSlip(Call& call, int group) {
  const std::vector<const Row*> slips = RowsOf("RewardLotteryTable").Where("reward_lottery_group_id", group);
  int total = 0;
  for (const Row* slip : slips) total += slip->Int("lottery_rate");
  // Also refuses a group without slips.
  RefuseUnless(total > 0);
  int left = call.dice.Range(0, total);
  const Row& slip =
      **std::ranges::find_if(slips, [&](const Row* row) { return (left -= row->Int("lottery_rate")) < 0; });
  call.ledger.SendGroup(slip.Int("reward_group_id"), "籤上的禮物");
  call.answer.Set("lottery_reward",
                  Json::Object({{"lottery_id", slip.Id()},
                                {"lottery_box_presents", ToJson(RewardsOf(slip.Int("reward_group_id")))}}));
}

void Roll(Call& call) {
  const DrawOffer offer = PayForDraw(call, /*offers_choice=*/false);
  call.answer.Set("result",
                  GiveCards(call, DrawCards(call, offer, offer.button->Int("only_unowned_gacha_flag"))));
  if (offer.price->Has("slips")) AddFortuneSlip(call, offer.price->Int("slips"));
  call.ledger.Write(call.answer);
  Json too_many = Json::Array();
  // Looked up in the answer itself, so this has to follow the ledger's Write. Without such
  // presents the client still gets an empty list.
  if (const Json* presents = call.answer.Find("item_max_presents")) {
    for (const Json& present : presents->Items()) too_many.Add(present["item"]);
  }
  call.answer.Set("box_presents", too_many);
}

// ---- Choosing: a request that is sent again finds what the first has done ----

void OfferChoice(Call& call) {
  // As long as an offer is open nothing more is paid, and the same cards are shown whichever
  // button is named.
  if (!DrawState(call).Has("offer")) {
    const DrawOffer offer = PayForDraw(call, /*offers_choice=*/true);
    DrawState(call).Set("offer", DrawCards(call, offer, /*each_once=*/true));
  }
  call.answer.Set("card_ids", DrawState(call)["offer"]);
  call.answer.Set("items", call.User()["items"]);
}

void KeepChoice(Call& call) {
  const int id = call.body.Get<int>("card_id");
  if (DrawState(call).Has("offer")) {
    RefuseUnless(std::ranges::count(DrawState(call).Get<std::vector<int>>("offer"), id) > 0);
    // Room is judged now and not when the offer was paid, so the chosen card may still end up in
    // the present box.
    const Json result = GiveCards(call, {id});
    DrawState(call).Set("kept", result);
    DrawState(call).Remove("offer");
  }
  const Json* kept = DrawState(call).Find("kept");
  // Reached by first and repeated requests alike. A repeat finds no offer and passes only if it
  // names the card that was kept last.
  RefuseUnless(kept && (*kept)["cards"][0].Get<int>("card_id") == id);
  call.answer.Set("result", *kept);
}

// Brings back a choice left open at an earlier visit; the offer has no end of its own and waits
// until KeepChoice removes it.
void RemindOfChoice(Call& call) {
  if (!DrawState(call).Has("offer")) return;
  call.answer.Set("select_gacha_card_ids", DrawState(call)["offer"]);
  call.answer.Set("character_card_album", call.User()["character_card_album"]);
}

void OpenTarget(Call& call) {
  const int target = call.body.Get<int>("target_gacha_title_id");
  RefuseUnless(call.body.Get<int>("selection_gacha_title_id") == kSelectiveDraw &&
               std::ranges::count(kTargets, target));
  // A target that is already open costs no second ticket; the request just gets the current lists
  // again.
  if (!IsOpened(call, target)) {
    call.ledger.Pay(kSelectiveTicket, 1);
    std::vector<int> opened = DrawState(call).Get("opened", std::vector<int>());
    opened.push_back(target);
    DrawState(call).Set("opened", opened);
  }
  // The lists made for the home page do not yet hold the buttons of the new target.
  ListDraws(call);
  for (const char* key : {"gachas", "selection_gachas"}) call.answer.Set(key, call.Player().Home()[key]);
  for (const char* key : {"items", "item_shop"}) call.answer.Set(key, call.User()[key]);
}

// ---- The first draw: its cards are the player's only once he is content ----

Json& FirstDraw(Call& call) {
  // The sample's cards are copied into the player's state once. Later calls return that same
  // entry, so what RollFirst changes in it is what KeepFirst hands over.
  if (!DrawState(call).Has("first"))
    DrawState(call).Set("first", SampleAnswer("tutorialGachaRoll", call.now).value()["result"]);
  return DrawState(call)["first"];
}

/// The first is that of the sample file. Each further one has other cards of the same rarities.
void RollFirst(Call& call) {
  // Has to be settled before FirstDraw is called, which creates "first" and would make the very
  // first roll look like a redraw. In all other cases the stored cards are answered unchanged.
  const bool is_redraw =
      DrawState(call).Has("first") && !call.body.Get("save_data_flag", false) && IsInTutorial(call);
  if (is_redraw) {
    DrawPool pool(10000, call.now);
    for (Json& card : FirstDraw(call)["cards"].Items()) {
      std::array<int, 4> odds{};
      // All the weight goes to the old card's rarity: rarity 3 gives {0, 0, 1, 0}. A rarity
      // outside 1 to 4 makes at() throw.
      odds.at(RowOf("CharacterCardTable", card.Get<int>("card_id")).Int("rarity") - 1) = 1;
      const Row& other = RowOf("CharacterCardTable", pool.Draw(odds, call.dice));
      // The first party needs different characters.
      for (const Row* same : RowsOf("CharacterCardTable").Where("chara_id", other.Int("chara_id")))
        pool.Remove(same->Id());
      // The row_id stays as it was, and KeepFirst builds the party from these row ids.
      card.Set("card_id", other.Id());
      card.Set("max_level", other.Int("max_level"));
      card.Set("commu_bonus_rates", other.Ints("bonus_rate"));
    }
  }
  call.answer.Set("result", FirstDraw(call));
}

/// The rarest card stands at home and leads the first run; the next four are the first party.
void KeepFirst(Call& call) {
  // A repeat after the tutorial must not replace the cards the player has by then.
  if (!IsInTutorial(call)) return;
  Json cards = FirstDraw(call)["cards"];
  Json& user = call.User();
  user["character_cards"].Set("cards", cards);
  for (const Json& card : cards.Items()) {
    user["character_card_album"].Add(
        Json::Object({{"card_id", card["card_id"]}, {"created_time", card["get_time"]}}));
  }
  // `cards` is a copy, and the player's box was filled from it above, so the box keeps the order
  // of the draw. Equal max_level values keep that order too, as the sort is stable.
  std::ranges::stable_sort(cards.Items(), std::greater(),
                           [](const Json& card) { return card.Get<int>("max_level"); });
  for (const char* key : {"user_scenario_card_id", "home_card_id", "lend_card_id"})
    user["training_data"].Set(key, cards[0]["row_id"]);
  Json& party = user["training_parties"][0]["cards"];
  // Place 0 takes cards[1], since cards[0] is the leader; there must be one card more than the
  // party has places.
  for (std::size_t place = 0; place < party.Size(); ++place) party[place] = cards[place + 1]["row_id"];
  // Ends the tutorial for IsInTutorial: redraws stop, and the ordinary draws come on offer.
  user.Set("force_tutorial_status", TutorialStatus::AfterDraw);
}

// ListDraws runs before the home request so that the lists are up to date when its answer is made.
const Rules registered{
    Before("game/home", ListDraws),
    After("game/login", RemindOfChoice),
    {"game/gachaRoll", Roll, Rule::kOwnAnswer},
    {"game/selectGachaRoll", OfferChoice, Rule::kOwnAnswer},
    {"game/selectGachaReflect", KeepChoice, Rule::kOwnAnswer},
    {"game/gachaOpen", OpenTarget, Rule::kOwnAnswer},
    {"game/tutorialGachaRoll", RollFirst},
    {"game/tutorialGachaReflect", KeepFirst},
};

}  // namespace

}  // namespace velumen::sample
