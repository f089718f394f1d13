#pragma once

#include <map>
#include <optional>
#include <vector>

#include "game/core/requests/Endpoint.h"
#include "game/data/DataManager.h"
#include "game/data/RewardType.h"
#include "game/rovora/climb/BattleReport.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

/// The beast's trust (sympathy).
struct RovoraCommon {
  int sympathy_level = 0;
  int sympathy_exp = 0;  ///< of all levels together

  /// Of an answer's "rovora_common".
  static RovoraCommon Read(const Json& common);
};

/// How far the player is with one of the tower's tasks.
struct UserRovoraTask {
  int task_id = 0;  ///< with `no` it names the row of `RovoraTaskTable`
  int no = 0;
  int status = 0;  ///< 0 until it is done
  int progress = 0;
  int required_progress = 0;
  std::optional<DateTime> achieved_end_time;  ///< only a daily one has it
  std::optional<int> tab;
  std::optional<int> reward_group_id;
  std::optional<int> rovora_scenario_id;

  static UserRovoraTask Read(const Json& task);
};

/// What playing with the beast and feeding it use up. A time is missing while nothing is to come back.
struct BeastInteractionData {
  int interaction_point = 0;
  std::optional<DateTime> interaction_point_next_recover_time;
  int satiety_degree = 0;
  std::optional<DateTime> common_command_next_recover_time;

  static BeastInteractionData Read(const Json& data);
};

/// The climbs so far, and the one under way.
struct DungeonData {
  bool start_flag = false;  ///< the server knows of a climb under way
  bool beast_flag = false;  ///< the beast comes along
  int retry_count = 0;
  RovoraBeastBlessingType beast_blessing_type = RovoraBeastBlessingType::None;
  int beast_blessing_clear_count = 0;
  std::map<DungeonId, int> total_clear_counts;
  std::map<DungeonId, int> clear_counts;  ///< today's
  int last_dungeon_id = -1;
  /// What has dropped as often as it may.
  std::map<RewardType, std::vector<int>> limited_special_items;
};

struct FinalBattleScore {
  int party_power = 0;
  int skill_bonus_power = 0;  ///< in per cent
  int damage_from_party = 0;
  std::vector<int> char_ids, char_hps_max, char_hps_final;
};

/// The best climb of a floor.
struct DungeonHighScore {
  DateTime date;
  FinalBattleScore finalBattleScore;
  std::vector<RovoraEvent::BattleReport> battleReport;
};

/// Where the player stands in the tower (Rovora). Each opening of the event brings it whole; the answers in
/// between write single fields of `DataManager::rovora_info()`.
struct RovoraInfo {
  RovoraInfo() = default;
  explicit RovoraInfo(const Json& answer);

  RovoraCommon rovora_common;
  std::vector<UserRovoraTask> rovora_tasks;
  std::map<int, int> explore_get_reward_count;  ///< by slot
  BeastInteractionData beast_interaction_data;
  bool transfer_dialog_flag = false;  ///< a change of device has ended a climb
  std::optional<int> prologue_id;     ///< a story that is to be read first
  DungeonData dungeon_data;
  // What the screens tell the climb's scene. No answer has these three.
  bool isDungeonNewStart = false;
  int useKeyId = 0;  ///< a row of `RovoraDungeonKeyRateTable`
  DungeonId playDungeonId{};
  std::map<DungeonId, DungeonHighScore> dungeon_high_scores;

  int GetClearCountPerDay(DungeonId id) const;
  int GetTotalClearCount(DungeonId id) const;
  int GetTotalClearCount() const;
  /// An empty one for a floor that was never climbed.
  DungeonHighScore GetHighScore(DungeonId id) const;
  int GetExploreGetRewardCount(int slot_id) const;

  void AddExploreGetRewardCount(int slot_id) { ++explore_get_reward_count[slot_id]; }
  /// The level follows from the total.
  void ReflectCurrentSympathy(int total_exp);
  /// Takes in the tasks that an answer tells of; the others stay.
  void TaskUpdate(const Json& answer);

  void SetUseKeyID(int id) { useKeyId = id; }
  void SetPlayDungeonId(DungeonId id) { playDungeonId = id; }
  void SetIsDungeonNewStart(bool is_new) { isDungeonNewStart = is_new; }
  void UpdateBeastFlag(bool comes_along) { dungeon_data.beast_flag = comes_along; }
};

namespace DataManager {
inline RovoraInfo& rovora_info() { return Record<RovoraInfo>(); }
}  // namespace DataManager

struct RovoraInfoApi : Endpoint {
  RovoraInfoApi() : Endpoint("game/rovoraInfo") {}
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
