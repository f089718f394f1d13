#include "game/storyselect/events/RunningEvent.h"

#include "engine/values/Json.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/HomeAnswer.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/Period.h"

namespace velumen {

bool RunningEvent::IsReplay() {
  const EventType type = DataManager::event_info_list().GetEventType();
  return type == EventType::replayEvent || type == EventType::multipleReplayEvent ||
         type == EventType::RovoraReplayEvent;
}

bool RunningEvent::HasEnded() {
  const EventInfo& events = DataManager::event_info_list();
  const auto current = std::ranges::find(events.list, events.GetEventId(), &EventInfo::Info::eventId);
  return current == events.list.end() || HasPassed(current->end_time);
}

std::optional<int> RunningEvent::PointsFor(int rovora_story_id) {
  for (const Json& event : DataManager::OptionalItems(DataManager::home_answer(), "events")) {
    for (const Json& reward : DataManager::OptionalItems(event, "rewards")) {
      if (reward.Get("rovora_scenario_id", 0) == rovora_story_id) return reward.Get("event_pt", 0);
    }
  }
  return std::nullopt;
}

}  // namespace velumen
