#pragma once

#include <optional>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/rovora/state/RovoraEventParty.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

class Json;

struct RovoraExplorePartyInfo {
  int slot_id = 0;
  std::vector<int> party_chars;  ///< row ids; -1 is an empty place
};

/// A party that is out exploring.
struct RovoraExploreSlotFinishTimeInfo {
  int slot_id = 0;
  int slot_time_no = 0;
  bool mp_boost_flag = false;
  DateTime finish_time;
};

/// The player's parties in the tower, as the tower's entry of the home answer names them. Changes to the
/// stored record reach the lists of mini characters, home's badge and the device's notices by themselves.
class EventRovoraEventInfo {
 public:
  EventRovoraEventInfo() = default;
  explicit EventRovoraEventInfo(const Json& event);

  RovoraEventParty rovora_dungeon_party;
  std::vector<RovoraExplorePartyInfo> rovora_explore_party;
  std::vector<RovoraExploreSlotFinishTimeInfo> rovora_explore_slot_finish_time;

  /// What a mini character is worth in the tower.
  static int GetBasicHpOfMissionChara(int row_id);
  static int CalcBasePower(int row_id);
  /// How many of the traits that count on the chosen floor it has.
  static int CalcCharacteristic(int row_id);
  /// Its event bonus in per cent, or 0. Only a party's highest counts.
  static float BonusOf(int row_id);

  /// Empty for a slot that never had a party.
  std::vector<int> GetPartyChars(int slot_id) const { return GetSlotInfo(slot_id).party_chars; }
  RovoraExplorePartyInfo GetSlotInfo(int slot_id) const;
  /// In any exploring party; in the one that climbs.
  bool IsSetPartyChara(int row_id) const;
  bool IsSetDungeonParty(int row_id) const;

  /// An empty one while nobody is out.
  RovoraExploreSlotFinishTimeInfo GetSlotTimeInfo(int slot_id) const;
  std::optional<DateTime> GetTimeInfo(int slot_id) const;
  /// 0: nobody is out; 1: they are; 2: they are back.
  int IsSlotExploring(int slot_id) const;
  bool HaveEndExploreSlot() const;

  void SetDungeonParty(RovoraEventParty party);
  void UpdateRovoraExplorePartyInfo(int slot_id, std::vector<int> party_chars);
  void UpdateRovoraExploreSlotFinishTime(int slot_id, int slot_time_no, bool mp_boost_flag,
                                         DateTime finish_time);
  void RemoveRovoraExploreSlotFinishTime(int slot_id);

 private:
  /// Tells those outside the tower, who know only `TowerMinis` and `EventInfo`.
  void Publish() const;
};

/// The floor that was chosen among the doors.
struct RovoraEventOrdealRoomData {
  DungeonId selectRoomId{};
};

namespace DataManager {
inline EventRovoraEventInfo& eventRovoraEventInfo() { return Record<EventRovoraEventInfo>(); }
inline RovoraEventOrdealRoomData& rovoraEventOrdealRoomData() { return Record<RovoraEventOrdealRoomData>(); }
}  // namespace DataManager

}  // namespace velumen
