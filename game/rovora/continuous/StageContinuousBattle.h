#pragma once

#include "engine/values/Json.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/events/EventInfo.h"

namespace velumen {

/// For showings and tests, at home: the sample world's old continuous battle is the current event, until the
/// next home answer. No day of the calendar has it.
inline void StageContinuousBattle() {
  DataManager::event_info_list() = EventInfo(Json::Parse(R"({"events": [{"event_id": 10, "event_type": 7, "content_id": 0,
      "event_prepare_end_time": "2026-01-01 15:00:00", "event_end_time": "2099-12-31 14:59:59",
      "rewards": [{"event_pt": 100, "reward_group_id": 3001}]}]})"));
  Util::SaveInt(PPKeys::EVENT_TOP_ENTER, 10);
}

}  // namespace velumen
