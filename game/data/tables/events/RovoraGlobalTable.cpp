#include "game/data/tables/events/RovoraGlobalTable.h"

#include "engine/values/Strings.h"

namespace velumen {
namespace {

const RegisterTable<RovoraGlobalTable> registered;

}  // namespace

void RovoraGlobalTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins,
            [](SingleRow row) { return Info{.value = row[3]}; });
}

int RovoraGlobalTable::Number(int id) const { return TryParseInt(rows.Get(id).value).value_or(0); }

}  // namespace velumen
