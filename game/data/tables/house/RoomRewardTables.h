#pragma once

#include "game/data/CharaId.h"
#include "game/data/tables/Table.h"

namespace velumen {

enum class RoomRewardType : int { face = 1, costume = 2 };

/// The costumes and expressions that the characters give in the wizard room.
class RoomRewardTable {
 public:
  static constexpr int kIndex = 79;

  struct Info {
    CharaId chara_id{};
    int type = 0;   ///< of the condition that unlocks it
    int value = 0;  ///< of that condition
    RoomRewardType reward_type{};
    int reward_value = 0;  ///< the costume or expression
    DateTime start_time;
    DateTime end_time;  ///< not set: no end
  };

  void Read(const CSV& csv);

  /// Those in force now.
  std::vector<Info> GetInfoList(CharaId chara_id) const;
  /// Whatever its period.
  const Info& GetInfo(CharaId chara_id, RoomRewardType reward_type, int reward_value) const;

 private:
  RowGroups<CharaId, Info> rows;
};

/// The poses of those expressions.
class RoomRewardMotionTable {
 public:
  static constexpr int kIndex = 80;

  struct Info {
    int id = 0;
    CharaId chara_id{};
    int no = 0;  ///< the `reward_value` of the expression
    std::string start_time;
    std::string body;
    std::string face;
    std::string tere;  ///< the blush
    std::string motion_name;
    bool adult_flag = false;
  };

  void Read(const CSV& csv);

  std::span<const Info> GetInfo(CharaId chara_id) const;

 private:
  RowGroups<CharaId, Info> rows;
  bool loaded = false;
};

namespace DataManager {
inline const RoomRewardTable& room_reward_table() { return Table<RoomRewardTable>(); }
inline const RoomRewardMotionTable& room_reward_motion_table() { return Table<RoomRewardMotionTable>(); }
}  // namespace DataManager

}  // namespace velumen
