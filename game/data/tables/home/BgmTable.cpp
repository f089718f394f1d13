/*
 * Loads the home music by id and tells the tracks that the settings offer from those that merely
 * exist. The settings list and the limited look-up share one test, IsOffered, so they agree on
 * what is on offer at a given time.
 */
#include "game/data/tables/home/BgmTable.h"

#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<BgmTable> registered;

bool IsOffered(const BgmTable::Info& bgm) { return bgm.display_flag && IsReleased(bgm); }

}  // namespace

void BgmTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .id = row[0],
        .bgm_name = row[2],
        .image_name = row[3],
        .file_name = row[4],
        .sort_no = row[5],
        .description = row[6],
        .start_time = row[7].MayBeEmpty(),
        .display_flag = row[9].Optional(),
    };
  });
}

const BgmTable::Info& BgmTable::GetInfo(BgmId id, bool isDisplayLimited) const {
  const Info& bgm = rows.Get(id);
  // A track that is held back gives the empty row, so the caller gets a usable reference with an
  // empty file name.
  return !isDisplayLimited || IsOffered(bgm) ? bgm : EmptyRow<Info>();
}

std::vector<BgmId> BgmTable::GetIdList_HomeSetting() const { return FieldWhere(rows, &Info::id, IsOffered); }

}  // namespace velumen
