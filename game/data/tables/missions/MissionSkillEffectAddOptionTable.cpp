/*
 * Holds optional changes to the skill cut-in, one row for each mini character; a null result tells
 * the caller to keep its usual staging.
 */
#include "game/data/tables/missions/MissionSkillEffectAddOptionTable.h"

namespace velumen {
namespace {

const RegisterTable<MissionSkillEffectAddOptionTable> registered;

}  // namespace

void MissionSkillEffectAddOptionTable::Read(const CSV& csv) {
  // The id may be empty, and this must be allowed for the key and the field alike. For
  // `skill_motion_trigger` any text at all counts as true, even "0".
  rows.Read(csv, KeyAt{0}.MayBeEmpty(), Repeated::Refused, [](SingleRow row) {
    return Info{
        .id = row[0].MayBeEmpty(),
        .flash_timing = row[1].MayBeEmpty(),
        .aura_fade_timing = row[2],
        .skill_magic_circle_pos = row[3],
        .skill_motion_trigger = !row[4].Text().empty(),
    };
  });
}

const MissionSkillEffectAddOptionTable::Info* MissionSkillEffectAddOptionTable::TryGetSkillEffectOverride(
    MissionCharaId id) const {
  return rows.Find(id);
}

}  // namespace velumen
