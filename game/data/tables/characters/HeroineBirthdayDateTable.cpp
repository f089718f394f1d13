/*
 * Reads the birthday voice sets in file order and picks the current one by its start.
 */
#include "game/data/tables/characters/HeroineBirthdayDateTable.h"

#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<HeroineBirthdayDateTable> registered;

}  // namespace

void HeroineBirthdayDateTable::Read(const CSV& csv) {
  rows.Read(csv, [](SingleRow row) {
    return Info{
        .start = row[0],
        .type = row[1],
        .adult_flag = row[2].MayBeAbsent(),
    };
  });
}

// The loop runs to the end, so a later row that has started overrides the earlier ones: the file's
// order decides, not the latest date. Before any start, `heroine_birthday` holds.
VoiceType HeroineBirthdayDateTable::GetCurrentVoiceType() const {
  VoiceType current = VoiceType::heroine_birthday;
  for (const Info& set : rows) {
    if (HasStarted(set.start)) current = set.type;
  }
  return current;
}

bool HeroineBirthdayDateTable::GetAdultFlag(VoiceType type) const {
  return FirstWhere(rows, Is(&Info::type, type)).adult_flag;
}

// The flag itself serves as the condition, so the types of the adult rows remain.
std::vector<VoiceType> HeroineBirthdayDateTable::GetAdultVoiceType() const {
  return FieldWhere(rows, &Info::type, &Info::adult_flag);
}

}  // namespace velumen
