#pragma once

#include "game/data/tables/Rows.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// The places in the tower to which a party can be sent exploring.
class RovoraExploreSlotTable {
 public:
  static constexpr int kIndex = 154;
  static constexpr int kNoLimit = -1;

  struct SlotDateInfo {
    int slot_id = 0;
    int slot_type = 0;  ///< 1 is the beast's, which also brings trust
    std::string slot_name;
    int reward_count_limit = 0;

    friend bool operator==(const SlotDateInfo&, const SlotDateInfo&) = default;
  };

  void Read(const CSV& csv);
  std::vector<SlotDateInfo> GetInfoList() const;
  const SlotDateInfo& GetSlotInfo(int slot_id) const;
  const std::string& GetSlotName(int slot_id) const { return GetSlotInfo(slot_id).slot_name; }
  /// No limit for a slot that does not exist.
  int GetRewardCountLimit(int slot_id) const;

 private:
  RowList<SlotDateInfo> rows;
};

/// For how long they can go, what that costs and what it brings.
class RovoraExploreSlotTimeTable {
 public:
  static constexpr int kIndex = 155;

  struct SlotTimeDateInfo {
    int id = 0;  ///< of the slot
    int slot_time_no = 0;
    int explore_time_minutes = 0;
    int consume_tp = 0;
    int consume_mp = 0;        ///< for the boost
    float mp_reward_prob = 0;  ///< the per cent that the boost adds; its cell holds the factor
    int rovora_key_count = 0;
    int user_exp = 0;
    int sympathy_exp = 0;
    int drop_box_min = 0;
    int drop_box_max = 0;
  };

  void Read(const CSV& csv);
  std::vector<SlotTimeDateInfo> GetSlotTimeDateInfoList(int slot_id) const;
  const SlotTimeDateInfo& GetSlotTimeDateInfo(int slot_id, int slot_time_no) const;

 private:
  RowList<SlotTimeDateInfo> rows;
};

namespace DataManager {
inline const RovoraExploreSlotTable& rovoraExploreSlotTable() { return Table<RovoraExploreSlotTable>(); }
inline const RovoraExploreSlotTimeTable& rovoraExploreSlotTimeTable() {
  return Table<RovoraExploreSlotTimeTable>();
}
}  // namespace DataManager

}  // namespace velumen
