/*
 * Loads the home backgrounds by id and holds back those that are not released yet. Read stores the
 * enabled rows whatever their start time; the release is checked at each look-up, so a background
 * can appear without the table being read again.
 */
#include "game/data/tables/home/BackgroundTable.h"

#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<BackgroundTable> registered;

}  // namespace

void BackgroundTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .id = row[0],
        .background_name = row[2],
        .image_name = row[3],
        .sort_no = row[4].Optional(),
        .description = row[5].Optional(),
        .start_time = row[6].Optional(),
        .display_status = row[7].Optional(),
    };
  });
}

const BackgroundTable::Info& BackgroundTable::GetInfo(BackgroundId id) const {
  return IfReleased(rows.Get(id));
}

std::vector<BackgroundId> BackgroundTable::GetList() const { return FieldWhere(rows, &Info::id, IsReleased); }

}  // namespace velumen
