/*
 * Works out which cards and mini characters the listed events favour, and by how much. For cards
 * the kind of the current event picks the rules: the tower's tables, those of a chosen re-run, or
 * the ordinary ones by event id. A mini character goes first by the kind of its own event. The
 * helpers find a rule or a value id and drop events that are over; the public methods turn that
 * into an answer. Nothing is cached, so the event list, the tables and the clock must be set
 * before a call.
 */
#include "game/data/player/events/EventEffective.h"

#include <algorithm>

#include "game/data/player/cards/MyMini.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/shops/ValidPassesInfo.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/events/EventEffectiveTables.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/events/RovoraGlobalTable.h"

namespace velumen {
namespace {

constexpr EventEffectiveType kCard = EventEffectiveType::card, kMini = EventEffectiveType::mini;

const EventInfo& Events() { return DataManager::event_info_list(); }
bool HasReplayRules() { return Events().GetEventType() == EventType::multipleReplayEvent; }
bool HasTowerRules() { return IsRovoraType(Events().GetEventType()); }

/// While old events are chosen from, the chosen one's rules stand in for those of any event.
const EventEffectiveInfo* RuleIn(EventId event, int key_id, EventEffectiveType type) {
  // An event that is over has no rule, even though its rows are still in the table.
  if (!Events().IsEventHoldOrPreparation(event)) return nullptr;
  if (!HasReplayRules()) return DataManager::eventEffectiveTable().Find(ToInt(event), key_id, type);
  // The rows are keyed by the re-run's id here, not the event's: event 5 with choice 2 reads the
  // rows of owner 2.
  return DataManager::multipleReplayEffectiveTable().Find(ToInt(Events().GetMultipleReplayId()), key_id,
                                                          type);
}

// When several events favour the same key, list order decides: the first rule found wins and
// bonuses are not added up.
const EventEffectiveInfo* CheckEventBonus(int key_id, EventEffectiveType type) {
  if (HasReplayRules()) return RuleIn(Events().GetEventId(), key_id, type);
  for (const EventId event : Events().GetEventIds()) {
    if (const EventEffectiveInfo* rule = RuleIn(event, key_id, type)) return rule;
  }
  return nullptr;
}

const EventEffectiveInfo* CheckEventStartedBonus(int key_id, EventEffectiveType type) {
  const std::vector<EventId> running = Events().GetEventIds();
  // The first event that has not ended may still be in preparation. With none left the list is
  // empty, and front() must not be reached.
  return running.empty() ? nullptr : RuleIn(running.front(), key_id, type);
}

// A missing rule is worth 0, so callers can multiply without a check.
int CardValueOf(const EventEffectiveInfo* rule) {
  if (!rule) return 0;
  return DataManager::valid_passes_info().IsEventLimitedPass() ? rule->pas_value : rule->value;
}

EventId PreparedEventOf(int key_id, EventEffectiveType type) {
  for (const EventId event : DataManager::eventEffectiveTable().GetEventIds(key_id, type)) {
    // Ids that are not listed drop out here, because an unlisted event counts as ended.
    if (Events().IsEventPreparation(event)) return event;
  }
  return EventId::none;
}

// ---- The tower ----

EventId TowerEventOf(CardId id) {
  const std::vector<EventId> candidates = DataManager::rovoraEventEffective().GetEventIds(ToInt(id), kCard);
  for (const EventId event : Events().GetEventIds()) {
    if (std::ranges::count(candidates, event) > 0) return event;
  }
  return EventId::none;
}

// 0 stands for no bonus; TowerBonus and the yes-or-no card checks both rely on that.
int TowerValueId(CardId id, EventId event) {
  if (event == EventId::none || !Events().IsEventHoldOrPreparation(event)) return 0;
  return DataManager::rovoraEventEffective().GetCardEffectValueId(ToInt(id), kCard, event);
}

float TowerBonus(CardId id, EventId event, int limit_break_count) {
  const int value_id = TowerValueId(id, event);
  if (value_id == 0) return 0;
  const auto rows = DataManager::rovoraEventEffectValue().GetInfo(value_id, limit_break_count);
  // The table holds hundredths of a per cent, and the cast before the division keeps the fraction:
  // 1250 gives 12.5, not 12. Without a row for this limit break the bonus is 0.
  return rows.empty() ? 0 : static_cast<float>(rows.front().value) / 100;
}

// ---- Mini characters ----

bool CameDuring(const MiniCopy& mini, EventId event) {
  // Only the start is compared, the very moment of it included; the event's end plays no part.
  return DataManager::event_table().GetStartDate(event) <= mini.get_time;
}

EventType KindOfOwnEvent(const MiniCopy& mini) {
  // An unlisted event yields the empty record, whose type 0 is no tower kind, so such a mini falls
  // through to the ordinary rules.
  return Events().GetEventMainInfo(mini.effective_event_id).eventType;
}

}  // namespace

bool EventEffective::IsCardEvent(CardId id) const {
  return HasTowerRules() ? TowerValueId(id, TowerEventOf(id)) != 0
                         : CheckEventBonus(ToInt(id), kCard) != nullptr;
}

bool EventEffective::IsCardEventStarted(CardId id) const {
  return HasTowerRules() ? TowerValueId(id, Events().GetEventId()) != 0
                         : CheckEventStartedBonus(ToInt(id), kCard) != nullptr;
}

bool EventEffective::IsCardEventPreparation(CardId id) const {
  const EventId event = PreparedEventOf(ToInt(id), kCard);
  // PreparedEventOf reads only the ordinary table. Under re-run rules RuleIn then demands that the
  // chosen re-run favours the card as well.
  return event != EventId::none && RuleIn(event, ToInt(id), kCard) != nullptr;
}

float EventEffective::GetCardBonus(CardId id, int limit_break_count, bool isFriendCard) const {
  // A friend's card counts as one without limit breaks: for a value of 10 and two limit breaks,
  // the player's own gives 10 * 3 = 30 and the friend's 10 * 1 = 10.
  if (isFriendCard) limit_break_count = 0;
  if (HasTowerRules()) return TowerBonus(id, TowerEventOf(id), limit_break_count);
  return static_cast<float>(CardValueOf(CheckEventBonus(ToInt(id), kCard)) * (limit_break_count + 1));
}

float EventEffective::GetCardBonusEventStarted(CardId id, int limit_break_count, bool isFriendCard) const {
  if (!HasTowerRules()) {
    return static_cast<float>(CardValueOf(CheckEventStartedBonus(ToInt(id), kCard)) *
                              (isFriendCard ? 1 : limit_break_count + 1));
  }
  const float bonus = TowerBonus(id, Events().GetEventId(), limit_break_count);
  if (!isFriendCard) return bonus;
  // Here a friend's tower card keeps its limit breaks and is capped instead: 40 under a limit of
  // 30 gives 30. The limit is in per cent, as is TowerBonus's result.
  return std::min<float>(bonus, DataManager::rovora_global_table().GetRovoraFriendTokkouLimit());
}

bool EventEffective::isMissionCharaEvent(const MiniCopy& mini) const {
  if (IsRovoraType(KindOfOwnEvent(mini)))
    return DataManager::event_table().IsEventDatesAndMore(mini.effective_event_id);
  return mini.special_bonus > 0 && CheckEventBonus(ToInt(mini.card_id), kMini) &&
         AnyWhere(Events().GetEventIds(), [&](EventId event) { return CameDuring(mini, event); });
}

bool EventEffective::IsMissionCharaEventStarted(const MiniCopy& mini, MissionViewMode viewMode) const {
  using enum MissionViewMode;
  const EventType kind = KindOfOwnEvent(mini);
  const bool shows_tower_bonus =
      viewMode == kyoka_select || viewMode == ichiran || viewMode == wakare || viewMode == RovoraEvent;
  // Only RovoraEvent depends on the view. In a view outside the four, its minis go on to the
  // ordinary rule below.
  if (IsRovoraType(kind) && (kind != EventType::RovoraEvent || shows_tower_bonus))
    return DataManager::event_table().IsEventDatesAndMore(mini.effective_event_id);
  return CheckEventStartedBonus(ToInt(mini.card_id), kMini) && CameDuring(mini, Events().GetEventId());
}

bool EventEffective::IsMissionCharaEventPreparation(const MiniCopy& mini) const {
  const EventId event = PreparedEventOf(ToInt(mini.card_id), kMini);
  return event != EventId::none && CheckEventBonus(ToInt(mini.card_id), kMini) && CameDuring(mini, event) &&
         mini.special_bonus > 0;
}

int EventEffective::GetEffectiveBonus(MissionCharaId id) const {
  const EventId event = Events().GetEventId();
  const bool is_replay = HasReplayRules();
  // For an ordinary event this rule is only a gate; the number comes from the search by effect
  // type below. A re-run only has to be not yet over.
  if (is_replay ? !Events().IsEventHoldOrPreparation(event) : !RuleIn(event, ToInt(id), kMini)) return 0;
  const int owner = is_replay ? ToInt(Events().GetMultipleReplayId()) : ToInt(event);
  const EventEffectiveInfo& rule =
      FirstWhere(is_replay ? DataManager::multipleReplayEffectiveTable().About(ToInt(id))
                           : DataManager::eventEffectiveTable().About(ToInt(id)),
                 [owner](const EventEffectiveInfo& each) {
                   return each.owner == owner && each.effect_type == EventEffectiveInfo::kAgainstDisasters;
                 });
  // Only this one pass raises the value, whereas CardValueOf goes by IsEventLimitedPass.
  const bool has_pass =
      DataManager::valid_passes_info().eventPassProductType == ManaShopProductType::EventPassAll;
  return has_pass ? rule.pas_value : rule.value;
}

}  // namespace velumen
