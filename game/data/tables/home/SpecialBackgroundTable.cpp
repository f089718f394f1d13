/*
 * Replaces a home background on birthdays. Rows are grouped by the background that they replace,
 * and the first one of the right kind that is in its period wins. GetBackgroundSwitchName builds
 * on that choice and turns it into a picture name, but only after the tutorial. Where nothing
 * applies, the id or name that was passed in comes back.
 */
#include "game/data/tables/home/SpecialBackgroundTable.h"

#include <utility>

#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Dates.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/home/BackgroundTable.h"

namespace velumen {
namespace {

const RegisterTable<SpecialBackgroundTable> registered;

/// Who was born on 29 February celebrates on 1 March in the years that lack it.
bool IsPlayersBirthday() {
  const DateTime today = DataManager::GetAcutalServerTime();
  const std::pair born(DataManager::main_info().birth_month, DataManager::main_info().birth_day);
  const bool moved = born == std::pair(2, 29) && DateTime::DaysInMonth(today.Year(), 2) < 29;
  return std::pair(today.Month(), today.Day()) == (moved ? std::pair(3, 1) : born);
}

}  // namespace

void SpecialBackgroundTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{4}, [](SingleRow row) {
    return Info{
        .start_time = row[2].MayBeEmpty(),
        .end_time = row[3].MayBeEmpty(),
        .background_id = row[4],
        .after_background_id = row[5],
        .type = row[6],
    };
  });
}

BackgroundId SpecialBackgroundTable::GetSpecialBackgroundId(BackgroundId before_id) const {
  // The kinds form the outer loop so that they outrank table order: on the player's birthday, a
  // character's row that stands higher in the table still loses.
  for (const SPBackgroundType type : {SPBackgroundType::UserBD, SPBackgroundType::CharaBD}) {
    // Only the player's rows are tied to a day here. A character's row depends on its period
    // alone, so the table has to give it the right dates.
    if (type == SPBackgroundType::UserBD && !IsPlayersBirthday()) continue;
    for (const Info& row : rows.Get(before_id)) {
      if (row.type == type && InPeriod(row.start_time, OrNever(row.end_time), Including::BothEnds))
        return row.after_background_id;
    }
  }
  return before_id;
}

std::string SpecialBackgroundTable::GetBackgroundSwitchName(BackgroundId id,
                                                            const std::string& bgName) const {
  const BackgroundId special = TutorialUtil::TutorialEnd() ? GetSpecialBackgroundId(id) : id;
  // The caller's name is returned as it came; the time of day is added only to a replacement's
  // picture name.
  if (special == id) return bgName;
  return DataManager::background_table().GetInfo(special).image_name + Util::GetBGTimeString();
}

}  // namespace velumen
