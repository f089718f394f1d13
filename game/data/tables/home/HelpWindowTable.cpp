/*
 * Keeps the help slides as a plain list, because several rows share one topic id. A topic's slides
 * are picked out by a scan that returns them as a new list, empty for an unknown topic.
 */
#include "game/data/tables/home/HelpWindowTable.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<HelpWindowTable> registered;

}  // namespace

void HelpWindowTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), [](SingleRow row) {
    return Info{
        .id = HelpWindowId{row[0].TolerantInt()},
        .no = row[2].TolerantInt(),
        .image_name = row[3],
        .help_kyousei = row[4].TolerantInt(),
    };
  });
}

std::vector<HelpWindowTable::Info> HelpWindowTable::GetInfoList(HelpWindowId id) const {
  return Where(rows, Is(&Info::id, id));
}

}  // namespace velumen
