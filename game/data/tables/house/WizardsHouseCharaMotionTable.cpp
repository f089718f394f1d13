/*
 * Groups the poses by the voice name in column 1, so that one voice can change pose several times
 * while it plays; `GetInfo` gives a view of the table's rows, not copies.
 */
#include "game/data/tables/house/WizardsHouseCharaMotionTable.h"

namespace velumen {
namespace {

const RegisterTable<WizardsHouseCharaMotionTable> registered;

}  // namespace

void WizardsHouseCharaMotionTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(0), KeyAt{1}, [](SingleRow row) {
    return Info{
        .start_time = row[2],
        .face = row[3],
        .motion = row[4],
        .tere = row[5],
    };
  });
}

std::span<const WizardsHouseCharaMotionTable::Info> WizardsHouseCharaMotionTable::GetInfo(
    std::string_view voice_name) const {
  return rows.Get(voice_name);
}

}  // namespace velumen
