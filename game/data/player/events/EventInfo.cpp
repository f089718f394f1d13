/*
 * Turns a server answer into the list of events, then answers questions about it by comparing the
 * stored times with the clock at each call. Building the list also replaces the vote and box draw
 * records and passes tower events on to PlayerEvents, so constructing an EventInfo changes state
 * outside it. Order matters: the first event with an id is the current one, even after its end. A
 * lookup that finds nothing gives an empty record, whose times count as past.
 */
#include "game/data/player/events/EventInfo.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/core/words/SharedIds.h"
#include "game/data/AnswerReaders.h"
#include "game/data/LooseJson.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/player/events/EventBoxGachaInfo.h"
#include "game/data/player/events/EventVoteInfo.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/events/EventDataTable.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/rewards/ItemTable.h"

namespace velumen {
namespace {

EventTopInfo ReadTop(const Json& event) {
  EventTopInfo top{.end_time = DataManager::GetDateTimeFromJsonData(event, "event_end_time"),
                   .prepare_end_time = DataManager::GetDateTimeFromJsonData(event, "event_prepare_end_time")};
  // Each rung adds to all four lists at once, which keeps their indexes in step. Only event_pt has
  // no fallback value.
  for (const Json& rung : event["rewards"].Items()) {
    top.reward_point.push_back(rung.Get<int>("event_pt"));
    top.reward.push_back(rung.Get("reward_group_id", RewardGroupId::none));
    top.event_scenario_id.push_back(rung.Get("event_scenario_id", 0));
    top.rovora_scenario_id.push_back(rung.Get("rovora_scenario_id", 0));
  }
  return top;
}

EventMainInfo SetEventInfo(const Json& event) {
  EventMainInfo info{.eventId = event.Get("event_id", EventId::none),
                     .replay_event_id = event.Get("replay_event_id", EventId::none),
                     .multiple_replay_id = event.Get("multiple_replay_id", MultipleReplayEventId{}),
                     .completed_multiple_replay_ids =
                         event.Get("completed_multiple_replay_ids", std::vector<MultipleReplayEventId>()),
                     .bingo_stage_id = 1,
                     .eventType = event.Get("event_type", EventType{}),
                     .eventRewardType = EventRewardType::point,
                     .contentsId = event.Get("content_id", EventContentsId::none),
                     .actualTopInfo = ReadTop(event)};
  // Spots are read only while the event has not ended, so one that is already over when the answer
  // arrives keeps an empty list.
  if (!HasStarted(info.actualTopInfo.end_time))
    info.event_spots = event.Get("event_spots", std::vector<ResinId>());
  for (const Json& slot : DataManager::OptionalItems(event, "rovora_explore_slot_finish_time")) {
    // Slots without a readable id share key 0, and a later entry with the same id overwrites the
    // earlier one.
    info.explore_finish_times[OptionalLooseInt(slot, "slot_id").value_or(0)] =
        slot.Get<DateTime>("finish_time");
  }

  // These records are replaced while the new list is still being built. Where it is built first
  // and assigned afterwards, event_info_list() still holds the former list at this point.
  switch (info.eventType) {
    case EventType::vote:
      DataManager::event_vote_info() = EventVoteInfo(event);
      break;
    // This kind is only logged. The event is listed all the same, and IsRovoraType then gives it
    // the tower's bonus rules.
    case EventType::continuousBattle:
      log::Error("連戦イベントは旧イベントのため、現在は使用されるはずない");
      break;
    case EventType::boxGacha:
      DataManager::event_boxgacha_info() = EventBoxGachaInfo(event);
      break;
    case EventType::bingo:
      info.bingo_stage_id = event.Get("bingo_stage_id", 1);
      break;
    case EventType::RovoraEvent:
      Service<PlayerEvents>().OnTowerEvent.Fire(event);
      break;
    default:
      break;
  }
  return info;
}

}  // namespace

int EventTopInfo::actual_point() { return DataManager::event_info_list().GetEventPointCount(); }

EventInfo::EventInfo(const Json& answer) {
  const auto add = [this](const Json& event) {
    // SetEventInfo runs before the check for a duplicate, so a second event with a known id is not
    // listed but still renews the record of its kind.
    EventMainInfo info = SetEventInfo(event);
    if (!HasEventMainInfo(info.eventId)) list.push_back(std::move(info));
  };
  // "event" is read before "events", which makes it the current one when both are present.
  if (const Json* event = answer.Find("event")) add(*event);
  for (const Json& event : DataManager::OptionalItems(answer, "events")) add(event);
}

bool EventInfo::HasEventMainInfo(EventId id) const { return AnyWhere(list, Is(&EventMainInfo::eventId, id)); }

const EventMainInfo& EventInfo::GetEventMainInfo(EventId id) const {
  return FirstWhere(list, Is(&EventMainInfo::eventId, id));
}

// Ended events are not skipped: with event 1 over and event 2 running, event 1 stays current if it
// is listed first.
const EventMainInfo& EventInfo::Current() const {
  return FirstWhere(list, [](const EventMainInfo& info) { return info.eventId != EventId::none; });
}

// Keeps list order and includes events still in preparation; callers take the front as the first
// that is not over.
std::vector<EventId> EventInfo::GetEventIds() const {
  return FieldWhere(list, &EventMainInfo::eventId, [](const EventMainInfo& info) {
    return info.eventId != EventId::none && !HasStarted(info.actualTopInfo.end_time);
  });
}

bool EventInfo::IsEvent() const {
  return AnyWhere(list,
                  [](const EventMainInfo& info) { return HasPassed(info.actualTopInfo.prepare_end_time); });
}

bool EventInfo::IsEvent(EventId id) const {
  // The check for being listed is needed because the empty record's times count as past, so an
  // unknown id would otherwise seem to have begun.
  return HasEventMainInfo(id) && HasPassed(GetEventTopInfo(id).prepare_end_time);
}

// Can be true together with IsEvent(): one event may be over while another is running.
bool EventInfo::IsEndEvent() const {
  return list.empty() ||
         AnyWhere(list, [](const EventMainInfo& info) { return HasPassed(info.actualTopInfo.end_time); });
}

bool EventInfo::IsEndEvent(EventId id) const { return HasPassed(GetEventTopInfo(id).end_time); }

bool EventInfo::IsEventHoldOrPreparation() const {
  // Ids below 1, such as an empty list may give, are refused before the end time is looked at.
  return ToInt(GetEventId()) >= 1 && IsEventHoldOrPreparation(GetEventId());
}

bool EventInfo::IsEventHoldOrPreparation(EventId id) const {
  return !HasStarted(GetEventTopInfo(id).end_time);
}

bool EventInfo::IsResinEvent(ResinId spot) const {
  // IsEndEvent() without an id looks at the whole list, so a single ended event is enough to make
  // this false for every spot.
  return IsEvent() && !IsEndEvent() && std::ranges::count(Current().event_spots, spot) > 0;
}

bool EventInfo::IsOnlyEventOnTime(bool isOnlyEvent) {
  if (!isOnlyEvent) return false;
  const ItemTable::Info& key = DataManager::item_table().GetInfo(Util::only_event_open_key);
  // The key item's own period decides, with its first and last moments included; the event list is
  // not asked.
  return InPeriod(key.start, key.end, Including::BothEnds);
}

int EventInfo::GetEventPointCount() const {
  // Counts the item of the current event's own id, while GetEventPointID() without an id shows the
  // old event's item in a re-run.
  return DataManager::my_item().GetitemCount(GetEventPointID(GetEventId()));
}

ItemID EventInfo::GetEventPointID(EventId id) {
  return DataManager::eventDataTable().GetEventPointItemID(id);
}

EventId EventInfo::GetReplayEventId() const {
  const EventMainInfo& event = Current();
  switch (event.eventType) {
    case EventType::replayEvent:
    case EventType::ReplayRovoraEvent:
      return event.replay_event_id;
    case EventType::multipleReplayEvent:
      // The player's choice is stored as a re-run id, so the table has to translate it into the id
      // of the old event.
      return DataManager::multipleReplayDataTable().GetReplayEventId(event.multiple_replay_id);
    default:
      return event.eventId;
  }
}

MultipleReplayEventId EventInfo::GetMultipleReplayId() const {
  // Looks through the whole list, not just the current event, for the first choice that is set.
  for (const EventMainInfo& info : list) {
    if (info.multiple_replay_id != MultipleReplayEventId{}) return info.multiple_replay_id;
  }
  return {};
}

int EventInfo::GetCompletedMultipleCount() const {
  // Without such an event the empty record has an empty list, and the count is 0.
  return std::ssize(FirstWhere(list, Is(&EventMainInfo::eventType, EventType::multipleReplayEvent))
                        .completed_multiple_replay_ids);
}

bool EventInfo::IsCompletedMultipleReplayEvent(MultipleReplayEventId id) const {
  for (const EventMainInfo& info : list) {
    // The first event with a non-empty list settles the answer; later ones are not asked.
    if (!info.completed_multiple_replay_ids.empty())
      return std::ranges::count(info.completed_multiple_replay_ids, id) > 0;
  }
  return false;
}

bool EventInfo::NeedsReplayChoice() const {
  return GetEventType() == EventType::multipleReplayEvent && GetMultipleReplayId() == MultipleReplayEventId{};
}

int EventInfo::GetBingoStageId() const {
  // Events of other kinds hold 1 from SetEventInfo; an empty list gives the empty record's 0.
  return FirstWhere(list, [](const EventMainInfo& info) { return info.bingo_stage_id != 0; }).bingo_stage_id;
}

bool EventInfo::HaveEndExploreSlot() const {
  return AnyWhere(list, [](const EventMainInfo& info) {
    // A party is back once its finish time is reached, so this can turn true without a new answer
    // from the server.
    return std::ranges::any_of(info.explore_finish_times,
                               [](const auto& slot) { return HasStarted(slot.second); });
  });
}

}  // namespace velumen
