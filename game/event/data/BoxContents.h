#pragma once

#include <vector>

#include "game/data/tables/Table.h"

namespace velumen {

/// An event's boxes, in their order.
class EventGachaTable {
 public:
  static constexpr int kIndex = 77;

  struct Info {
    int gacha_id = 0, next_gacha_id = 0;
  };

  void Read(const CSV& csv);
  std::span<const Info> GetInfoList(EventId event) const { return rows.Get(event); }
  /// `num` counts from 1.
  Info GetInfo(EventId event, int num) const;

 private:
  RowGroups<EventId, Info> rows;
};

class EventGachaGroupTable {
 public:
  static constexpr int kIndex = 71;

  void Read(const CSV& csv);
  std::span<const int> GetGachaGroupIdList(int gacha_id) const { return rows.Get(gacha_id); }

 private:
  RowGroups<int, int> rows;
};

class EventGachaRewardTable {
 public:
  static constexpr int kIndex = 72;

  struct Info {
    RewardGroupId reward_group_id{};
    int pack_num = 0;  ///< how many of it a full box holds
    bool special_flag = false;
  };

  void Read(const CSV& csv);
  std::span<const Info> GetRewardList(int gacha_group_id) const { return rows.Get(gacha_group_id); }

 private:
  RowGroups<int, Info> rows;
};

namespace DataManager {
inline const EventGachaTable& event_gacha_table() { return Table<EventGachaTable>(); }
inline const EventGachaGroupTable& event_gacha_group_table() { return Table<EventGachaGroupTable>(); }
inline const EventGachaRewardTable& event_gacha_reward_table() { return Table<EventGachaRewardTable>(); }
}  // namespace DataManager

/// A box as the player's draws have left it.
struct BoxContents {
  struct Prize : EventGachaRewardTable::Info {
    int remaining = 0;
  };

  explicit BoxContents(int gacha_id);

  std::vector<Prize> prizes;
  int total = 0, remaining = 0;
  /// A special prize is drawn out.
  bool can_reset = false;
};

/// How many draws one request can make.
int CanPlayBoxGachaCount(int pieces, int required_piece_count, int remaining);

}  // namespace velumen
