/*
 * Holds what is known of a player's continuous battle, as plain data with hardly any logic. The
 * outer record has the fight's numbers and the received rewards; userDungeonData has status, party
 * and clears; the two optional parts are empty until something sets them. continuousBattleInfo()
 * hands out a reference to one shared record, so a change made through it is seen by the screens
 * that read it later.
 */
#pragma once

#include <optional>
#include <vector>

#include "game/data/DataManager.h"
#include "game/data/RewardInfo.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

enum class ContinuousBattleStatus : int {
  None = 0,
  RoomSelect = 10,
  BattleStart = 20,
  BattleEnd = 30,
  DungeonStart = 40
};

/// A run of the continuous battle, the tower's forerunner. No answer fills it today, so its screens see a
/// player who has not begun. The map of a run and the place on it are the climb's: `DungeonMap`.
struct RovoraBattleInfo {
  // IsWin relies on this order: lose is -1, notBattle 0, win 1 and bosswin 2, so a new outcome
  // must go on the right side of notBattle.
  enum class FinalJudgeStatus { lose = -1, notBattle, win, bosswin };
  enum class MapType { left = 1, right };
  // A type without named values of its own; a plain int does not turn into one by itself.
  enum class BuffId : int {};

  struct DungeonClearRecord {
    DungeonId dungeon_id{};
    int ClearCount = 0;
  };
  struct UserDungeonData {
    ContinuousBattleStatus Status = ContinuousBattleStatus::None;
    // May hold several entries for a gate; the pre-screen data takes the last one.
    std::vector<DungeonClearRecord> DungeonClearRecordInfo;
    std::vector<int> DungeonParty;  ///< row ids
    std::vector<BuffId> AcquiredDungeonLimitedBuffIds, ChoiceDungeonLimitedBuffIds;
    DungeonId CurrentDungeonId{};
    std::vector<MapType> RoomTypeIds;

    std::vector<MissionCharaId> GetDungeonParty() const;
    void UpdateCommonData(ContinuousBattleStatus status, std::vector<DungeonClearRecord> clears,
                          std::vector<int> party);
  };
  struct DungeonRoomSelectInfo {
    RoomType SpaceType{};
    std::vector<BuffId> BuffIdList;
    BuffId buff_id{};
    std::vector<int> newRewardIds;
  };
  struct DungeonBattleStartInfo {
    bool ClearFlag = false;
    std::vector<int> PartyCharasPower, PartyCharasSpecialBonusValue;
    int PartyPowerBuffRate = 0, PartyPowerDebuffRate = 0;
    int GetEventPt = 0;
    float ConstantBuffEffectValue = 0, GetConstantBuffEffectValue = 0, ConstantBuffEffectValueTotal = 0;
    std::vector<RewardInfo> DropItems;
    std::vector<int> newRewardIds;
  };

  int PartyMaxHp = 0, PartyActualHp = 0, PartyPower = 0;
  int EnemyId = 0, ModelNo = 0;
  int EnemyMaxHp = 0, EnemyActualHp = 0, EnemyActualHpBeforeBattle = 0;
  int LoseCount = 0;
  FinalJudgeStatus FinalJudgeResult = FinalJudgeStatus::notBattle;
  UserDungeonData userDungeonData;
  std::optional<DungeonBattleStartInfo> DungeonBattleStartInfos;
  std::optional<DungeonRoomSelectInfo> DungeonRoomSelectInfos;
  std::vector<int> dungeonAcquiredRewardIds;

  bool IsWin() const { return FinalJudgeResult > FinalJudgeStatus::notBattle; }
  void FinalJudgeStatusReset() { FinalJudgeResult = FinalJudgeStatus::notBattle; }
};

namespace DataManager {
inline RovoraBattleInfo& continuousBattleInfo() { return Record<RovoraBattleInfo>(); }
}  // namespace DataManager

}  // namespace velumen
