#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "engine/values/Json.h"
#include "engine/values/Random.h"
#include "sample/server/Accounts.h"
#include "sample/server/Refusal.h"
#include "sample/server/books/Ledger.h"
#include "sample/server/books/Rows.h"

/// What the game server does with a request. A path without a rule is answered with its file of
/// sample/answers, and nothing changes. A feature's rules stand in a folder of its name in `rules`, and
/// register themselves there:
///
///     void Buy(Call& call) {
///       const Row& ware = RowOf("ItemShopTable", call.body.Get<int>("shop_item_id"));
///       call.ledger.Pay(ware.Int("cost_item"), ware.Int("price"));
///       call.ledger.GiveGroup(ware.Int("reward_groupId"));
///       call.ledger.Write(call.answer);
///     }
///     const Rules registered{{"game/itemBuy", Buy}, EachDay(Restock)};
namespace velumen::sample {

/// How far a new player has come.
enum class TutorialStatus { Begun = 0, AfterDraw = 30, AfterFirstRun = 60, End = 100 };

struct Call {
  const Json& body;
  std::string device_id;
  DateTime now;
  Accounts& accounts;
  RandomSource& dice;  ///< seeded in tests: `Server::SeedDice`, `ScriptDice`
  Json* caller;        ///< the record of who has logged in; null for a path that is open to all
  Json answer;         ///< begins as the path's sample file, or as a bare status if it has none
  Ledger ledger{*this};

  Account Player() const { return {*caller, now}; }
  /// The "user" of the player's home answer: items, cards, parties and so on.
  Json& User() const { return Player().User(); }
};

struct Rule {
  enum Options {
    kPlain = 0,
    kOpenToAll = 1,  ///< else user id and device id must belong together
    kOwnAnswer = 2,  ///< `answer` begins as a bare status although there is a sample file
  };
  enum class When { Asked, Before, After, EachDay, Deed };

  std::string path;
  void (*apply)(Call& call) = nullptr;
  int options = kPlain;
  When when = When::Asked;
  void (*hear)(Call& call, const Deed& deed) = nullptr;
};

// A feature's share in what belongs to all. There may be many of each, and they run in no certain order.

/// Before the path's own rule. For "game/home": change `Player().Home()`, and the answer has it from then on.
inline Rule Before(std::string path, void (*apply)(Call&)) {
  return {.path = std::move(path), .apply = apply, .when = Rule::When::Before};
}
/// After it. For "game/home": add to `answer` what is told this once.
inline Rule After(std::string path, void (*apply)(Call&)) {
  return {.path = std::move(path), .apply = apply, .when = Rule::When::After};
}
/// Before a player's first request of a game day, also of the very first day.
inline Rule EachDay(void (*apply)(Call&)) { return {.apply = apply, .when = Rule::When::EachDay}; }
/// For each deed that is counted, whichever rule counts it.
inline Rule OnDeed(void (*hear)(Call&, const Deed&)) { return {.when = Rule::When::Deed, .hear = hear}; }

/// Registers them, before `main`. A path that has a rule already ends the program.
struct Rules {
  Rules(std::initializer_list<Rule> rules);
};

/// The registered ones of that kind, for that path.
std::vector<Rule> FindRules(Rule::When when, std::string_view path = "");

}  // namespace velumen::sample
