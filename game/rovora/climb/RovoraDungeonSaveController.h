#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/rovora/climb/BattleRecords.h"
#include "game/rovora/climb/DungeonMap.h"
#include "game/rovora/climb/RovoraDungeonProcessData.h"

namespace velumen {

inline constexpr int kClimbers = 3;

/// The whole state of a climb. The server hears of it only at the top, so until then this is all there is.
/// The names, misspelt or not, are the keys of the stored JSON.
struct DungeonSaveData {
  MapId mapId = MapId::none;
  DungeonId playDungeonId{};
  std::vector<RovoraDungeonMap::Info> mapInfos;
  std::vector<int> clearedPhaseId, clearedRoomId;  ///< the rooms played, in that order; not the start
  std::vector<RovoraDungeonProcessData::RoomDetail> clearedRoomDetails;
  std::vector<int> partyMiniKyaraIds{0, 0, 0};
  std::vector<int> partyHp{0, 0, 0};
  std::vector<int> skillValues{0, 0, 0, 0};  ///< by `RovoraSkillType` - 1
  int NormalItemCount = 0;
  int RareItemCount = 0;
  std::vector<int> BeastSkillCount{0, 0, 0, 0};  ///< by `RovoraResonanceEffectType`
  int LastGetBlessingType = -1;                  ///< taken in this climb
  int NewBeastBlessingType = 0;                  ///< on offer in the room being played
  /// The newest first. It has the report of `battleResult` from the save in which that was stored.
  std::vector<RovoraEvent::BattleReport> battelReport;
  int actualPhaseid = kStartRoom.phase;
  int actualRoomId = kStartRoom.room;
  int nextPhaseId = -1;  ///< the goal of the move under way
  int nextRoomId = -1;
  std::optional<BattleResult> battleResult;  ///< of the room being played
  std::optional<BattleInfo> battleInfo;
  int disasterRank = 0;
  int useKeyRate = 0;  ///< the id of the rate
  /// The continues that have taken effect. If the server has counted more, one was paid and is still owed.
  std::optional<int> continueCount;

  std::string ToText() const;
  /// Throws if the text is no climb that can go on.
  static DungeonSaveData Parse(std::string_view text);

  friend bool operator==(const DungeonSaveData&, const DungeonSaveData&) = default;
};

/// Keeps that record in the preferences.
struct RovoraDungeonSaveController {
  DungeonSaveData saveData;
  bool isLoaded = false;

  /// False if nothing is stored, or what is stored is damaged; the record then stays as it is.
  bool Load();
  /// The whole record, to the disk.
  void Save() const;
  static void Delete();
};

}  // namespace velumen
