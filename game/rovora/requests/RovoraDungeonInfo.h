#pragma once

#include <vector>

#include "game/data/DataManager.h"
#include "game/data/RewardInfo.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

/// What the server has said about the current climb: its map at the start, its rewards at the top.
struct RovoraDungeonInfo {
  struct SympathyData {
    int before_sympathy_exp = 0;
    int get_sympathy_exp = 0;
    int beast_blessing_sympathy_exp = 0;
  };
  struct EventPointData {
    int get_event_pt = 0;
    int beast_blessing_event_pt = 0;
    int special_bonus_event_pt = 0;
    int total_event_pt = 0;
  };
  struct SageLeague {
    int before_class = 0;
    int current_class = 0;
    int before_league_score = 0;
    int current_league_score = 0;  ///< within the current class
    int next_class_league_score = 0;
    int base_point = 0;  ///< what the climb has brought

    bool IsClassUp() const { return before_class < current_class; }
    int GetDeltaScore() const {
      return (IsClassUp() ? next_class_league_score : 0) + current_league_score - before_league_score;
    }
  };

  bool beast_flag = false;
  std::vector<MapId> map_ids;  ///< only the first is played
  int clear_count = 0;
  DungeonId dungeon_id{};
  SympathyData sympathyData;
  EventPointData event_point_data;
  SageLeague sage_league;
  std::vector<RewardInfo> nomal_items, rare_items, special_items;
  int return_key_count = 0;

  /// Also into the preferences.
  void SetMapIds(std::vector<MapId> ids);
  void ResetMapIds() { SetMapIds({MapId::none}); }
};

namespace DataManager {
inline RovoraDungeonInfo& rovoraDungeonInfo() { return Record<RovoraDungeonInfo>(); }
}  // namespace DataManager

}  // namespace velumen
