#pragma once

#include "game/data/RewardType.h"
#include "game/data/tables/Table.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

// The tower's treasure. A climb only draws how rare a chest is; what it holds is settled by the server.

/// The chests of a group, with their weights.
class RovoraDropGroup {
 public:
  static constexpr int kIndex = 151;

  struct Info {
    int rovora_drop_group_id = 0;
    int rarity = 0;
    int drop_group_id = 0;
    int lottery_rate = 0;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(int rovora_drop_group_id, int rarity, int drop_group_id) const;
  std::vector<Info> GetInfoList(int rovora_drop_group_id) const;
  std::vector<int> GetDropGroupIds(const std::vector<int>& rovora_drop_group_ids) const;
  std::vector<int> GetDropGroupIds(int rovora_drop_group_id) const;

 private:
  RowList<Info> info;
};

/// What a chest can hold.
class RovoraDropItemTable {
 public:
  static constexpr int kIndex = 152;

  struct Info {
    int id = 0;
    int drop_group_id = 0;
    RewardType reward_type{};
    int item_id = 0;
    int character_card_id = 0;
    int mission_character_id = 0;
    int background_id = 0;
    int lottery_rate = 0;
    int drop_num_min = 0;
    int drop_num_max = 0;

    /// The one of the four ids that `reward_type` selects, or 0.
    int GetId() const;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(int id) const;
  std::vector<int> GetItemIdList(const std::vector<int>& drop_group_ids) const;
  /// By item id.
  std::vector<Info> GetRovoraDropItemInfos(const std::vector<int>& drop_group_ids) const;

 private:
  RowList<Info> info;
};

/// The groups of a floor's chests: the special one, and one for each rank of Disaster.
class RovoraEventDungeonDropGroupTable {
 public:
  static constexpr int kIndex = 153;

  struct Info {
    EventId event_id{};
    DungeonId dungeon_id{};
    int rovora_drop_group_id_special = 0;
    int rovora_drop_group_id_disaster_1 = 0;
    int rovora_drop_group_id_disaster_2 = 0;
    int rovora_drop_group_id_disaster_3 = 0;
    int rovora_drop_group_id_disaster_4 = 0;

    /// A rank outside 1 to 4 is logged and counts as 1.
    int GetDisasterRankOfDropGroupID(int rank) const;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(EventId event_id, DungeonId dungeon_id) const;
  /// The special group, then those of the ranks, each once.
  std::vector<int> GetAllId(EventId event_id, DungeonId dungeon_id) const;
  int GetSpecialRovoraDropGroupId(EventId event_id, DungeonId dungeon_id) const;
  /// 0 for a rank outside 1 to 4.
  int GetRovoraDropGroupId(EventId event_id, DungeonId dungeon_id, int rank) const;

 private:
  RowList<Info> info;
};

/// What can drop only so often in an event. The server does the counting.
class RovoraSpeciapDropItemLimitTable {
 public:
  static constexpr int kIndex = 145;

  struct Info {
    EventId event_id{};
    int no = 0;
    RewardType type{};
    int item_id = 0;
    int drop_limit_num = 0;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(EventId event_id, int no) const;

 private:
  RowList<Info> info;
};

namespace DataManager {
inline const RovoraDropGroup& rovora_drop_group() { return Table<RovoraDropGroup>(); }
inline const RovoraDropItemTable& rovora_drop_item() { return Table<RovoraDropItemTable>(); }
inline const RovoraEventDungeonDropGroupTable& rovora_event_dungeon_drop_group() {
  return Table<RovoraEventDungeonDropGroupTable>();
}
inline const RovoraSpeciapDropItemLimitTable& rovora_special_drop_item_limit() {
  return Table<RovoraSpeciapDropItemLimitTable>();
}
}  // namespace DataManager

}  // namespace velumen
