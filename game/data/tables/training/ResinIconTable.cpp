/*
 * Replaces the icon of a training spot while a row's period lasts, both ends included.
 */
#include "game/data/tables/training/ResinIconTable.h"

#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<ResinIconTable> registered;

bool IsInForce(const ResinIconTable::Info& icon) {
  return InPeriod(icon.start_time, icon.end_time, Including::BothEnds);
}

}  // namespace

void ResinIconTable::Read(const CSV& csv) {
  // An empty end becomes the latest DateTime, so such an icon stays in force once it has begun.
  rows.Read(csv, [](SingleRow row) {
    return Info{
        .id = row[0],
        .iconName = row[1],
        .start_time = row[2].MayBeEmpty(),
        .end_time = row[3].MayBeEmpty(DateTime::Max()),
    };
  });
}

bool ResinIconTable::HaveReplaceResinIcon() const { return AnyWhere(rows, IsInForce); }

std::string ResinIconTable::GetResinIconName(ResinId id) const {
  // If several rows for the spot are in force, the first wins. With none, id 7 gives
  // "spot_icon_b_7".
  const Info* icon = FindWhere(rows, [&](const Info& row) { return row.id == id && IsInForce(row); });
  return icon ? icon->iconName : "spot_icon_b_" + std::to_string(ToInt(id));
}

}  // namespace velumen
