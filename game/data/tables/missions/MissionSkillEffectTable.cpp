/*
 * Stores the skill effects by skill and then by level, keeping all effects of one level together.
 * The two look-ups treat a missing level differently: the one that returns a span falls back to
 * another level, the one that returns a single effect does not.
 */
#include "game/data/tables/missions/MissionSkillEffectTable.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<MissionSkillEffectTable> registered;

}  // namespace

void MissionSkillEffectTable::Read(const CSV& csv) {
  // Several empty cells become -1 and not 0, which keeps "not given" apart from a real 0.
  rows.Read(csv.Enabled(1), KeyAt{2}, KeyAt{3}, [](SingleRow row) {
    return Info{
        .id = row[2],
        .level = row[3],
        .probability = row[4].MayBeEmpty(),
        .effect_type = row[5].MayBeEmpty(-1),
        .effect_code = row[6].MayBeEmpty(-1),
        .on_off = row[7].MayBeEmpty(),
        .effect_value = row[8].MayBeEmpty(-1.0f),
        .target = row[9].MayBeEmpty(-1),
        .key_contry = row[10],
        .key_position = row[11],
        .key_characteristic_type = row[12],
        .key_characteristic = row[13],
        .key_character = row[14],
        .key_weather = row[15],
        .key_place = row[16],
        .limit_num = row[17].MayBeEmpty(),
    };
  });
}

std::span<const MissionSkillEffectTable::Info> MissionSkillEffectTable::GetSkillinfoByLevelt(
    MissionSkillId id, int level) const {
  const RowGroups<int, Info>& levels = rows.Get(id);
  const std::span<const Info> effects = levels.Get(level);
  // If the table names levels 1 and 2 in that order, a request for level 5 gives the effects of
  // level 1. The test of `levels` guards `front()`: a skill without rows has no first level, and
  // the result stays empty.
  return effects.empty() && !levels.empty() ? levels.Get(levels.Keys().front()) : effects;
}

const MissionSkillEffectTable::Info& MissionSkillEffectTable::GetSkillInfoByLevel(MissionSkillId id,
                                                                                  int level) const {
  return FirstWhere(rows.Get(id), Is(&Info::level, level));
}

}  // namespace velumen
