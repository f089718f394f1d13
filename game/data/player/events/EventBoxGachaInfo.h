#pragma once

#include <map>
#include <span>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// A box draw event: which box is open, and what has been taken out of each.
class EventBoxGachaInfo {
 public:
  struct BoxGachaReward {
    int gacha_group_id = 0;
    RewardGroupId reward_group_id{};
    int count = 0;
  };
  struct Drawn {
    RewardGroupId reward_group_id{};
    bool special_flag = false;
  };

  EventBoxGachaInfo() = default;
  explicit EventBoxGachaInfo(const Json& event);

  void UpdateEventBoxGahcaRollAPI(const Json& answer);
  void UpdateEventBoxResetAPI(const Json& answer);

  int current_box_id() const { return _current_box_id; }
  int current_box_gacha_id() const { return _current_box_gacha_id; }
  /// The last draw has ended its box.
  bool reset_flag() const { return _reset_flag; }
  int GachaIdByBoxId(int targetBoxId) const { return targetBoxId + _current_box_gacha_id - _current_box_id; }

  std::span<const BoxGachaReward> GetAcquiredRewardList() const {
    return GetAcquiredRewardListByBoxId(_current_box_gacha_id);
  }
  std::span<const BoxGachaReward> GetAcquiredRewardListByBoxId(int gacha_id) const;
  const BoxGachaReward& GetAcquiredReward(int gacha_id, RewardGroupId rewardGroupId) const;

  int box_count = 0;
  ItemID piece_id{};
  int required_piece_count = 0;  ///< for one draw
  DateTime box_close_date;
  std::vector<Drawn> current_rewards;  ///< of the last draw

 private:
  void ReadAcquired(const Json& data, std::string_view key);

  std::map<int, std::vector<BoxGachaReward>> acquired_reward;  // by gacha id
  int _current_box_id = 0;
  int _current_box_gacha_id = 0;
  bool _reset_flag = false;
};

namespace DataManager {
inline EventBoxGachaInfo& event_boxgacha_info() { return Record<EventBoxGachaInfo>(); }
}  // namespace DataManager

}  // namespace velumen
