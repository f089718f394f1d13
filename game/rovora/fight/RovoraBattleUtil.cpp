/*
 * Builds the resource names shared by the battle screens and picks a disaster's form from its hp.
 */
#include "game/rovora/fight/RovoraBattleUtil.h"

#include "engine/values/Format.h"
#include "game/battle/model/BattleDisaster.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/characters/CharacterInfoTable.h"

namespace velumen::RovoraBattleUtil {

std::string battleBgName() {
  return Format("event_bg_dungeon_{0}", DataManager::event_info_list().GetReplayEventId());
}

std::string DisasterModelFileName(int model, DisasterFormType form) {
  return BattleDisaster::ModelName(model, form);
}

std::string DisasterIconName(int model) { return Format("cooking_yakusai_icon_{0}", model); }

DisasterFormType CalcDisasterFormTypeByHp(int max_hp, int hp) {
  // Decided before any share is worked out, so 0 hp gives Third whatever the maximum.
  if (hp < 1) return DisasterFormType::Third;
  // The share is scaled to a percentage: 50 of 200 hp gives 25 to compare.
  return ShareOf(hp, max_hp) * 100 > BattleDisaster::DisasterNextFormPercent ? DisasterFormType::First
                                                                             : DisasterFormType::Second;
}

std::string BeastPartnerName(BeastId beast) {
  return DataManager::chara_info_table().GetCharaInfo(CharaId{ToInt(beast)}).chara_name;
}

}  // namespace velumen::RovoraBattleUtil
