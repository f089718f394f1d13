/*
 * Fills one map from id to number, which the getters read by fixed ids; a repeated id is refused.
 */
#include "game/data/tables/events/RovoraGlobalTable.h"

namespace velumen {
namespace {

const RegisterTable<RovoraGlobalTable> registered;

}  // namespace

void RovoraGlobalTable::Read(const CSV& csv) {
  values.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) { return row[3].As<int>(); });
}

}  // namespace velumen
