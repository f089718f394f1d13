/*
 * Groups the enabled rows by card and answers with the whole group or the part reached at a level.
 */
#include "game/data/tables/cards/CardGrownListTable.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<CardGrownListTable> registered;

}  // namespace

void CardGrownListTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return Info{
        .id = row[2],
        .level = row[3],
        .type = row[4],
        .type_id = row[5],
        .value = row[6],
    };
  });
}

std::vector<CardGrownListTable::Info> CardGrownListTable::GetInfo(CardId id, int level) const {
  // Every row is tested, as the file may list level 20 before level 10, and asking at 10 must
  // still find the second.
  return Where(rows.Get(id), [&](const Info& growth) { return growth.level <= level; });
}

std::span<const CardGrownListTable::Info> CardGrownListTable::GetAllInfo(CardId id) const {
  return rows.Get(id);
}

}  // namespace velumen
