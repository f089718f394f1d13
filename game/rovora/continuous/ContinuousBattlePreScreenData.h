#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "game/data/CharaId.h"
#include "game/rovora/tables/DungeonTables.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

/// The three of a continuous battle. Their power is worked out otherwise than in the tower.
struct ContinuousBattleParty {
  /// The first three; places that are left over stay empty (-1).
  explicit ContinuousBattleParty(std::vector<int> row_ids = {});

  std::vector<int> rowIds;
  int Power = 0, Hp = 0, MaxHp = 0;

  bool IsCompletePartyMember() const;
  std::vector<MissionCharaId> GetMissionCharaIds() const;
  static int CalcBasePower(int row_id);
};

/// One gate of the event.
struct ContinuousBattleDungeon : EventDungeon::Info {
  int clearCount = 0;

  /// Of the mini character that has to come along, if one has to.
  CharaId GetCharaId() const;
  bool IsEnoughChar(const std::vector<MissionCharaId>& party) const;
  bool IsEnoughKey() const;
};

/// What the screens before a run work on: the event's gates, the chosen one, and the party.
struct ContinuousBattlePreScreenData {
  /// At the gate that was entered last.
  ContinuousBattlePreScreenData();

  std::vector<ContinuousBattleDungeon> dungeons;
  int SelectedDungeonNumber = 0;
  ContinuousBattleParty Party;

  /// Counted from the chosen one, round the end. These give an empty record where there is none.
  ContinuousBattleDungeon Dungeon(int offset = 0) const;
  ContinuousBattleDungeon GetDungeon(DungeonId id) const;
  bool IsUnlocked(const ContinuousBattleDungeon& dungeon) const;
  /// The chosen gate's own keys.
  int GetKeyFreeCount() const;

  void AddSelectDungeonNumber(int num);
  void SaveSelectDungeon() const;
};

namespace ContinuousBattlePreScreenUtil {
/// A run is under way.
bool IsChallenging();
/// The keys of the event's first gate; the bought ones, which open every gate.
int GetKeyFreeCount();
int GetKeyPaidCount();
ItemID PaidKey();
/// Says that the event is over, and leads home.
void GetEndEventWinInfo();
}  // namespace ContinuousBattlePreScreenUtil

}  // namespace velumen
