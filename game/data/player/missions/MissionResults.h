#pragma once

#include <vector>

#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/player/missions/MissionSelectInfo.h"

namespace velumen {

/// A battle that the server has fought, for the screens that play it back.
struct BattleResult {
  Json answer;  ///< its course, scores and finds
  bool is_win = false;
  int last_exp = 0;  ///< the player's rank experience before it
  int party_no = 0;

  BattleResult() = default;
  BattleResult(const Json& answer, int last_exp, int party_no);
};

struct MissionResultInfo : BattleResult {
  int rival_no = 0;
};

/// Against a disaster (yakusai).
struct YakusaiResultInfo : BattleResult {
  int last_event_point = 0;
  /// The disaster before and after the battle, and the one that has come in its place, if any has.
  MissionSelectInfo::YakusaiInfo start_yakusai, end_yakusai, next_yakusai;
};

namespace DataManager {
inline MissionStagePickInfo& mission_stage_pick_info() { return Record<MissionStagePickInfo>(); }
inline MissionResultInfo& mission_result_info() { return Record<MissionResultInfo>(); }
inline YakusaiResultInfo& yakusai_result_info() { return Record<YakusaiResultInfo>(); }
}  // namespace DataManager

}  // namespace velumen
