/*
 * Answers which seasonal voices are in force at the moment of the call, and with which line and
 * priority. Nothing is cached: each query tests the periods again, so answers change as periods
 * begin and end. A caller would normally take the kinds from `GetActualVoiceList` and then ask for
 * the line of the one it chose.
 */
#include "game/data/tables/house/VoicePlayListDate.h"

#include "engine/Engine.h"
#include "engine/values/Random.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<VoicePlayListDate> registered;

/// Line 5 takes turns with line 6, at random.
constexpr int kLineWithTwin = 5;

bool IsActive(const VoicePlayListDate::Info& entry) {
  return InPeriod(entry.start, entry.end, Including::BothEnds);
}

}  // namespace

void VoicePlayListDate::Read(const CSV& csv) {
  // An empty end becomes the latest possible date, so such an entry stays in force once it has
  // begun.
  rows.Read(csv, [](SingleRow row) {
    return Info{
        .start = row[0],
        .end = row[1].MayBeEmpty(DateTime::Max()),
        .voice_type = row[2],
        .type_no = row[3],
        .priority_group_no = row[4].Optional(),
    };
  });
}

std::vector<std::pair<VoiceType, int>> VoicePlayListDate::GetActualVoiceList() const {
  std::vector<std::pair<VoiceType, int>> kinds;
  // Kinds are not merged: one with two entries in force appears twice in the result.
  for (const Info& entry : Where(rows, IsActive))
    kinds.emplace_back(entry.voice_type, entry.priority_group_no);
  return kinds;
}

int VoicePlayListDate::GetVoiceNum(VoiceType type) const {
  const Info* entry = FindActive(type);
  if (!entry) return kNotActive;
  return entry->type_no == kLineWithTwin ? Service<Random>().Range(kLineWithTwin, kLineWithTwin + 2)
                                         : entry->type_no;
}

int VoicePlayListDate::GetVoicePriority(VoiceType type) const {
  const Info* entry = FindActive(type);
  return entry ? entry->priority_group_no : kNotActive;
}

const VoicePlayListDate::Info* VoicePlayListDate::FindActive(VoiceType type) const {
  return FindWhere(rows, [&](const Info& entry) { return entry.voice_type == type && IsActive(entry); });
}

}  // namespace velumen
