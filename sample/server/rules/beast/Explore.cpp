#include <algorithm>
#include <map>
#include <set>

#include "engine/values/Numbers.h"
#include "engine/values/Random.h"
#include "sample/server/Refusal.h"
#include "sample/server/rules/beast/Finds.h"
#include "sample/server/rules/rovora/Tower.h"

namespace velumen::sample {
namespace {

constexpr const char *kParties = "rovora_explore_party", *kUnderWay = "rovora_explore_slot_finish_time";
constexpr int kExplorersRarity = 4;
constexpr Status kBackTooLate{10051};

Json::ItemList& ListOfTower(Call& call, const char* key) {
  Json& event = TowerEvent(call);
  return (event.Find(key) ? event[key] : event.Set(key, Json::Array())).Items();
}

const Row& AskedSlot(Call& call) { return RowOf("RovoraExploreSlotTable", call.body.Get<int>("slot_id")); }

/// Takes the slot's entry out of one of the two lists.
std::optional<Json> TakeEntry(Call& call, const char* key) {
  Json::ItemList& list = ListOfTower(call, key);
  const auto entry = std::ranges::find(list, AskedSlot(call).Id(),
                                       [](const Json& each) { return each.Get<int>("slot_id"); });
  if (entry == list.end()) return std::nullopt;
  const Json taken = *entry;
  list.erase(entry);
  return taken;
}

const Row& DurationOf(const Row& slot, int slot_time_no) {
  for (const Row* row : RowsOf("RovoraExploreSlotTimeTable").Where("id", slot.Id())) {
    if (row->Int("slot_time_no") == slot_time_no) return *row;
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
  RefuseUnless(party.size() == (with_beast ? 1u : 3u) && !TakeEntry(call, kUnderWay));
  TakeEntry(call, kParties);
  std::set<int> characters;
  for (const int row_id : party) {
    if (row_id == -1) continue;
    const Row& mini = RowOf("MissionCharacterTable", call.ledger.Mini(row_id).Get<int>("mission_char_id"));
    RefuseUnless(mini.Int("rarity") >= kExplorersRarity && characters.insert(mini.Int("chara_id")).second);
    RefuseUnless(!with_beast || mini.Int("chara_id") == TowerRow(call).Int("character_id"));
    for (const Json& other : ListOfTower(call, kParties))
      RefuseUnless(std::ranges::count(other["party_chars"].Items(), Json(row_id)) == 0);
  }
  ListOfTower(call, kParties).push_back(Json::Object({{"slot_id", slot.Id()}, {"party_chars", party}}));
}

void SendExplorers(Call& call) {
  SetExplorers(call);
  const Row& slot = AskedSlot(call);
  const Row& duration = DurationOf(slot, call.body.Get<int>("slot_time_no"));
  const bool boosted = call.body.Get<bool>("mp_boost_flag");
  RefuseUnless(std::ranges::count(call.body["explore_party"].Items(), Json(-1)) == 0);
  RefuseUnless(!slot.Has("reward_count_limit") ||
               TimesCollected(call, slot) < slot.Int("reward_count_limit"));
  const DateTime back = call.now.AddMinutes(duration.Int("explore_time_minutes"));
  RefuseUnless(back <= TowerEvent(call).Get<DateTime>("event_end_time"), kBackTooLate);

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

void CallExplorersBack(Call& call) { TakeEntry(call, kUnderWay); }

std::vector<Reward> OpenBoxes(Call& call, const Row& duration) {
  std::map<int, int> found;
  for (int boxes = call.dice.Range(duration.Int("drop_box_min"), duration.Int("drop_box_max") + 1); boxes > 0;
       --boxes) {
    const Reward find = DrawFind(call, "rovora_drop_group_id_explore");
    found[find.id] += find.count;
  }
  std::vector<Reward> finds;
  for (const auto& [item, count] : found) call.ledger.Give(finds.emplace_back(RewardType::item, item, count));
  return finds;
}

void WelcomeExplorers(Call& call) {
  const Row& slot = AskedSlot(call);
  const std::optional<Json> trip = TakeEntry(call, kUnderWay);
  RefuseUnless(trip && trip->Get<DateTime>("finish_time") <= call.now);
  const Row& duration = DurationOf(slot, trip->Get<int>("slot_time_no"));
  const bool boosted = trip->Get<int>("mp_boost_flag") == 1;
  const auto earned = [&](const char* column) {
    return RoundHalfAway(duration.Float(column) * (boosted ? duration.Float("mp_reward_prob") : 1));
  };

  call.ledger.AddRankExp(earned("user_exp"));
  call.ledger.GiveItem(TowerRow(call).Int("rovora_key_id"), earned("rovora_key_count"));
  call.answer.Set("mp_boost_flag", boosted);
  call.answer.Set("user_rank_exp", earned("user_exp"));
  call.answer.Set("rovora_key_count", earned("rovora_key_count"));
  call.answer.Set("drop_items", ToJson(OpenBoxes(call, duration)));
  if (slot.Int("slot_type") == 1) {
    call.answer.Set("before_sympathy_exp", TowerOf(call)["rovora_common"]["sympathy_exp"]);
    AddSympathy(call, earned("sympathy_exp"));
    call.answer.Set("after_sympathy_exp", TowerOf(call)["rovora_common"]["sympathy_exp"]);
  }
  const int times = TimesCollected(call, slot) + 1;
  TowerOf(call)["explore_get_reward_count"].Set(std::to_string(slot.Id()), times);
  CountTowerTask(call, TowerDeed::Explore);
  call.ledger.WriteUser(call.answer);
}

/// Only SSR mini characters explore, and few newcomers have one. So the tower's guest follows them home from
/// their first climb.
void SendGuestAlong(Call& call) {
  constexpr int kGuest = 154, kKeys = 14002;
  const auto is_explorer = [](const Json& mini) {
    return RowOf("MissionCharacterTable", mini.Get<int>("mission_char_id")).Int("rarity") == kExplorersRarity;
  };
  if (!call.Player().Kept("climb").Has("report") || !call.Player().FirstTime("tower guest")) return;
  if (std::ranges::any_of(call.User()["mission_characters"].Items(), is_explorer)) return;
  call.ledger.AddMini(kGuest);
  call.ledger.SendPresent({RewardType::item, kKeys, 3}, "跟著下塔的紙偶", "已經在架子上了，可以派去探塔。");
}

const Rules registered{Before("game/home", SendGuestAlong),
                       {"game/rovoraExplorePartyUpdate", SetExplorers},
                       {"game/rovoraExploreStart", SendExplorers, Rule::kOwnAnswer},
                       {"game/rovoraExploreStop", CallExplorersBack},
                       {"game/rovoraExploreEnd", WelcomeExplorers, Rule::kOwnAnswer}};

}  // namespace

}  // namespace velumen::sample
