#include "sample/server/rules/event/Events.h"

#include <algorithm>

#include "sample/server/Calendar.h"

namespace velumen::sample {
namespace {

constexpr int kCardRule = 1, kMiniRule = 2;
constexpr Status kEventHasEnded{10051};

bool HasTowerRules(const Json& event) { return KindOf(event) == EventKind::tower; }
/// The player has not said yet which old play he wants.
bool WaitsForChoice(const Json& event) {
  return KindOf(event) == EventKind::choice && event.Get("multiple_replay_id", 0) == 0;
}

/// All events as nobody has played them.
const Json& UnplayedEvents() {
  static const Json& all = *[] {
    auto* events = new Json(SampleAnswer("home", SampleNow()).value()["events"]);
    for (Json& event : events->Items()) {
      std::erase_if(event.Members(), [](const Json::Member& of_player) {
        return of_player.key == "completed_multiple_replay_ids" || of_player.key.starts_with("rovora_");
      });
      if (event.Has("bingo_stage_id")) event.Set("bingo_stage_id", 1);
    }
    return events;
  }();
  return all;
}

/// A new player's home has the tower alone.
Json::ItemList& AllEvents(Call& call) {
  Json::ItemList& events = call.Player().Home()["events"].Items();
  for (const Json& fresh : UnplayedEvents().Items()) {
    const auto is_same = [&](const Json& known) { return known["event_id"] == fresh["event_id"]; };
    // The player may have it from a time when it was of another kind.
    std::erase_if(events, [&](const Json& known) {
      return is_same(known) && known["event_type"] != fresh["event_type"];
    });
    if (std::ranges::none_of(events, is_same)) events.push_back(fresh);
  }
  return events;
}

/// Whether it was on stage in an earlier year, and has not been since.
bool HasComeBack(const Json& event, DateTime eve) {
  const DateTime last_eve = event.Get<DateTime>("event_prepare_end_time");
  return last_eve < eve && last_eve.AddYears(eve.Year() - last_eve.Year()) == eve;
}

/// Its points, and all that the player reached with them. Tickets, pieces and balls that are left stay, and
/// the tower's explorers still come home.
void BeginAnew(Call& call, Json& event) {
  const Account player = call.Player();
  const std::string id = event["event_id"].ToText();
  player.User()["items"].Remove(RowOf("EventDataTable", event.Get<int>("event_id")).Text("ItemId"));
  std::erase_if(player.Kept("once").Members(),
                [&](const Json::Member& rung) { return rung.key.starts_with("event " + id + " "); });
  for (const auto& [kind, kept] : {std::pair{EventKind::bingo, "bingo"},
                                   {EventKind::box, "box"},
                                   {EventKind::tower, "tower"},
                                   {EventKind::tower, "climb drops"}}) {
    if (KindOf(event) == kind) player.Kept(kept) = Json::Object();
  }
  for (const char* of_player : {"completed_multiple_replay_ids", "rovora_dungeon_party"})
    event.Remove(of_player);
  for (const Json& fresh : UnplayedEvents().Items()) {
    if (fresh["event_id"] != event["event_id"]) continue;
    for (const auto& [key, value] : fresh.Members()) event.Set(key, value);
  }
}

/// The rules of "EventEffectiveTable" that hold today, or those of the chosen re-run.
const Row* RuleFor(const Json& event, int type, int key_id) {
  const auto rules = KindOf(event) == EventKind::choice
                         ? RowsOf("MultipleReplayEffectiveTable")
                               .Where("multiple_replay_id", event.Get("multiple_replay_id", 0))
                         : RowsOf("EventEffectiveTable").Where("event_id", event.Get<int>("event_id"));
  const auto found = std::ranges::find_if(
      rules, [&](const Row* rule) { return rule->Int("type") == type && rule->Int("key_id") == key_id; });
  return found == rules.end() ? nullptr : *found;
}

/// It favours those that woke during the event.
const Row* RuleForMini(Call& call, const Json& mini) {
  const Json& event = EventOnStage(call);
  return event.Get<DateTime>("event_prepare_end_time") < mini.Get<DateTime>("get_time")
             ? RuleFor(event, kMiniRule, mini.Get<int>("mission_char_id"))
             : nullptr;
}

constexpr int kPointPass = 2, kPassForAll = 3, kDisasterPass = 4;

/// The kind of the event pass that counts now, or 0. Two different ones do as much as the one for all.
int EventPass(Call& call) {
  int held = 0;
  const Json* passes = call.User()["mana_shop"].Find("valid_passes");
  if (!passes) return held;
  for (const Json& pass : passes->Items()) {
    const int kind = RowOf("ManaShopTable", pass.Get<int>("shop_item_id")).Int("productType");
    if (kind >= kPointPass && kind <= kDisasterPass && call.now < pass.Get<DateTime>("expiration_date"))
      held = held == 0 || held == kind ? kind : kPassForAll;
  }
  return held;
}

// ---- Points ----

void GiveWhatComesWithPoints(Call& call, const Json& event, int points) {
  constexpr int kBall = 13000;
  switch (KindOf(event)) {
    case EventKind::vote:
      return call.ledger.GiveItem(event.Get<int>("vote_item_id"), (points + 19) / 20);
    case EventKind::box:
      return call.ledger.GiveItem(event.Get<int>("box_piece_id"), (points + 1) / 2);
    case EventKind::bingo:
      return call.ledger.GiveItem(kBall, (points + 14) / 15);
    default:
      return;
  }
}

void OpenStory(Call& call, const char* kind, int id) {
  Json& status = call.User()["scenario_status"][kind];
  if (id > 0 && AddOnce(status["unlocked_ids"], id)) AddOnce(status["unread_ids"], id);
}

void OpenStoriesOf(Call& call, const Json& reward) {
  OpenStory(call, "event", reward.Get("event_scenario_id", 0));
  OpenStory(call, "rovora", reward.Get("rovora_scenario_id", 0));
}

// ---- Training ----

float CardBonus(Call& call, const Json& event, const Json& card, bool is_lent) {
  const int id = card.Get<int>("card_id"), breaks = is_lent ? 0 : card.Get<int>("limit_break_count");
  if (!HasTowerRules(event)) {
    const Row* rule = RuleFor(event, kCardRule, id);
    return rule ? rule->Int(HoldsPointPass(call) ? "pas_value" : "value") * (breaks + 1) : 0;
  }
  for (const Row* rule : RowsOf("RovoraEventEffective").Where("event_id", event.Get<int>("event_id"))) {
    if (rule->Int("type") != kCardRule || rule->Int("key_id") != id) continue;
    for (const Row* value :
         RowsOf("RovoraEventEffectValue").Where("effect_value_id", rule->Int("effect_value_id"))) {
      if (value->Int("limit_break_count") == breaks) return value->Float("value") / 100;
    }
  }
  return 0;
}

/// Of all cards that came along, up to the limit that the party screen shows.
float BonusOfRun(Call& call, const Json& event) {
  constexpr int kLimit = 60, kLimitWithPass = 90, kTowerLimitRow = 13;
  const Json& run = call.User()["training_data"];
  std::vector<int> rows;
  for (const Json& party : call.User()["training_parties"].Items()) {
    if (party["party_no"] == run["party_no"]) rows = party.Get<std::vector<int>>("cards");
  }
  rows.insert(rows.end(), {run.Get<int>("user_scenario_card_id"), run.Get("support_card_self", -1)});
  std::erase(rows, -1);
  float sum = 0;
  for (const int row_id : rows) sum += CardBonus(call, event, call.ledger.Card(row_id), false);
  if (const Json* lent = run.Find("support_card_friend")) sum += CardBonus(call, event, *lent, true);
  return std::min<float>(sum, HasTowerRules(event)   ? RowOf("RovoraGlobalTable", kTowerLimitRow).Int("value")
                              : HoldsPointPass(call) ? kLimitWithPass
                                                     : kLimit);
}

/// The favoured cards of a run hand their bonus to its mini character. Outside the tower the run earns
/// points, too.
void HearOfRun(Call& call, const Deed& deed) {
  constexpr int kPointsOfARun = 400;
  if (deed.kind != IraiType::ikusei || !call.answer.Has("mission_character") || HasEventEnded(call)) return;
  if (call.User()["training_data"].Get<int>("status") == 0) return;  // the tutorial's run
  const Json event = EventOnStage(call);
  const float bonus = BonusOfRun(call, event);
  if (bonus > 0) {
    Json& mini = call.ledger.Mini(call.answer["mission_character"].Get<int>("row_id"));
    mini.Set("special_bonus", bonus);
    mini.Set("effective_event_id", event["event_id"]);
    call.answer.Set("mission_character", mini);
  }
  if (KindOf(event) != EventKind::tower)
    GiveEventPoints(call, static_cast<int>(kPointsOfARun * (100 + bonus) / 100));
}

/// 貓掌櫃代班 was a tower's event before, with other stories. Who had opened one gets today's two.
void ExchangeStories(Call& call) {
  const auto is_old = [](const Json& id) { return id.As<int>() >= 1001 && id.As<int>() <= 1004; };
  Json& tower = call.User()["scenario_status"]["rovora"];
  std::erase_if(tower["unread_ids"].Items(), is_old);
  if (std::erase_if(tower["unlocked_ids"].Items(), is_old) == 0) return;
  for (const int today : {1001, 1002}) OpenStory(call, "event", today);
}

/// Those of the rewards that are reached, and the first one, which asks for no points.
void OpenReachedStories(Call& call) {
  const Json event = EventOnStage(call);
  const int points = call.ledger.Held(EventPointItem(call));
  for (const Json& rung : event["rewards"].Items())
    if (rung.Get<int>("event_pt") <= points) OpenStoriesOf(call, rung);
  const int played = event.Get("replay_event_id", event.Get<int>("event_id"));
  for (const Row* story : RowsOf("EventScenarioTable").Where("event_id", played)) {
    if (story->Int("need_item_count") == 0 && !HasTowerRules(event)) OpenStory(call, "event", story->Id());
  }
  for (const char* kind : {"event", "rovora"})
    call.answer["user"]["scenario_status"].Set(kind, call.User()["scenario_status"][kind]);
}

void TellEvents(Call& call) {
  call.answer.Set("events", EventsToTell(call));
  ExchangeStories(call);
  OpenReachedStories(call);
}

const Rules registered{EachDay([](Call& call) { EventOnStage(call); }),  // one that begins today begins anew
                       After("game/home", TellEvents), OnDeed(HearOfRun)};

}  // namespace

EventPeriod EventPeriod::Of(int event_id, DateTime now) {
  const Row& event = RowOf("EventTable", event_id);
  const int years = YearsSinceTables(now);
  return {YearsLater(event.Date("event_start"), years), YearsLater(event.Date("event_end"), years)};
}

Json& EventOf(Call& call, int event_id) {
  Json::ItemList& events = AllEvents(call);
  const auto found =
      std::ranges::find(events, event_id, [](const Json& event) { return event.Get<int>("event_id"); });
  RefuseUnless(found != events.end());
  return *found;
}

Json& EventOnStage(Call& call) {
  constexpr int kEventSpot = 31;
  const auto beginning_of = [&](const Json& event) {
    const DateTime first = EventPeriod::Of(event.Get<int>("event_id"), call.now).first;
    return first <= call.now ? first : DateTime::Min();
  };
  Json& event = *std::ranges::max_element(AllEvents(call), {}, beginning_of);
  const EventPeriod period = EventPeriod::Of(event.Get<int>("event_id"), call.now);
  const DateTime eve = period.first.AddSeconds(-1);
  if (HasComeBack(event, eve)) BeginAnew(call, event);
  event.Set("event_prepare_end_time", eve.ToString());
  event.Set("event_end_time", period.last.ToString());
  if (event.Has("box_close_date")) event.Set("box_close_date", period.last.AddHours(12).ToString());
  event.Set("event_spots", std::vector{kEventSpot});
  return event;
}

bool HasEventEnded(Call& call) { return EventOnStage(call).Get<DateTime>("event_end_time") < call.now; }

DateTime EventPassEnd(DateTime now) {
  DateTime end = EventPeriod::Of(kTowerEvent, now.AddYears(1)).last;
  for (const Row& event : RowsOf("EventTable")) {
    const DateTime last = EventPeriod::Of(event.Id(), now).last;
    if (now <= last) end = std::min(end, last);
  }
  return end;
}

Json& RunningEventOfKind(Call& call, EventKind kind) {
  Json& event = EventOnStage(call);
  // What is left of the pieces can still be drawn for a while.
  const DateTime end = event.Get<DateTime>(event.Has("box_close_date") ? "box_close_date" : "event_end_time");
  RefuseUnless(KindOf(event) == kind && call.now <= end, kEventHasEnded);
  return event;
}

Json EventsToTell(Call& call) { return Json::Array({EventOnStage(call)}); }

int EventPointItem(Call& call) {
  return RowOf("EventDataTable", EventOnStage(call).Get<int>("event_id")).Int("ItemId");
}

EventGain GiveEventPoints(Call& call, int points) {
  if (points <= 0 || HasEventEnded(call)) return {};
  const Json event = EventOnStage(call);
  if (WaitsForChoice(event)) return {};

  const int item = EventPointItem(call), before = call.ledger.Held(item);
  call.ledger.GiveItem(item, points);
  GiveWhatComesWithPoints(call, event, points);

  EventGain gain{points};
  const std::string ladder =
      "event " + event["event_id"].ToText() + " " + std::to_string(event.Get("multiple_replay_id", 0));
  for (const Json& rung : event["rewards"].Items()) {
    const int needed = rung.Get<int>("event_pt");
    if (needed <= before || needed > call.ledger.Held(item) ||
        !call.Player().FirstTime(ladder + " at " + std::to_string(needed)))
      continue;
    call.ledger.SendGroup(rung.Get("reward_group_id", 0), "活動點數的謝禮");
    OpenStoriesOf(call, rung);
    gain.is_last_reward_just_taken = &rung == &event["rewards"].Items().back();
  }
  return gain;
}

void SendPrizes(Call& call, const std::vector<int>& reward_groups, std::string_view title) {
  Json presents = Json::Array();
  for (const int group : reward_groups) {
    const Json sent = call.ledger.SendGroup(group, title);
    for (const Json& present : sent.Items()) presents.Add(present);
  }
  call.ledger.Write(call.answer);
  call.answer.Set("box_presents", presents);
}

int EventBonusPercent(Call& call, const Json& mini) {
  if (HasEventEnded(call)) return 0;
  const Json& event = EventOnStage(call);
  const bool counts = HasTowerRules(event) ? mini["effective_event_id"] == event["event_id"]
                                           : RuleForMini(call, mini) != nullptr;
  return counts ? static_cast<int>(mini.Get("special_bonus", 0.f)) : 0;
}

int EventStrengthPercent(Call& call, const Json& mini) {
  const Row* rule = HasEventEnded(call) ? nullptr : RuleForMini(call, mini);
  return rule ? rule->Int(EventPass(call) == kPassForAll ? "pas_value" : "value") : 0;
}

bool HoldsPointPass(Call& call) {
  const int pass = EventPass(call);
  return pass == kPointPass || pass == kPassForAll;
}

bool HoldsDisasterPass(Call& call) {
  const int pass = EventPass(call);
  return pass == kDisasterPass || pass == kPassForAll;
}

}  // namespace velumen::sample
