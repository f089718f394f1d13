#include "game/data/tables/missions/MissionSkillTable.h"

#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/missions/MissionSkillEffectTable.h"

namespace velumen {
namespace {

const RegisterTable<MissionSkillTable> registered;

void ConvertDescriptionText(MissionSkillTable::Info& skill) {
  const auto effects = DataManager::mission_skill_effect_table().GetSkillinfoByLevelt(skill.id, skill.level);
  if (effects.empty()) return;
  const auto fill = [&](std::string_view mark, auto number) {
    skill.description = ReplaceAll(skill.description, mark, Format("{0}", number));
  };
  fill("#1", effects[0].effect_value);
  if (effects.size() > 1) fill("#2", effects[1].effect_value);
  fill("#X", effects[0].probability);
  fill("#M", effects[0].limit_num);
}

}  // namespace

void MissionSkillTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, [](SingleRow row) {
    return Info{
        .id = row[0],
        .level = row[2],
        .skill_name = row[3],
        .description = row[4],
        .inequality = row[5],
        .name_2line = row[6],
    };
  });
}

MissionSkillTable::Info MissionSkillTable::GetSkillinfoByLevel(MissionSkillId id, int level) const {
  const std::span<const Info> levels = rows.Get(id);
  const Info* found = FindWhere(levels, Is(&Info::level, level));
  if (!found) return levels.empty() ? Info{} : levels.front();
  Info skill = *found;
  ConvertDescriptionText(skill);
  return skill;
}

}  // namespace velumen
