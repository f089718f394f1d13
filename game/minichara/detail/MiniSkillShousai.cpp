/*
 * Shows either the leader skill or the mission skill of a mini character. The table row gives the
 * skill's id and the player's copy gives its level, and both are needed to look up the name and
 * description.
 */
#include "game/minichara/detail/MiniSkillShousai.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/tables/missions/MissionSkillTable.h"
#include "game/minichara/cells/MiniIcon.h"
#include "game/minichara/cells/MiniStars.h"

namespace velumen {
namespace {

const Registered<MiniSkillShousai> registered;

}  // namespace

void MiniSkillShousai::Init(const MiniCopy& mini, bool is_leader) {
  const MissionCharacterTable::Info& row = RowOf(mini);
  const int level = is_leader ? mini.leader_skill_lv : mini.normal_skill_lv;
  const auto skill = DataManager::mission_skill_table().GetSkillinfoByLevel(
      is_leader ? row.leader_skill_id : row.mission_skill_id, level);
  skill_banner->SetSprite(is_leader ? "count_leader" : "count_quiet");
  skill_kind->SetKey(is_leader ? "MINI_LEADER_SKILL" : "MINI_MISSION_SKILL");
  skill_name->SetText(skill.skill_name);
  skill_lv->SetText(Format("Lv. {0}", level));
  skill_desc->SetText(skill.description);
  // The title stands for all three owner links: a template that has it must have the icon and the
  // stars too, as these are used without a check of their own.
  if (!CardTitle) return;
  CardTitle->SetText(row.name);
  ShowMiniPicture(kyara_icon, mini.card_id);
  stars->Show(row.rarity);
}

}  // namespace velumen
