#include "game/rovora/tables/RovoraMiniTalkTable.h"

#include <stdexcept>

#include "game/data/tables/Search.h"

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

}  // namespace velumen
