#pragma once

#include <span>

#include "game/battle/model/BattleDisaster.h"
#include "game/battle/model/MissionCharacterInfo.h"

namespace velumen {

struct BattleInfo;
struct BattleResult;

/// The tower's last battle as the cut-ins of the missions want it.
struct SuperiorBattleData {
  SuperiorBattleData() = default;
  SuperiorBattleData(const BattleInfo& info, const BattleResult& result, std::span<const int> party_row_ids);

  static PositionType GetPosition(int index);

  int MemberNum() const { return static_cast<int>(charaInfoList.size()); }
  /// Those who stood when the battle began.
  std::vector<MissionCharacterInfo> AliveMembers() const;
  /// The first of them; if nobody stood, the first of the party. The party must not be empty.
  const MissionCharacterInfo& GetLeaderInfo() const;

  std::vector<MissionCharacterInfo> charaInfoList;  ///< in the party's order: sky, land, sea
  std::vector<int> AliveCharaNoList;
  BattleDisaster disaster;
  bool isWin = false;
};

}  // namespace velumen
