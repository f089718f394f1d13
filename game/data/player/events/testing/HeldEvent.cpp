/*
 * Puts one running event into the tables and the player's record for tests. The event has to be
 * the same one in three places, so the 7 that begins each row is also the event id in the list.
 */
#include "game/data/player/events/testing/HeldEvent.h"

#include "engine/values/Format.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/events/EventEffectiveTables.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/testing/Tables.h"

namespace velumen {

void HoldEvent(const std::vector<int>& card_ids, const std::vector<int>& mini_ids, int percent) {
  std::string rules;
  // The pass rate is a whole number, rounded down: 20 gives 30, and 25 gives 37.
  for (const int id : card_ids) rules += Format("7,1,{0},1,1,,,{1},{2}\n", id, percent, percent * 3 / 2);
  for (const int id : mini_ids) rules += Format("7,1,{0},2,11,,,{1},{2}\n", id, percent, percent * 3 / 2);
  SetRows<EventEffectiveTable>(rules);
  SetRows<EventTable>("7,1,,2020-01-01,2020-01-01,2099-12-31,,,,");
  DataManager::event_info_list().list = {{.eventId = EventId{7},
                                          .eventType = EventType::normnal,
                                          .actualTopInfo = {.end_time = DateTime::Max()}}};
}

}  // namespace velumen
