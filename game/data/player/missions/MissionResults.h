#pragma once

#include <array>
#include <optional>
#include <vector>

#include "game/data/DataManager.h"
#include "game/data/RewardInfo.h"
#include "game/data/player/missions/MissionSelectInfo.h"

namespace velumen {

class Json;

/// One effect that the server applied before or during a battle. The lists of targets run in parallel.
struct MissionEffectLog {
  int source_type = 0;            ///< an `EffectSourceType`
  int source_id = -1;             ///< the item, or the party slot of whose skill it is
  int target_value_type = 0;      ///< an `EffectType`
  std::vector<int> target_party;  ///< 0 for the own one
  std::vector<int> target_pos_ids;
  std::vector<int> target_debuff_blocked;
  std::vector<std::vector<int>> target_param_delta;
  std::vector<float> target_skill_prob_delta;
  float target_value_delta = 0;  ///< of the finds or the score, in percent
  std::vector<int> evaluated_trait;
};

/// What both kinds of battle tell. The server has fought it; the screens only play it back.
struct MissionOutcome {
  int last_exp = 0, next_exp = 0;  ///< the player's rank experience before and after
  int party_no = 0;
  int final_judge_result = 0;
  int get_mp = 0;  ///< mission points, which let mini characters grow
  int final_score = 0;
  std::vector<RewardInfo> drop_items, bonus_drop_items;
  int before_class = 0, current_class = 0;
  int before_league_score = 0, current_league_score = 0, next_class_league_score = 0;
  int base_point = 0, win_bonus = 0, consecutive_win_bonus = 0;
  std::vector<MissionEffectLog> effect_log;
  std::optional<float> bonus_exp_rate;

  bool IsWin() const { return final_judge_result >= 1; }
};

/// The last battle against a rival.
struct MissionResultInfo {
  using EffectLog = MissionEffectLog;

  struct Info : MissionOutcome {
    int rival_no = 0;
    // Sky, land and sea.
    std::array<int, 3> self_params_total{}, rival_params_total{};
    std::array<int, 3> position_judge_result{};  ///< above 0 where the own side has won
    std::vector<int> position_scores;
  };

  MissionResultInfo() = default;
  /// The answer's "user" must have been applied.
  MissionResultInfo(const Json& answer, int last_exp, int party_no, int rival_no);

  const Info& GetResult() const { return result; }

  Info result;
};

/// The last visit to a disaster (yakusai). Unless it fell, there are no gains.
struct YakusaiResultInfo {
  struct Info : MissionOutcome {
    int self_params_total = 0;
    int self_params_total_multiplied_by_mp = 0;
    /// The disaster before and after the battle, and the one that has come in its place, if any has.
    MissionSelectInfo::YakusaiInfo start_yakusai, end_yakusai, next_yakusai;
    std::vector<int> disaster_hp_history;
    int last_event_point = 0, get_event_pt = 0, special_bonus_event_pt = 0;
    bool is_last_reward_just_flag = false;
  };

  YakusaiResultInfo() = default;
  /// The answer's "user" must have been applied. The disaster that stands afterwards is held from now on.
  YakusaiResultInfo(const Json& answer, int last_exp, int party_no, int last_event_point,
                    const MissionSelectInfo::YakusaiInfo& start_yakusai);

  const Info& GetResult() const { return result; }
  void ResetRewardJustTaken() { result.is_last_reward_just_flag = false; }

  Info result;
};

namespace DataManager {
inline MissionStagePickInfo& mission_stage_pick_info() { return Record<MissionStagePickInfo>(); }
inline MissionResultInfo& mission_result_info() { return Record<MissionResultInfo>(); }
inline YakusaiResultInfo& yakusai_result_info() { return Record<YakusaiResultInfo>(); }
}  // namespace DataManager

}  // namespace velumen
