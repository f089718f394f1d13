/*
 * Loads the special paintings by id, the first row winning where an id repeats. Paintings that are
 * not released yet are stored too; GetInfo and GetList check the release at each call.
 */
#include "game/data/tables/home/SpecialIllustTable.h"

#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<SpecialIllustTable> registered;

}  // namespace

void SpecialIllustTable::Read(const CSV& csv) {
  // An empty size cell is read as 100 per cent, since 0 would leave the picture without any size.
  rows.Read(csv.FilledAndEnabled(1), KeyAt{0}.MayBeEmpty(), Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .id = row[0].MayBeEmpty(),
        .special_illust_name = row[2],
        .character_id = row[3].MayBeEmpty(),
        .start_time = row[4].Optional(),
        .no = row[5].MayBeEmpty(),
        .description = row[6],
        .home_position_size = row[7].MayBeEmpty(100),
        .home_position_x = row[8].MayBeEmpty(),
        .home_position_y = row[9].MayBeEmpty(),
        .serif_position = row[10].MayBeEmpty(),
        .anime_type = row[11],
    };
  });
}

const SpecialIllustTable::Info& SpecialIllustTable::GetInfo(SpecialIllustId id) const {
  return IfReleased(rows.Get(id));
}

std::vector<SpecialIllustId> SpecialIllustTable::GetList() const {
  return FieldWhere(rows, &Info::id, IsReleased);
}

// This skips the release check, so an id can exist here while GetInfo still gives the empty row
// for it.
bool SpecialIllustTable::HasSpecialIllust(SpecialIllustId id) const { return rows.Find(id) != nullptr; }

}  // namespace velumen
