/*
 * Reads the two tables behind the stamp cards and joins them with the player's record. One table
 * holds the stamps and dates of a page, the other the chapters and reward group of a stamp. The
 * functions at the end look up a page or part in these tables first, then ask the player's stamp
 * info about the ids they found.
 */
#include "game/event/stamps/StampRallyTables.h"

#include "game/data/player/events/StampRallyInfo.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<StampRallyCardTable> stamp_cards;
const RegisterTable<StampRallyRewardTable> stamp_rewards;

}  // namespace

void StampRallyCardTable::Read(const CSV& csv) {
  rows.Read(csv, KeyAt{0}.MayBeEmpty(), Repeated::Refused, [](SingleRow row) {
    return Info{.page_id = row[0].MayBeEmpty(),
                .stamp_ids = row[2],
                .start_time = row[3].MayBeEmpty(),
                .end_time = row[4].MayBeEmpty()};
  });
}

std::vector<StampRallyCardTable::Info> StampRallyCardTable::GetActivePageList() const {
  return Where(rows,
               [](const Info& page) { return HasStarted(page.start_time) && !HasPassed(page.end_time); });
}

int StampRallyCardTable::GetPageId(int stamp_id) const {
  return FirstWhere(rows, [&](const Info& page) { return std::ranges::count(page.stamp_ids, stamp_id) > 0; })
      .page_id;
}

void StampRallyRewardTable::Read(const CSV& csv) {
  rows.Read(csv, KeyAt{0}.MayBeEmpty(), Repeated::Refused, [this](SingleRow row) {
    const Info info{.stamp_id = row[0].MayBeEmpty(),
                    .part_id = row[2].MayBeEmpty(),
                    .chapter_ids = row[3],
                    .reward_group_id = row[4].MayBeEmpty()};
    // A stamp without chapters stands for its whole part, so only such stamps enter the
    // dictionary. If stamps 1 and 2 both name part 1.5 without chapters, the second row is
    // refused. Stamps with chapters may share a part.
    if (info.chapter_ids.empty() && !partClearIdDic.try_emplace(info.part_id, info.stamp_id).second)
      row.Refuse("同じIDがあった");
    return info;
  });
}

int StampRallyRewardTable::GetPartClearStampId(float part_id) const {
  const auto found = partClearIdDic.find(part_id);
  return found == partClearIdDic.end() ? 0 : found->second;
}

std::vector<int> StampRally::GetNewStampIds(int page_id) {
  return Where(DataManager::stampRallyCardTable().GetInfo(page_id).stamp_ids,
               [](int id) { return DataManager::stamp_rally_info().NewStampIdContain(id); });
}

// A part without such a stamp asks about id 0.
bool StampRally::IsPageAllClear(float part_id) {
  return DataManager::stamp_rally_info().AlreadyStampIdContain(
      DataManager::stampRallyRewardTable().GetPartClearStampId(part_id));
}

}  // namespace velumen
