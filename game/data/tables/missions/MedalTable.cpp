/*
 * Keeps one row for each medal under the id in column 0, refusing a repeated id, and hands out its
 * texts and the condition that earns it.
 */
#include "game/data/tables/missions/MedalTable.h"

namespace velumen {
namespace {

const RegisterTable<MedalTable> registered;

}  // namespace

void MedalTable::Read(const CSV& csv) {
  rows.Read(csv, KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return Info{
        .id = row[0],
        .name = row[2],
        .description = row[3],
        .key_type = row[4],
        .code = row[5],
        .value = row[6],
    };
  });
}

const MedalTable::Info& MedalTable::GetInfo(MedalId id) const { return rows.Get(id); }

}  // namespace velumen
