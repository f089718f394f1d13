/*
 * Loads the titles from the enabled rows into a map keyed by the id in column 0; where an id is
 * repeated, the first row is kept.
 */
#include "game/data/tables/rewards/ShouguoTable.h"

namespace velumen {
namespace {

const RegisterTable<ShouguoTable> registered;

}  // namespace

void ShouguoTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .id = row[0],
        .name = row[3],
        .description = row[4],
        .reward_group_id = row[8],
        .type = row[5],
    };
  });
}

const ShouguoTable::Info& ShouguoTable::GetInfo(ShougouId id) const { return rows.Get(id); }

}  // namespace velumen
