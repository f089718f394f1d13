/*
 * Answers from the player's event info on each call and keeps nothing; three event types count as
 * a replay, and the end is asked for the current event id.
 */
#include "game/storyselect/events/RunningEvent.h"

#include "game/data/player/events/EventInfo.h"

namespace velumen {

bool RunningEvent::IsReplay() {
  const EventType type = DataManager::event_info_list().GetEventType();
  return type == EventType::replayEvent || type == EventType::multipleReplayEvent ||
         type == EventType::ReplayRovoraEvent;
}

bool RunningEvent::HasEnded() {
  const EventInfo& events = DataManager::event_info_list();
  return events.IsEndEvent(events.GetEventId());
}

}  // namespace velumen
