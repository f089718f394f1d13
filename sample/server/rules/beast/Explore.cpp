/*
 * Sends parties of mini characters into the tower for a set time and gives what they bring back.
 * Two lists in the tower's event hold the state, keyed by "slot_id": the parties, and the trips
 * under way with their finish times. SendExplorers sets the party through SetExplorers and then
 * adds the trip, which WelcomeExplorers or CallExplorersBack takes out again. BringExplorersHome
 * settles the trips left when the tower has closed; it shares OpenBoxes and Unpack with
 * WelcomeExplorers, but turns keys into old ones.
 */
#include <algorithm>
#include <map>
#include <set>

#include "engine/values/Numbers.h"
#include "engine/values/Random.h"
#include "engine/values/Strings.h"
#include "sample/server/Calendar.h"
#include "sample/server/Questions.h"
#include "sample/server/Refusal.h"
#include "sample/server/rules/beast/Finds.h"
#include "sample/server/rules/event/Events.h"
#include "sample/server/rules/rovora/Tower.h"

namespace velumen::sample {
namespace {

constexpr const char *kParties = "rovora_explore_party", *kUnderWay = "rovora_explore_slot_finish_time";
constexpr int kExplorersRarity = 4;
constexpr Status kBackTooLate{10051};

// Gives the stored list itself, so what callers add or erase changes the player's data.
Json::ItemList& ListOfTower(Call& call, const char* key) { return ListAt(TowerEvent(call), key).Items(); }

const Row& AskedSlot(Call& call) { return RowOf("RovoraExploreSlotTable", call.body.Get<int>("slot_id")); }

/// Takes the slot's entry out of one of the two lists.
std::optional<Json> TakeEntry(Call& call, const char* key) {
  Json::ItemList& list = ListOfTower(call, key);
  const auto entry = std::ranges::find(list, AskedSlot(call).Id(),
                                       [](const Json& each) { return each.Get<int>("slot_id"); });
  if (entry == list.end()) return std::nullopt;
  // Copied before the erase, which ends the life of the entry.
  const Json taken = *entry;
  list.erase(entry);
  return taken;
}

/// Of a trip, or of the request for one.
const Row& DurationOf(const Json& trip) {
  // A stored trip and a request's body use the same two keys, so either can be passed here.
  for (const Row* row : RowsOf("RovoraExploreSlotTimeTable").Where("id", trip.Get<int>("slot_id"))) {
    if (row->Int("slot_time_no") == trip.Get<int>("slot_time_no")) return *row;
  }
  throw Refusal{};
}

int TimesCollected(Call& call, const Row& slot) {
  return TowerOf(call)["explore_get_reward_count"].Get(std::to_string(slot.Id()), 0);
}

void SetExplorers(Call& call) {
  const Row& slot = AskedSlot(call);
  const bool with_beast = slot.Int("slot_type") == 1;
  const auto party = call.body.Get<std::vector<int>>("explore_party");
  // The beast's slot has one place and the others three. Empty places still count towards the
  // size, as -1.
  RefuseUnless(party.size() == (with_beast ? 1u : 3u) && !TakeEntry(call, kUnderWay));
  // The slot's old party goes first, so the loop below compares only with other slots and the same
  // party can be set again.
  TakeEntry(call, kParties);
  std::set<int> characters;
  for (const int row_id : party) {
    if (row_id == -1) continue;
    const Row& mini = RowOf("MissionCharacterTable", call.ledger.Mini(row_id).Get<int>("mission_char_id"));
    // The set holds characters, not rows: two different mini characters of the same person cannot
    // go together.
    RefuseUnless(mini.Int("rarity") >= kExplorersRarity && characters.insert(mini.Int("chara_id")).second);
    RefuseUnless(!with_beast || mini.Int("chara_id") == TowerRow().Int("character_id"));
    // A mini character belongs to one party at a time, even while that party stays at home.
    for (const Json& other : ListOfTower(call, kParties)) RefuseUnless(!Lists(other["party_chars"], row_id));
  }
  ListOfTower(call, kParties).push_back(Json::Object({{"slot_id", slot.Id()}, {"party_chars", party}}));
}

void SendExplorers(Call& call) {
  // A start that is sent again, because its answer was lost, finds its own trip under way.
  for (const Json& trip : ListOfTower(call, kUnderWay)) {
    // The same slot with another duration is not a repeat. It goes on to SetExplorers, which
    // refuses while a trip is under way.
    if (trip["slot_id"] != call.body["slot_id"] || trip["slot_time_no"] != call.body["slot_time_no"])
      continue;
    call.answer.Set("explore_finish_time", trip["finish_time"]);
    return call.ledger.WriteUser(call.answer);
  }
  SetExplorers(call);
  const Row& slot = AskedSlot(call);
  const Row& duration = DurationOf(call.body);
  const bool boosted = call.body.Get<bool>("mp_boost_flag");
  // A party may be stored with empty places, but it cannot leave with one.
  RefuseUnless(!Lists(call.body["explore_party"], -1));
  // Counts trips that were welcomed, not those that were started, so a trip called back uses up
  // nothing. With a limit of 3, a count of 2 may go and 3 may not.
  RefuseUnless(!slot.Has("reward_count_limit") ||
               TimesCollected(call, slot) < slot.Int("reward_count_limit"));
  const DateTime back = call.now.AddMinutes(duration.Int("explore_time_minutes"));
  // Being back at the very end is allowed. If the event ends at 20:00, a trip of 480 minutes can
  // start at 12:00 but not at 12:01.
  RefuseUnless(back <= TowerEvent(call).Get<DateTime>("event_end_time"), kBackTooLate);

  // The price is taken only after the checks above. The boost costs MP on top of the TP, not
  // instead of it.
  call.ledger.PayTp(duration.Int("consume_tp"));
  if (boosted) call.ledger.PayMp(duration.Int("consume_mp"));
  ListOfTower(call, kUnderWay)
      .push_back(Json::Object({{"slot_id", slot.Id()},
                               {"slot_time_no", duration.Int("slot_time_no")},
                               {"mp_boost_flag", boosted ? 1 : 0},
                               {"finish_time", back.ToString()}}));
  call.answer.Set("explore_finish_time", back.ToString());
  call.ledger.WriteUser(call.answer);
}

// Neither TP nor MP is given back, and the party stays set. Without a trip in the slot nothing
// happens.
void CallExplorersBack(Call& call) { TakeEntry(call, kUnderWay); }

/// What lies in them, by item.
std::map<int, int> OpenBoxes(Call& call, const Row& duration) {
  std::map<int, int> found;
  // The upper end of Range is not included, hence the + 1: for 2 to 4 boxes it is Range(2, 5).
  for (int boxes = call.dice.Range(duration.Int("drop_box_min"), duration.Int("drop_box_max") + 1); boxes > 0;
       --boxes) {
    const Reward find = DrawFind(call, "rovora_drop_group_id_explore");
    // The same item from several boxes becomes one entry with the sum.
    found[find.id] += find.count;
  }
  return found;
}

int Earned(const Json& trip, const char* column) {
  const Row& duration = DurationOf(trip);
  // Rounded once, after the boost: 5 keys at a rate of 1.5 are 7.5 and become 8.
  return RoundHalfAway(duration.Float(column) *
                       (trip.Get<int>("mp_boost_flag") == 1 ? duration.Float("mp_reward_prob") : 1));
}

/// Gives the trip's experience and these finds, and writes them and the count of its keys into `told`.
void Unpack(Call& call, const Json& trip, const std::map<int, int>& found, int keys, Json& told) {
  std::vector<Reward> finds;
  // The new entry is given and listed in one step, so `drop_items` matches what the ledger got.
  for (const auto& [item, count] : found) call.ledger.Give(finds.emplace_back(RewardType::item, item, count));
  call.ledger.AddRankExp(Earned(trip, "user_exp"));
  told.Set("user_rank_exp", Earned(trip, "user_exp"));
  told.Set("rovora_key_count", keys);
  told.Set("drop_items", ToJson(finds));
}

/// The answer was lost on its way: it is told again with the player's counts of now, and nothing is given.
void RepeatWelcome(Call& call, const Json& last) {
  // Only the last trip is kept, so a repeat for another slot, or before any trip was welcomed, is
  // refused.
  RefuseUnless(last.Has("slot_id") && last["slot_id"] == call.body["slot_id"]);
  call.answer = last["answer"];
  call.answer["user"].Set("params", call.ledger.Params());
  for (auto& [item, count] : call.answer["user"]["items"].Members()) count = call.ledger.Held(ParseInt(item));
}

void WelcomeExplorers(Call& call) {
  const Row& slot = AskedSlot(call);
  // The trip leaves the list here, so the same request sent again finds none and goes to
  // RepeatWelcome instead of giving twice.
  const std::optional<Json> trip = TakeEntry(call, kUnderWay);
  if (!trip) return RepeatWelcome(call, call.Player().Kept("last trip"));
  RefuseUnless(trip->Get<DateTime>("finish_time") <= call.now);

  const int keys = Earned(*trip, "rovora_key_count");
  Unpack(call, *trip, OpenBoxes(call, DurationOf(*trip)), keys, call.answer);
  // Keys from the boxes are given by Unpack among the finds; these are only the ones earned by the
  // duration.
  call.ledger.GiveItem(TowerRow().Int("rovora_key_id"), keys);
  call.answer.Set("mp_boost_flag", trip->Get<int>("mp_boost_flag") == 1);
  if (slot.Int("slot_type") == 1) {
    call.answer.Set("before_sympathy_exp", TowerOf(call)["rovora_common"]["sympathy_exp"]);
    AddSympathy(call, Earned(*trip, "sympathy_exp"));
    call.answer.Set("after_sympathy_exp", TowerOf(call)["rovora_common"]["sympathy_exp"]);
  }
  const int times = TimesCollected(call, slot) + 1;
  TowerOf(call)["explore_get_reward_count"].Set(std::to_string(slot.Id()), times);
  CountTowerTask(call, TowerDeed::Explore);
  call.ledger.WriteUser(call.answer);
  // Kept last, when the answer is whole, because RepeatWelcome sends it again as it stands.
  call.Player().Kept("last trip") = Json::Object({{"slot_id", slot.Id()}, {"answer", call.answer}});
}

/// Whoever is still out when the tower closes comes home. The keys that he brings, also those in his boxes,
/// are old ones by then.
void BringExplorersHome(Call& call) {
  if (!IsTowerOver(call)) return;
  // The list is emptied as it is read, so the next visit home gives nothing twice. The finish time
  // is not asked: whoever is out brings the full reward.
  const Json trips = std::exchange(ListAt(EventOf(call, kTowerEvent), kUnderWay), Json::Array());
  for (const Json& trip : trips.Items()) {
    std::map<int, int> found = OpenBoxes(call, DurationOf(trip));
    const int key = TowerRow().Int("rovora_key_id"), rate = TowerNumber(kKeysForAnOldOne),
              keys = Earned(trip, "rovora_key_count") + found[key];
    // Taken out before Unpack, which would otherwise give the boxes' keys once more as new ones.
    found.erase(key);
    // Rounds up: at a rate of 10, 21 keys make 3 old ones, and 0 keys make none.
    const Reward old_keys{RewardType::item, TowerNumber(kOldKey), (keys + rate - 1) / rate};
    call.ledger.Give(old_keys);
    Json told = Json::Object({{"exchange_reward_item", old_keys.ToJson()}});
    Unpack(call, trip, found, keys, told);
    ListAt(call.User(), "rovora_explore_reward").Add(told);
  }
}

/// Only SSR mini characters explore, and few newcomers have three. So the tower's guest follows them home
/// from their first climb: the beast's slot asks for no more.
void SendGuestAlong(Call& call) {
  constexpr int kGuest = 154, kKeys = 14002, kFullParty = 3;
  const auto is_explorer = [](const Json& mini) {
    return RowOf("MissionCharacterTable", mini.Get<int>("mission_char_id")).Int("rarity") == kExplorersRarity;
  };
  // FirstTime comes second on purpose of order: it is not asked until the first climb has left its
  // report.
  if (!call.Player().Kept("climb").Has("report") || !call.Player().FirstTime("tower guest")) return;
  if (std::ranges::count_if(call.User()["mission_characters"].Items(), is_explorer) >= kFullParty) return;
  call.ledger.AddMini(kGuest);
  call.ledger.SendPresent({RewardType::item, kKeys, 3}, "跟著下塔的紙偶", "已經在架子上了，可以派去探塔。");
}

const Rules registered{Before("game/home", SendGuestAlong),
                       {"game/rovoraExplorePartyUpdate", SetExplorers},
                       {"game/rovoraExploreStart", SendExplorers, Rule::kOwnAnswer},
                       {"game/rovoraExploreStop", CallExplorersBack},
                       {"game/rovoraExploreEnd", WelcomeExplorers, Rule::kOwnAnswer},
                       Before("game/home", BringExplorersHome)};

}  // namespace

}  // namespace velumen::sample
