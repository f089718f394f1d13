/*
 * Loads one row of settings for each tower event and hands it out by event id. Read fills the map,
 * and the field getters of the class go through GetInfo, so what happens for an unknown event is
 * decided here alone.
 */
#include "game/rovora/tables/RovoraEventDataTable.h"

#include <stdexcept>

namespace velumen {
namespace {

const RegisterTable<RovoraEventDataTable> registered;

}  // namespace

void RovoraEventDataTable::Read(const CSV& csv) {
  // Cell 1 says whether a row counts at all, so the fields pass from cell 0 to cell 2. A second
  // row with the same event id fails the load instead of replacing the first.
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return RovoraEventDataInfo{.event_id = row[0],
                               .character_id = row[2],
                               .beast_id = row[3],
                               .rovora_key_id = row[4],
                               .prologue_id = row[5],
                               .epilogue_id = row[6],
                               .epilogue_window_end = row[7],
                               .event_characteristic_id = row[8],
                               .rovora_drop_group_id_dungeon = row[9],
                               .rovora_drop_group_id_explore = row[10],
                               .rovora_drop_group_id_beast_interaction = row[11],
                               .beast_interaction_mission_character_id = row[12],
                               .key_rate_open_time = row[13]};
  });
}

const RovoraEventDataInfo& RovoraEventDataTable::GetInfo(EventId id) const {
  if (const RovoraEventDataInfo* info = rows.Find(id)) return *info;
  throw std::out_of_range("there is no tower event " + std::to_string(ToInt(id)));
}

}  // namespace velumen
