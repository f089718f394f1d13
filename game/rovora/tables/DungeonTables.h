/*
 * Holds the tables of the event dungeons and gives typed access to their rows. A RowMap keeps one
 * entry per key and serves the numbers, buff rooms, enemies and effects; a RowGroups keeps a list
 * per event and serves the rewards and dungeons. Callers reach the tables through the functions in
 * DataManager at the end, which hand them out as const, so Read is out of their reach.
 */
#pragma once

#include "game/data/tables/Table.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

// The dungeons of the continuous battle. Kinds of rooms and effects are that battle's, and plain numbers
// here.

class DungeonGlobal {
 public:
  static constexpr int kIndex = 118;
  // The values run on from 6 to 10 without a gap. Read keeps the range from the first to the last
  // name, so an id added outside these two is dropped until the bounds there change too.
  enum DungeonGlobalId { continueManaIshi = 6, BasePower, MinusPower, PlusPower, PaidItemId };

  void Read(const CSV& csv);
  int GetValue(int id) const { return rows.Get(id); }

 private:
  RowMap<int, int> rows;
};

/// The rooms that give a buff.
class DungeonSpace {
 public:
  static constexpr int kIndex = 119;

  void Read(const CSV& csv);
  int GetBuffRoomType(int buff_id) const { return rows.Get(buff_id).roomType; }
  int GetEffectType(int buff_id) const { return rows.Get(buff_id).effectType; }
  int GetBuffValue(int buff_id) const { return rows.Get(buff_id).buffValue; }

 private:
  struct Info {
    // buffValue is the table's number divided by 100, without its fraction.
    int roomType = 0, effectType = 0, buffValue = 0;
  };
  RowMap<int, Info> rows;
};

// What can be earned in an event's dungeons. An id is searched for only among the rows of one
// event.
class DungeonReward {
 public:
  static constexpr int kIndex = 120;
  // The table's number is turned straight into this type, so the order is part of the data's
  // format: EnemyCount is 1 and DungeonClearCount is 4.
  enum class Type : int { None, EnemyCount, BossCount, GridCount, DungeonClearCount };

  struct Info {
    int id = 0;
    std::string title;
    Type type{};
    int value = 0;  ///< the count that earns it
    int num = 0;
    RewardGroupId reward_group_id{};
  };

  void Read(const CSV& csv);
  /// Among the current event's.
  const Info& GetInfo(int id) const;
  // A view of the table's own rows, in no way a copy; it must not be kept across another Read.
  std::span<const Info> GetEventInfos(EventId event) const { return rows.Get(event); }

 private:
  RowGroups<EventId, Info> rows;
};

// The dungeons of each event, with what a challenge costs, what opens them and which scenarios
// frame them. Most searches name the event; GetInSessionInfo takes the current one.
class EventDungeon {
 public:
  static constexpr int kIndex = 121;

  struct Info {
    DungeonId id{};
    std::string name;
    // Which item a challenge takes, and how many of it.
    int challenge_item_id = 0, challenge_item_num = 0;
    int key_dungeon = 0, key_clear_count = 0;  ///< which one must be cleared before, and how often
    MissionCharaId key_mission_chara_id{};
    int prologue_scenario_id = 0, epilogue_scenario_id = 0;
  };

  void Read(const CSV& csv);
  std::span<const Info> GetInfoList(EventId event) const { return rows.Get(event); }
  const Info& GetInfo(EventId event, DungeonId id) const;
  /// Among the current event's.
  const Info& GetInSessionInfo(DungeonId id) const;
  // These two go from a scenario back to the name of the dungeon it belongs to, within the given
  // event.
  const std::string& GetPrologueLevelName(EventId event, int scenarioId) const;
  const std::string& GetEpilogueLevelName(EventId event, int scenarioId) const;

 private:
  RowGroups<EventId, Info> rows;
};

class DungeonEnemy {
 public:
  static constexpr int kIndex = 122;

  void Read(const CSV& csv);
  const std::string& GetName(int id) const { return rows.Get(id).name; }
  int GetModelNo(int id) const { return rows.Get(id).model_no; }

 private:
  struct Info {
    std::string name;
    // An Info that no row has filled has model 1, not 0.
    int model_no = 1;
  };
  RowMap<int, Info> rows;
};

class DungeonEffectType {
 public:
  static constexpr int kIndex = 123;

  void Read(const CSV& csv);
  const std::string& GetDescription(int effect_type) const { return rows.Get(effect_type); }

 private:
  // From the effect type, not the row's own id, to its description.
  RowMap<int, std::string> rows;
};

namespace DataManager {
inline const DungeonGlobal& dungeonGlobal() { return Table<DungeonGlobal>(); }
inline const DungeonSpace& dungeonSpaceTable() { return Table<DungeonSpace>(); }
inline const DungeonReward& dungeonRewardTable() { return Table<DungeonReward>(); }
inline const EventDungeon& eventDungeonTable() { return Table<EventDungeon>(); }
inline const DungeonEnemy& dungeonEnemyTable() { return Table<DungeonEnemy>(); }
inline const DungeonEffectType& dungeonEffectType() { return Table<DungeonEffectType>(); }
}  // namespace DataManager

}  // namespace velumen
