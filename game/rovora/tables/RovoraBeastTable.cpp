/*
 * Loads the beasts from a CSV and finds each by its id; the header's field getters go through
 * GetInfo, so an id without a row throws from all of them alike.
 */
#include "game/rovora/tables/RovoraBeastTable.h"

#include <stdexcept>

namespace velumen {
namespace {

const RegisterTable<RovoraBeastTable> registered;

}  // namespace

void RovoraBeastTable::Read(const CSV& csv) {
  // A second row with the same id is refused.
  rows.Read(csv, KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return RovoraBeastInfo{.beast_Id = row[0],
                           .name = row[1],
                           .shadow_size = row[2],
                           .height = row[3],
                           .effect_size = row[4],
                           .shadow_position = row[5]};
  });
}

const RovoraBeastInfo& RovoraBeastTable::GetInfo(BeastId id) const {
  if (const RovoraBeastInfo* info = rows.Find(id)) return *info;
  throw std::out_of_range("there is no beast " + std::to_string(ToInt(id)));
}

}  // namespace velumen
