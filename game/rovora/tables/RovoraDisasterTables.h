#pragma once

#include "game/data/tables/Table.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

// The Disasters that a climb meets. Lists keep the order of the file, which is part of every draw from them.

/// What a rank of Disaster means on a floor.
class RovoraDungeonDisasterTable {
 public:
  static constexpr int kIndex = 146;

  struct Info {
    DungeonId dungeon_id{};
    int rank = 0;
    int disaster_group_id = 0;
    int drop_min = 0;
    int drop_max = 0;  ///< chests after the battle, both ends included
    int event_point = 0;
    int sympathy_exp = 0;
    int sage_league_exp = 0;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(DungeonId dungeon_id, int rank) const;

 private:
  RowList<Info> info;
};

/// The Disasters of a group, with their weights.
class RovoraDisasterGroupTable {
 public:
  static constexpr int kIndex = 147;

  struct Info {
    int disaster_group_id = 0;
    int disaster_id = 0;
    int lottery_rate = 0;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(int disaster_group_id, int disaster_id) const;
  std::vector<Info> GetInfoList(int disaster_group_id) const;

 private:
  RowList<Info> info;
};

/// The Disasters themselves.
class RovoraDisasterTable {
 public:
  static constexpr int kIndex = 148;

  struct Info {
    int disaster_id = 0;
    std::string name;
    int model_no = 0;
    int hp = 0;
    int power_min = 0;
    int power_max = 0;
    int evasion_rate = 0;  ///< despite its name, the per cent of its blows that land
    int hit_rate = 0;      ///< the per cent of the party's blows that land

    friend bool operator==(const Info&, const Info&) = default;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(int disaster_id) const;

 private:
  RowList<Info> info;
};

/// The traits that an event's Disasters are weak against, by rank.
class RovoraDisasterRankTable {
 public:
  static constexpr int kIndex = 149;

  struct Info {
    EventId event_id{};
    int rank = 0;
    int characteristic_group_id = 0;
    int characteristic_prob = 0;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(EventId event_id, int rank) const;
  std::vector<Info> GetInfoList(EventId event_id) const;
  std::vector<int> GetCharacteristicGroupIds(EventId event_id) const;

 private:
  RowList<Info> info;
};

/// The traits of such a group.
class RovoraCharacteristicGroupTable {
 public:
  static constexpr int kIndex = 150;

  struct Info {
    int characteristic_group_id = 0;
    int no = 0;
    CharacteristicId characteristic_id{};
  };

  void Read(const CSV& csv);
  const Info& GetInfo(int characteristic_group_id, int no) const;
  std::vector<Info> GetInfo(int characteristic_group_id) const;
  std::vector<CharacteristicId> GetCharacteristicIds(const std::vector<int>& group_ids) const;

 private:
  RowList<Info> info;
};

namespace DataManager {
inline const RovoraDungeonDisasterTable& rovora_dungeon_disaster() {
  return Table<RovoraDungeonDisasterTable>();
}
inline const RovoraDisasterGroupTable& rovora_disaster_group() { return Table<RovoraDisasterGroupTable>(); }
inline const RovoraDisasterTable& rovora_disaster() { return Table<RovoraDisasterTable>(); }
inline const RovoraDisasterRankTable& rovora_disaster_rank() { return Table<RovoraDisasterRankTable>(); }
inline const RovoraCharacteristicGroupTable& rovora_characteristic_group() {
  return Table<RovoraCharacteristicGroupTable>();
}
}  // namespace DataManager

}  // namespace velumen
