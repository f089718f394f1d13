#pragma once

#include <map>
#include <vector>

#include "game/rovora/climb/BattleReport.h"
#include "game/rovora/tables/RovoraDisasterTables.h"

namespace velumen {

/// In `BattleResult::disasterDamageList`: a blow that missed.
inline constexpr int MissInt = -9999999;

/// How things stand when a battle, or the continued part of one, begins. Members go by their place in the
/// party, 0 to 2.
struct BattleInfo {
  RovoraEvent::BattleReport battleReport;  ///< so far
  bool canSurpriseAttackAndFirstStrike = false;
  int remainHp = 0;  ///< the Disaster's
  std::map<int, int> remainCharaHpDict;
  std::map<int, int> skillValueDict;  ///< per cent, by `RovoraSkillType`
  std::vector<int> charaPowerList;
  std::vector<int> charaRowIdList;
  RovoraDisasterTable::Info disasterInfo;
  CharacteristicId disasterWeakCharactaristicId{};
  bool isSuperiorDisaster = false;  ///< the one at the top: all who stand strike in every turn

  friend bool operator==(const BattleInfo&, const BattleInfo&) = default;
};

/// How it went. A battle is decided before anything of it is shown; the screens only replay this.
struct BattleResult {
  RovoraEvent::BattleReport battleReport;
  int disasterHp = 0;
  bool isSurpriseAttack = false;  ///< by the beast
  int surpriseAttackDamage = 0;
  bool isFirstStrike = false;
  int firstStrikeIndex = 0;
  int firstStrikeDamage = 0;
  std::vector<int> disasterDamageList;  ///< each of the party's blows, or `MissInt`
  std::vector<int> allKaihiCharaList;   ///< who was attacked and dodged ("kaihi") every time
  std::map<int, int> charaHpDict;       ///< may be below 0

  bool isWin() const { return disasterHp < 1; }

  friend bool operator==(const BattleResult&, const BattleResult&) = default;
};

/// A power with the attack skill on top. Single precision, in this order: the server's figures agree with it.
inline int PowerWithSkill(int power, int attack_skill) {
  return static_cast<int>((static_cast<float>(attack_skill) / 100 + 1) * static_cast<float>(power));
}

}  // namespace velumen
