/*
 * Loads the voices on offer, keyed by their id, and the default voice of each character, keyed by
 * the character. The list queries of the first table start from ids that the caller supplies and
 * drop those without a row, so their results can be shorter than the input. In both tables a later
 * row replaces an earlier one with the same key.
 */
#include "game/data/tables/house/PhonographTables.h"

#include "engine/base/Log.h"
#include "engine/values/Strings.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<PhonographVoiceTable> registered_phonograph_voice;
const RegisterTable<PhonographDefaultVoiceTable> registered_phonograph_default_voice;

}  // namespace

void PhonographVoiceTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::LastWins, [](SingleRow row) {
    return Info{
        .id = row[0],
        .tab = row[2],
        .sell_type = row[3],
        .release_year = row[4],
        .icon = row[5].MayBeEmpty(),
        .name = row[6],
        .ticket_count = row[7].MayBeEmpty(),
        .start_time = row[8],
    };
  });
}

const PhonographVoiceTable::Info& PhonographVoiceTable::GetInfo(PhonographId id) const {
  // The warning only leaves a trace in the log; the look-up below still runs with the unknown id.
  if (!rows.Find(id)) log::Warning("PhonographVoiceTable NoKey : " + std::to_string(ToInt(id)));
  return rows.Get(id);
}

std::vector<PhonographVoiceTable::Info> PhonographVoiceTable::GetInfoList(
    std::span<const PhonographId> ids) const {
  std::vector<Info> voices;
  for (const PhonographId id : ids) {
    if (const Info* voice = rows.Find(id)) voices.push_back(*voice);
  }
  return voices;
}

std::vector<PhonographId> PhonographVoiceTable::GetIdList(std::span<const PhonographId> ids, int tab,
                                                          DateTime accessTime) const {
  // The null test must come first, since the other two read through the pointer. A voice is listed
  // from the very moment of its start time on, and nothing here ends its listing.
  return Where(ids, [&](PhonographId id) {
    const Info* voice = rows.Find(id);
    return voice && voice->tab == tab && voice->start_time <= accessTime;
  });
}

void PhonographDefaultVoiceTable::Read(const CSV& csv) {
  // The key is a member of the finished row, not a column, because the character's number stands
  // only inside the voice name.
  rows.Read(csv.Enabled(0), &Info::chara_id, Repeated::LastWins, [](SingleRow row) {
    const auto parts = Split(row[1].Text(), '_');
    // Parts 1 to 3 are read below, so four are needed. "voice_3_2_1" gives character 3, type 2 and
    // number 1; further parts are ignored, though `voice_name` keeps the whole text.
    if (parts.size() < 4) row[1].Refuse("it is not the name of a voice");
    return Info{
        .chara_id = CharaId{ParseInt(parts[1])},
        .type = VoiceType{ParseInt(parts[2])},
        .num = ParseInt(parts[3]),
        .voice_name = row[1],
    };
  });
}

const PhonographDefaultVoiceTable::Info& PhonographDefaultVoiceTable::GetInfo(CharaId id) const {
  return rows.Get(id);
}

}  // namespace velumen
