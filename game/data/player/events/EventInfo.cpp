#include "game/data/player/events/EventInfo.h"

#include <algorithm>

#include "game/data/AnswerReaders.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/events/EventDataTable.h"
#include "game/data/tables/events/EventTables.h"

namespace velumen {
namespace {

EventInfo::Info ReadEvent(const Json& event) {
  EventInfo::Info info{.eventId = event.Get<EventId>("event_id"),
                       .type = event.Get<EventType>("event_type"),
                       .contentsId = event.Get("content_id", 0),
                       .prepare_end_time = event.Get<DateTime>("event_prepare_end_time"),
                       .end_time = event.Get<DateTime>("event_end_time"),
                       .replay_event_id = event.Get("replay_event_id", EventId::none),
                       .multiple_replay_id = event.Get("multiple_replay_id", MultipleReplayEventId{}),
                       .completed_multiple_replay_ids =
                           event.Get("completed_multiple_replay_ids", std::vector<MultipleReplayEventId>()),
                       .event_spots = event.Get("event_spots", std::vector<ResinId>())};
  for (const Json& slot : DataManager::OptionalItems(event, "rovora_explore_slot_finish_time")) {
    info.explore_finish_times[slot.Get("slot_id", 0)] = slot.Get<DateTime>("finish_time");
  }
  return info;
}

}  // namespace

EventInfo::EventInfo(const Json& home_answer)
    : list(DataManager::ReadSoundEntries(home_answer, "events", ReadEvent)) {}

const EventInfo::Info& EventInfo::Current() const {
  static const Info no_event;
  const auto found =
      std::ranges::find_if(list, [](const Info& info) { return info.eventId != EventId::none; });
  return found == list.end() ? no_event : *found;
}

bool EventInfo::IsEvent() const {
  const DateTime now = DataManager::GetAcutalServerTime();
  return std::ranges::any_of(list, [now](const Info& info) { return info.prepare_end_time < now; });
}

bool EventInfo::IsEndEvent() const {
  const DateTime now = DataManager::GetAcutalServerTime();
  return list.empty() || std::ranges::any_of(list, [now](const Info& info) { return info.end_time < now; });
}

bool EventInfo::IsEventHoldOrPreparation() const {
  return GetEventId() != EventId::none && DataManager::GetAcutalServerTime() < Current().end_time;
}

bool EventInfo::IsResinEvent(ResinId spot) const {
  return IsEvent() && !IsEndEvent() && std::ranges::count(Current().event_spots, spot) > 0;
}

MultipleReplayEventId EventInfo::GetMultipleReplayId() const {
  for (const Info& info : list) {
    if (info.multiple_replay_id != MultipleReplayEventId{}) return info.multiple_replay_id;
  }
  return {};
}

bool EventInfo::IsCompletedMultipleReplayEvent(MultipleReplayEventId id) const {
  for (const Info& info : list) {
    if (!info.completed_multiple_replay_ids.empty())
      return std::ranges::count(info.completed_multiple_replay_ids, id) > 0;
  }
  return false;
}

bool EventInfo::NeedsReplayChoice() const {
  return GetEventType() == EventType::multipleReplayEvent && GetMultipleReplayId() == MultipleReplayEventId{};
}

EventId EventInfo::GetReplayEventId() const {
  const Info& event = Current();
  switch (event.type) {
    case EventType::replayEvent:
    case EventType::RovoraReplayEvent:
      return event.replay_event_id;
    case EventType::multipleReplayEvent:
      return DataManager::multipleReplayDataTable().GetInfo(event.multiple_replay_id).replay_event_id;
    default:
      return event.eventId;
  }
}

int EventInfo::GetEventPointCount() const {
  return DataManager::my_item().GetitemCount(DataManager::eventDataTable().GetEventPointItemID(GetEventId()));
}

bool EventInfo::HaveEndExploreSlot() const {
  const DateTime now = DataManager::GetAcutalServerTime();
  return std::ranges::any_of(list, [now](const Info& info) {
    return std::ranges::any_of(info.explore_finish_times,
                               [now](const auto& slot) { return slot.second <= now; });
  });
}

}  // namespace velumen
