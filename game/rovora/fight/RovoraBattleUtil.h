#pragma once

#include <string>

#include "game/battle/model/BattleTypes.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

/// How full a bar is; 0 if there is no whole.
inline float ShareOf(int part, int whole) {
  return whole == 0 ? 0 : static_cast<float>(part) / static_cast<float>(whole);
}

/// Names that the screens of a climb share.
namespace RovoraBattleUtil {

inline constexpr char DisasterCutInSe1[] = "disaster_cutin1_se", DisasterCutInSe2[] = "disaster_cutin2_se";
inline constexpr char enemyIconFileName[] = "cooking_icon", effectIconName[] = "dungeon_effect_icon";

/// Of the event that is being held.
std::string battleBgName();
std::string DisasterModelFileName(int model, DisasterFormType form);
/// It lies in the sheet `enemyIconFileName`.
std::string DisasterIconName(int model);
/// In the tower exactly 30 % is still the first form.
DisasterFormType CalcDisasterFormTypeByHp(int max_hp, int hp);

/// A beast belongs to the character that has its id.
std::string BeastPartnerName(BeastId beast);

}  // namespace RovoraBattleUtil

}  // namespace velumen
