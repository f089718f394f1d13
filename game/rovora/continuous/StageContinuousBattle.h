#pragma once

#include "game/core/preferences/Preferences.h"
#include "game/data/player/events/EventInfo.h"

namespace velumen {

/// For showings and tests, at home: the sample world's old continuous battle is the current event, until the
/// next home answer. No day of the calendar has it.
inline void StageContinuousBattle() {
  EventMainInfo& event = DataManager::event_info_list().list.at(0);
  event.eventId = EventId{10};
  event.eventType = EventType::continuousBattle;
  Util::SaveInt(PPKeys::EVENT_TOP_ENTER, 10);
}

}  // namespace velumen
