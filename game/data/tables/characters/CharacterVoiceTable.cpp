/*
 * Keeps the voiced lines grouped by character and finds them by type, number and age flag, or by
 * their id in the voice player. Apart from the lookup by PhonographId, which walks all rows, each
 * query first narrows to one character's group. IsFor and IsLine hold the matching rules, so that
 * the queries that list, pick and test lines agree on what fits.
 */
#include "game/data/tables/characters/CharacterVoiceTable.h"

#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<CharacterVoiceTable> registered;

// The arguments are captured by value because the returned predicate outlives this call.
auto IsFor(VoiceType type, bool adult_flag) {
  return [=](const CharacterVoiceTable::Info& line) {
    return line.type == type && line.adult_flag == adult_flag;
  };
}

// A number is unique at best within its type, so number 3 alone could fit a greeting and a
// farewell alike; type and age flag must match as well.
auto IsLine(VoiceType type, int num, bool adult_flag) {
  return
      [=](const CharacterVoiceTable::Info& line) { return line.num == num && IsFor(type, adult_flag)(line); };
}

}  // namespace

void CharacterVoiceTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, [](SingleRow row) {
    return Info{
        .id = row[0],
        .type = row[2],
        .num = row[3],
        .text = row[4],
        .adult_flag = row[5].MayBeAbsent(),
        .phonograph_id = row[6].Optional(),
    };
  });
}

std::span<const CharacterVoiceTable::Info> CharacterVoiceTable::GetList(CharaId id) const {
  return rows.Get(id);
}

// Gives copies of the fitting lines in a new list, while the overload without a type gives a view
// of the table's own rows.
std::vector<CharacterVoiceTable::Info> CharacterVoiceTable::GetList(CharaId id, VoiceType type,
                                                                    bool adult_flag) const {
  return Where(rows.Get(id), IsFor(type, adult_flag));
}

// Two calls with the same arguments can give different lines. A caller that needs both the text
// and the number of one line must take them from the same result.
const CharacterVoiceTable::Info& CharacterVoiceTable::GetInfo(CharaId id, VoiceType type,
                                                              bool adult_flag) const {
  return RandomWhere(rows.Get(id), IsFor(type, adult_flag));
}

// If several rows share type, number and age flag, the first of the character's group is taken.
const CharacterVoiceTable::Info& CharacterVoiceTable::GetInfo(CharaId id, VoiceType type, int num,
                                                              bool adult_flag) const {
  return FirstWhere(rows.Get(id), IsLine(type, num, adult_flag));
}

// The groups go by character, so this searches the lines of all of them. `none` is no key here,
// since every line that the voice player lacks carries it.
const CharacterVoiceTable::Info& CharacterVoiceTable::GetInfo(PhonographId id) const {
  return FirstWhere(rows, Is(&Info::phonograph_id, id));
}

// Uses the same predicate as the numbered GetInfo, so true means that GetInfo with these arguments
// finds a real line.
bool CharacterVoiceTable::IsInfo(CharaId id, VoiceType type, int num, bool adult_flag) const {
  return AnyWhere(rows.Get(id), IsLine(type, num, adult_flag));
}

// Lines without a phonograph id are dropped in both modes. The player's own data is consulted only
// with `isHasOnly`, and then only for lines that have an id.
std::vector<PhonographId> CharacterVoiceTable::GetPhonographIdList(CharaId id, bool isHasOnly) const {
  return FieldWhere(rows.Get(id), &Info::phonograph_id, [&](const Info& line) {
    return line.phonograph_id != PhonographId::none &&
           (!isHasOnly || DataManager::phonographVoiceInfo().IsVoice(line.phonograph_id));
  });
}

}  // namespace velumen
