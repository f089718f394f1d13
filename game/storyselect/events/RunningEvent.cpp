#include "game/storyselect/events/RunningEvent.h"

#include <algorithm>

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

std::optional<int> RunningEvent::PointsFor(int rovora_story_id) {
  const EventTopInfo& top = DataManager::event_info_list().Current().actualTopInfo;
  const auto rung = std::ranges::find(top.rovora_scenario_id, rovora_story_id);
  if (rung == top.rovora_scenario_id.end()) return std::nullopt;
  return top.reward_point[rung - top.rovora_scenario_id.begin()];
}

}  // namespace velumen
