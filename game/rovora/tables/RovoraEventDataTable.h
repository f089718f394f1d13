/*
 * Keeps the settings of the tower events and answers for one event at a time. The single-field
 * getters look the row up through GetInfo and so throw for an id without a row. Code that may be
 * holding some other kind of event has to ask IsRovoraEventId first, the one look-up here that
 * takes any id.
 */
#pragma once

#include "game/data/CharaId.h"
#include "game/data/tables/Rows.h"
#include "game/data/tables/Table.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

struct RovoraEventDataInfo {
  EventId event_id{};
  CharaId character_id{};
  BeastId beast_id{};
  int rovora_key_id = 0;
  int prologue_id = 0;
  int epilogue_id = 0;
  DateTime epilogue_window_end;
  CharacteristicId event_characteristic_id{};
  int rovora_drop_group_id_dungeon = 0;
  int rovora_drop_group_id_explore = 0;
  int rovora_drop_group_id_beast_interaction = 0;
  MissionCharaId beast_interaction_mission_character_id{};
  DateTime key_rate_open_time;
};

/// The settings of each tower (Rovora) event. Asking about any other event throws.
class RovoraEventDataTable {
 public:
  static constexpr int kIndex = 134;

  void Read(const CSV& csv);
  bool IsRovoraEventId(EventId id) const { return rows.Find(id) != nullptr; }
  // Refers to the row inside the table and is no copy.
  const RovoraEventDataInfo& GetInfo(EventId id) const;
  BeastId GetBeastId(EventId id) const { return GetInfo(id).beast_id; }
  CharaId GetCharaId(EventId id) const { return GetInfo(id).character_id; }
  // The row holds the key as a bare number; it becomes an item id only here.
  ItemID GetRovoraKeyId(EventId id) const { return ItemID{GetInfo(id).rovora_key_id}; }
  CharacteristicId GetEventCharacteristicId(EventId id) const { return GetInfo(id).event_characteristic_id; }
  MissionCharaId GetMissionCharaId(EventId id) const {
    return GetInfo(id).beast_interaction_mission_character_id;
  }
  // The key rates marked with timed_open_flag open at this moment.
  DateTime GetKeyRateOpenTime(EventId id) const { return GetInfo(id).key_rate_open_time; }
  int GetPrologueId(EventId id) const { return GetInfo(id).prologue_id; }
  int GetEpilogueId(EventId id) const { return GetInfo(id).epilogue_id; }

 private:
  RowMap<EventId, RovoraEventDataInfo> rows;
};

namespace DataManager {
inline const RovoraEventDataTable& rovoraEventDataTable() { return Table<RovoraEventDataTable>(); }
}  // namespace DataManager

}  // namespace velumen
