#pragma once

#include "game/data/tables/Table.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

// The floors of the tower and their maps. A look-up that finds nothing gives the empty row.

/// The floors ("ordeal rooms").
class RovoraDungeonData {
 public:
  static constexpr int kIndex = 137;

  struct Info {
    DungeonId dungeon_id{};
    std::string name;
    int key_cost = 0;
    DungeonId key_dungeon{};  ///< whose clears open this one; none if it is open
    int key_clear_count = 0;
    int map_group_id = 0;
    int event_point = 0;
    int sympathy_exp = 0;
    int sage_league_exp = 0;
    int clear_count_limit_per_day = 0;  ///< 0 for no limit; any other marks the daily floor
    int special_drop_prob = 0;
    int trap_damage_min = 0;
    int trap_damage_max = 0;
    int floor_count = 0;
    int recommend_min_param = 0;
    int boss_disaster_id = 0;
    std::vector<int> key_rate_ids;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(DungeonId dungeon_id) const;
  /// By its place in the list. Throws if there is none.
  const Info& GetInfo(int index) const;
  std::span<const Info> GetAllInfos() const;
  const Info& GetDailyInfo() const;
  /// 0 if there is no daily floor.
  int GetDailyIndex() const;
  int GetRoomCount() const;
  int GetKeyClearCount(DungeonId dungeon_id) const;

 private:
  RowList<Info> info;
};

/// By how much a player may multiply the keys that a climb costs, and with them its rewards.
class RovoraDungeonKeyRateTable {
 public:
  static constexpr int kIndex = 138;

  struct Info {
    int id = 0;
    int key_rate = 0;
    bool timed_open_flag = false;  ///< opens at the event's `key_rate_open_time`
  };

  void Read(const CSV& csv);
  const Info& GetInfo(int id) const;
  /// The lowest rate first.
  std::vector<Info> GetInfo(const std::vector<int>& keyRateIds) const;

 private:
  RowList<Info> info;
};

/// The rooms of all maps. A phase is a row of rooms, counted from 1 at the bottom.
class RovoraDungeonMap {
 public:
  static constexpr int kIndex = 139;

  struct Info {
    MapId map_id{};
    int phase_id = 0;
    int space_no = 0;
    RoomType quest_type{};
    CharacteristicId yakusai_characteristic{};  ///< what its Disaster is weak against; drawn for each climb
    int selected_disaster_rank = 0;             ///< likewise
    int boss_flag = 0;
    std::vector<int> disaster_ranks;  ///< to draw from

    friend bool operator==(const Info&, const Info&) = default;
  };

  void Read(const CSV& csv);
  std::vector<Info> GetMap(MapId map_id) const;
  /// A room of no kind where the map has none.
  Info GetInfo(MapId map_id, int phase_id, int space_no) const;

 private:
  RowList<Info> info;
};

/// The names of the kinds of room.
class RovoraDungeonQuestTable {
 public:
  static constexpr int kIndex = 140;

  struct Info {
    int id = 0;
    std::string name;
    std::string icon;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(int id) const;

 private:
  RowList<Info> info;
};

/// The maps from which the server draws a climb's.
class RovoraDungeonMapGroupTable {
 public:
  static constexpr int kIndex = 141;

  struct Info {
    int map_group_id = 0;
    int map_id = 0;
    int lottery_rate = 0;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(int map_group_id, int map_id) const;

 private:
  RowList<Info> info;
};

/// The per cent that a skill room adds.
class RovoraQuestSkillTable {
 public:
  static constexpr int kIndex = 142;

  struct Info {
    DungeonId dungeon_id{};
    RovoraSkillType type{};
    int value = 0;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(DungeonId dungeon_id, RovoraSkillType type) const;

 private:
  RowList<Info> info;
};

namespace DataManager {
inline const RovoraDungeonData& rovoraDungeonData() { return Table<RovoraDungeonData>(); }
inline const RovoraDungeonKeyRateTable& rovora_dungeon_key_rate() {
  return Table<RovoraDungeonKeyRateTable>();
}
inline const RovoraDungeonMap& rovora_dungeon_map() { return Table<RovoraDungeonMap>(); }
inline const RovoraDungeonQuestTable& rovora_dungeon_quest() { return Table<RovoraDungeonQuestTable>(); }
inline const RovoraDungeonMapGroupTable& rovora_dungeon_map_group() {
  return Table<RovoraDungeonMapGroupTable>();
}
inline const RovoraQuestSkillTable& rovora_quest_skill() { return Table<RovoraQuestSkillTable>(); }
}  // namespace DataManager

}  // namespace velumen
