/*
 * Loads the type and the point item of each enabled event; if an event is repeated, its first row
 * wins.
 */
#include "game/data/tables/events/EventDataTable.h"

namespace velumen {
namespace {

const RegisterTable<EventDataTable> registered;

}  // namespace

void EventDataTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins,
            [](SingleRow row) { return Info{.type = row[2], .ItemId = row[5]}; });
}

}  // namespace velumen
