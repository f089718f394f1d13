// A training run: what it costs, its four parts, and the mini character that it makes.

#include <algorithm>

#include "sample/server/Questions.h"
#include "sample/server/Rules.h"
#include "sample/server/rules/cards/Cards.h"
#include "sample/server/rules/daily/Players.h"
#include "sample/server/rules/training/RunEnd.h"

namespace velumen::sample {
namespace {

// A request without "friend_slot_id" is read as this value, and SetSupport then keeps null instead
// of a row.
constexpr int kEmptyPlace = -1;
// The thousands and hundreds of a part's id tell its number: 2216 / 1100 is 2, with 16 left over
// to name the room.
constexpr int kIdsOfAPart = 1100;
constexpr const char* kPartNames[] = {"開場", "中場", "暗場", "謝幕前"};

/// Halfway between the least and the most at the main card's level. The least is what the player saw.
std::vector<int> FirstParams(Call& call) {
  constexpr int kLevelsPerBreak = 5;
  const Row& card = MainCardOfRun(call);
  const int level =
      call.ledger.Card(call.User()["training_data"].Get<int>("user_scenario_card_id")).Get<int>("level");
  // Runs from 0 at level 1 to 1 at the highest level the card can reach. With max_level 40 and
  // release 4 that level is 60, so level 60 gives 59 / 59. The max keeps the divisor from being 0
  // for a card that ends at level 1.
  const float way =
      (level - 1.f) / std::max(1, card.Int("max_level") + kLevelsPerBreak * card.Int("release") - 1);
  // Goes from the first value towards the limit by that share and drops the fraction: from 100 to
  // 201 at half way gives 150.
  const auto at_level = [&](const char* first, const char* limit, std::size_t i) {
    const int from = card.Ints(first).at(i);
    return static_cast<int>(from + (card.Ints(limit).at(i) - from) * way);
  };
  // Copied for its size; the loop overwrites each value with the whole-number mean of the two, so
  // 101 and 106 give 103.
  std::vector<int> params = card.Ints("first_iku_MIN");
  for (std::size_t i = 0; i < params.size(); ++i)
    params[i] =
        (at_level("first_iku_MIN", "limit_iku_MIN", i) + at_level("first_iku_MAX", "limit_iku_MAX", i)) / 2;
  return params;
}

void SetPart(Call& call, int part_no) {
  Json& run = call.User()["training_data"];
  // Checked before anything is written, as the number also picks the name below. Ending part 4
  // without the last flag asks for part 5 and is refused here.
  if (part_no < 1 || part_no > std::ssize(kPartNames)) throw Refusal{Status::BadRequest};
  run.Set("part_no", part_no);
  run.Set("part_id_candidates", std::vector{PartOfRun(call, part_no)});
  run.Set("part_names", Json::Array({kPartNames[part_no - 1]}));
}

// ---- The start ----

/// A spot that is not listed would keep no scores.
void ListSpotsOfRank(Call& call) {
  constexpr int kUsual = 1;
  const int rank = call.User()["params"].Get<int>("rank");
  Json::ItemList& listed = call.Player().Home()["resins"].Items();
  for (const Row& spot : RowsOf("ResinTable")) {
    const bool is_listed =
        std::ranges::any_of(listed, [&](const Json& each) { return each.Get<int>("id") == spot.Id(); });
    // The rank that opens a spot counts as reached. A spot already in the list is passed over, so
    // asking for home again adds nothing twice.
    if (is_listed || spot.Int("type") != kUsual || spot.Int("key_rank") > rank) continue;
    listed.push_back(Json::Object({{"id", spot.Id()}, {"tp_cost", spot.Int("tp_cost")}, {"campaign", 0}}));
  }
}

/// Those that a new rank has opened, once the forced tutorial is over. An account's first answer names none.
void TellNewSpots(Call& call) {
  constexpr int kUsual = 1;
  const int rank = call.User()["params"].Get<int>("rank");
  const bool is_free = call.User().Get<TutorialStatus>("force_tutorial_status") == TutorialStatus::End;
  Json& kept = call.Player().Kept("spots");
  // Without a kept rank this is the present one, which leaves no spot between the two.
  const int told = kept.Get("told_rank", rank);
  // During the forced tutorial the old rank stays, so what opens meanwhile is still news
  // afterwards. With 3 told and rank 5 reached, the spots of ranks 4 and 5 are named once.
  kept.Set("told_rank", is_free ? rank : told);
  Json news = Json::Array();
  for (const Row* spot : RowsOf("ResinTable").Where("type", kUsual)) {
    if (told < spot->Int("key_rank") && spot->Int("key_rank") <= rank) news.Add(spot->Id());
  }
  if (is_free && news.Size() > 0) call.answer.Set("spot", news);
}

/// What home told the player, which a campaign may have lowered.
int TpCost(const Call& call) {
  for (const Json& spot : call.Player().Home()["resins"].Items()) {
    if (spot["id"] == call.body["resin_id"]) return spot.Get<int>("tp_cost");
  }
  // A spot that home does not list costs what its own row says.
  return RowOf("ResinTable", call.body.Get<int>("resin_id")).Int("tp_cost");
}

void Pay(Call& call) {
  call.ledger.PayTp(TpCost(call));
  // One piece for each entry, so an item that is listed twice is paid twice.
  for (const int item : call.body.Get<std::vector<int>>("items")) call.ledger.Pay(item, 1);
  if (const Json* item = call.body.Find("event_item_id")) call.ledger.Pay(item->As<int>(), 1);
}

/// All whom the player follows, and some strangers.
void ListLenders(Call& call) {
  constexpr std::size_t kStrangers = 6;
  std::vector<const Row*> strangers;
  Json& lenders = call.answer.Set("result", Json::Array());
  for (const Row& player : OtherPlayers()) {
    if (Follows(call.User(), player.Text("friend_id"))) {
      lenders.Add(PlayerAsJson(player));
    } else {
      strangers.push_back(&player);
    }
  }
  call.dice.Shuffle(strangers);
  // The shuffle comes first, so the cut keeps a random choice. The smaller size matters too:
  // growing the list would add null pointers, which the loop below would follow.
  strangers.resize(std::min(strangers.size(), kStrangers));
  for (const Row* player : strangers) lenders.Add(PlayerAsJson(*player));
}

/// Null if the run borrows no card.
const Row* LenderOf(const Call& call) {
  constexpr int kFriendsCard = 1;
  if (call.body.Get<int>("friend_slot_type") != kFriendsCard) return nullptr;
  const auto known = OtherPlayers().Where("friend_id", call.body.Get<std::string>("friend_slot_friend_id"));
  // A friend id that no other player has ends the request here, so front() has a row to return.
  RefuseUnless(!known.empty());
  return known.front();
}

// Begins as a bare card of level 1 and leaves it to RaiseCard to apply the lender's experience and
// limit breaks.
Json CardLentBy(const Row& lender) {
  Json card = Json::Object(
      {{"card_id", lender.Int("lend_card_id")}, {"exp", 0}, {"level", 1}, {"limit_break_count", 0}});
  RaiseCard(card, lender.Int("lend_card_exp"), lender.Int("lend_card_limit_break"));
  return card;
}

// Someone the player follows brings 20 points, a stranger 10. Start skips this for a repeated
// request, as it does the price.
void ThankForBorrowing(Call& call) {
  constexpr int kDrawPoints = 601;
  if (const Row* lender = LenderOf(call))
    call.ledger.GiveItem(kDrawPoints, Follows(call.User(), lender->Text("friend_id")) ? 20 : 10);
}

void SetSupport(Call& call, Json& run) {
  const Row* lender = LenderOf(call);
  const Json lent = lender ? CardLentBy(*lender) : Json();
  const int own_row = call.body.Get("friend_slot_id", kEmptyPlace);
  run.Set("support_card_friend", lent);
  run.Set("support_card_self", own_row == kEmptyPlace ? Json() : Json(own_row));
  call.answer.Set("friend_card", lent);
  // The run keeps an explicit null, which replaces the card of an earlier run, while the answer
  // must not name the key at all.
  if (!lender) call.answer.Remove("friend_card");
}

void Start(Call& call) {
  Json& user = call.Player().User();
  Json& run = user["training_data"];
  // A start for the same spot while its run is still in part 1 counts as the same request and
  // costs nothing more. This has to be read before the lines below overwrite the status and the
  // spot. From part 2 on, or at another spot, a new run is paid for.
  const bool comes_again =
      run.Get<int>("status") != 0 && run["resin_id"] == call.body["resin_id"] && run.Get<int>("part_no") == 1;
  if (!comes_again) {
    Pay(call);
    ThankForBorrowing(call);
  }

  run.Set("status", 1);
  for (const char* key : {"resin_id", "party_no", "items"}) run.Set(key, call.body[key]);
  run.Set("event_item_id", call.body.Get("event_item_id", 0));
  run.Set("commu_level", call.answer["commu_level"]);
  call.answer.Set("param", run.Set("param", FirstParams(call)));
  SetSupport(call, run);
  // Comes after "resin_id" is stored, because the part's id is worked out from the spot of the
  // open run.
  SetPart(call, 1);
  call.answer.Set("part_id", run["part_id_candidates"][0]);
  call.answer.Set("part_name", run["part_names"][0]);
  call.ledger.WriteUser(call.answer);
}

// ---- The end ----

void CountRun(Call& call, const Row& spot) {
  constexpr int kSr = 3, kColours = 5;
  call.ledger.Count({IraiType::ikusei, spot.Id()});
  call.ledger.Count({IraiType::ikusei_country, spot.Int("country")});
  call.ledger.Count({IraiType::chara, MainCardOfRun(call).Int("chara_id")});
  for (const int id : call.body.Get<std::vector<int>>("tokusei")) {
    const Row* trait = RowsOf("CharacteristicTable").Find(id);
    // Traits of rank 3 and above count, if their type is one of the five colours. Type 1 gives
    // sr_tokusei_white itself and type 2 the value after it, so the enum must list the colours in
    // the order of the types.
    if (trait && trait->Int("rank") >= kSr && trait->Int("type") <= kColours)
      call.ledger.Count({IraiType{static_cast<int>(IraiType::sr_tokusei_white) + trait->Int("type") - 1}});
  }
}

void NoteEpisodes(Call& call) {
  Json& read = call.User()["scenario_status"]["resin"]["unlocked_ids"];
  // AddOnce keeps an episode from being listed twice when a part's end is sent again. The sage
  // book counts these ids.
  for (const int id : call.body.Get("read_episodes", std::vector<int>())) AddOnce(read, id);
}

/// A request that comes again, because its answer was lost, gets the same answer and gains nothing twice.
void EndPart(Call& call) {
  Json& run = call.Player().User()["training_data"];
  const bool is_last = call.body.Get<bool>("kakusei_flag");
  if (run.Get<int>("status") == 0) {
    if (!is_last) throw Refusal{Status::BadRequest};
    call.answer = call.Player().record["last_run"];
    return;
  }
  if (is_last) return EndRun(call);
  NoteEpisodes(call);
  // The next part follows from the id in the request and not from the kept number, so a repeated
  // 1116 leads to part 2 both times.
  SetPart(call, call.body.Get<int>("part_id") / kIdsOfAPart + 1);
  for (const char* key : {"part_no", "part_id_candidates"}) call.answer.Set(key, run[key]);
  call.answer.Set("part_name", run["part_names"]);
}

// Closes the run without giving back what it cost. The other fields stay until the next start
// overwrites them.
void Stop(Call& call) { call.Player().User()["training_data"].Set("status", 0); }

// ListSpotsOfRank goes before home's own rule, so that a spot just opened is already in that
// answer.
const Rules registered{
    Before("game/home", ListSpotsOfRank),     After("game/home", TellNewSpots),
    {"game/trainingFriendList", ListLenders}, {"game/trainingStart", Start},
    {"game/trainingPartEnd", EndPart},        {"game/trainingStop", Stop},
};

}  // namespace

// A spot's own room wins if the table has one: for spot 5 in part 1 that is 1100 + 100 + 5 = 1205.
// Otherwise the spot's special_command_id is added to the part's base, so 16 gives 1116.
int PartOfRun(const Call& call, int part_no) {
  constexpr int kFirstOfSpots = 100;
  const Row& spot = SpotOfRun(call);
  const int first = kIdsOfAPart * part_no, own = first + kFirstOfSpots + spot.Id();
  return RowsOf("IkuTurnTable").Where("id", own).empty() ? first + spot.Int("special_command_id") : own;
}

void EndRun(Call& call) {
  Json& run = call.User()["training_data"];
  // The answer starts anew here, before the steps below add their shares to it.
  call.answer = Json::Object({{"status", 0}});
  NoteEpisodes(call);
  Awaken(call);
  PayForRun(call);
  NoteSpotScore(call);
  CountRun(call, SpotOfRun(call));

  Json& params = call.ledger.Params();
  params.Set("resin_clear_count", params.Get<int>("resin_clear_count") + 1);
  call.ledger.WriteUser(call.answer);
  // The run is closed after the steps that still read it. The finished answer is kept last, so
  // that a repeated request gets all of it.
  run.Set("status", 0);
  call.Player().record.Set("last_run", call.answer);
}

}  // namespace velumen::sample
