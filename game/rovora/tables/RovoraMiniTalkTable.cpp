/*
 * Holds the small talks by id and works out which of them a rise of trust opens. For that it leans
 * on the trust table, which turns a level into a stage; the stage then leads to a talk of the
 * event here.
 */
#include "game/rovora/tables/RovoraMiniTalkTable.h"

#include <stdexcept>

#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"
#include "game/rovora/tables/RovoraSympathyTable.h"

namespace velumen {
namespace {

const RegisterTable<RovoraMiniTalkTable> registered;

}  // namespace

void RovoraMiniTalkTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return RovoraMiniTalkInfo{.Id = row[0],
                              .sub_title = row[2],
                              .event_id = row[3],
                              .sympathy_stage = row[4],
                              .unlock_key_count = row[5],
                              .key_open_date = row[6]};
  });
}

const RovoraMiniTalkInfo& RovoraMiniTalkTable::GetInfo(int id) const {
  if (const RovoraMiniTalkInfo* info = Find(id)) return *info;
  throw std::out_of_range("there is no small talk " + std::to_string(id));
}

std::vector<RovoraMiniTalkInfo> RovoraMiniTalkTable::GetInfoList(EventId event) const {
  return Where(rows, Is(&RovoraMiniTalkInfo::event_id, event));
}

// An unset date counts as never, so keys cannot open such a talk. An unknown id throws.
bool RovoraMiniTalkTable::IsKeyOpen(int id) const { return HasPassed(OrNever(GetInfo(id).key_open_date)); }

int RovoraMiniTalkTable::GetIdBySympathyStage(EventId event, int stage) const {
  return FirstWhere(rows,
                    [&](const RovoraMiniTalkInfo& talk) {
                      return talk.event_id == event && talk.sympathy_stage == stage;
                    })
      .Id;
}

std::vector<int> RovoraMiniTalkTable::GetIdsReleasedBetween(EventId event, int level_before,
                                                            int level_now) const {
  const RovoraSympathyTable& levels = DataManager::rovoraSympathyTable();
  std::vector<int> ids;
  // Goes up one level at a time, so that a jump over several stages misses none. If levels 3 to 6
  // have stages 1, 1, 2 and 3, a rise from 3 to 6 gives the talks of stages 2 and 3. Without a
  // rise the list is empty.
  for (int level = level_before; level < level_now; ++level) {
    const int stage = levels.GetSympathyStage(level + 1);
    if (stage == levels.GetSympathyStage(level)) continue;
    // An id of 0 means that the stage has no talk, so no real talk can use it.
    if (const int id = GetIdBySympathyStage(event, stage)) ids.push_back(id);
  }
  return ids;
}

}  // namespace velumen
