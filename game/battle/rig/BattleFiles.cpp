/*
 * Gathers the names of the resources a battle needs and hands them to the ResourceManager as one
 * list. Members and Disasters are turned into names, which all pass through Add. A Disaster takes
 * two rounds: AddDisaster asks for its figures and cut-in data, and only when these are loaded can
 * MagicOf read which particles the data names and make a second list.
 */
#include "game/battle/rig/BattleFiles.h"

#include <algorithm>

#include "game/battle/model/BattleDisaster.h"
#include "game/battle/model/MissionCharacterInfo.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {

// Names keep the order in which they first came; an empty or repeated one is dropped, so callers
// need not check.
void BattleFiles::Add(std::string name) {
  if (!name.empty() && !std::ranges::count(names, name)) names.push_back(std::move(name));
}

void BattleFiles::AddFigure(const MissionCharacterInfo& member) {
  if (member.miniCharaMissionCharaId != MissionCharaId::none)
    Add(MiniKyaraFile(member.miniCharaMissionCharaId));
}

void BattleFiles::AddSkill(const MissionCharacterInfo& member) {
  Add(MissionUtil::GetTeamSkillName(member.charaId, member.missionCharaId));
}

void BattleFiles::AddOwnAttack(const MissionCharacterInfo& member, MissionUtil::ResourceType part) {
  if (DataManager::mission_character_table().GetInfo(member.missionCharaId).small_attack_par.empty()) return;
  Add(MissionUtil::GetResoureName(member.charaId, part, member.missionCharaId));
}

void BattleFiles::AddDisaster(const BattleDisaster& disaster) {
  Add(BattleDisaster::ModelName(disaster.model, disaster.currentForm));
  Add(BattleDisaster::ModelName(disaster.model, disaster.afterForm));
  for (const int form : {1, 2}) Add(DisasterCutInData::FileName(disaster.model, form));
}

BattleFiles BattleFiles::MagicOf(const BattleDisaster& disaster) {
  BattleFiles files;
  for (const DisasterCutInData& data : disaster.cutInData) {
    for (std::string& name : data.ParticleNames()) files.Add(std::move(name));
  }
  // The figure that stands in for one that the server lacks.
  for (const DisasterFormType form : {disaster.currentForm, disaster.afterForm}) {
    if (!ResourceManager::Instance()->GetObjectDirect(BattleDisaster::ModelName(disaster.model, form))) {
      files.Add(BattleDisaster::ModelName(1, DisasterFormType::First));
    }
  }
  return files;
}

void BattleFiles::Load(Callback<> loaded) const {
  ResourceManager::Instance()->LoadObjectbyList(names, std::move(loaded));
}

}  // namespace velumen
