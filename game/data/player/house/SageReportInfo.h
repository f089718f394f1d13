/*
 * Groups the statistics into five plain structs that the constructor fills in one go from an
 * answer. Their defaults matter, as they are what remains when a section has no data.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/values/OrderedMap.h"
#include "game/data/CharaId.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// The player's statistics, for the picture that can be shared.
struct SageReportInfo {
  struct UserInfo {
    std::string user_name;
    int user_login_day = 0;
    int user_rank = 0;
    std::string created_time;  ///< as it is shown
  } user_info;

  struct TrainingInfo {
    // Tells a section that was null from one whose numbers are really 0; check it before using the
    // other fields.
    bool isHaveData = false;
    ResinId max_play_count_resin_id{};
    int max_play_count = 0;
  } training_info;

  struct MissionInfo {
    bool isHaveData = false;
    MissionStageId max_play_count_stage_id{};
    int win_rate = 0;
    // Holds each stage once; an answer that repeats one is refused.
    OrderedMap<MissionStageId, int> play_counts;
  } mission_info;

  struct DisasterInfo {
    bool isHaveData = false;
    EventId max_win_count_event_id{};
    int max_win_count = 0;
    std::vector<int> win_counts;
    // The sum of `win_counts`, worked out on reading: {2, 3} gives 5.
    std::int64_t total_win_count = 0;
  } disaster_info;

  struct HomeCharacterInfo {
    CharaId character_id{};
    // This and the fields below keep their defaults for a partner without statistics.
    int training_count = 0;
    MissionCharaId mission_char_id{};
    int affection = 0;
    int understanding_count = 0;
  } home_character_info;

  SageReportInfo() = default;
  explicit SageReportInfo(const Json& data);
};

namespace DataManager {
inline SageReportInfo& sageReportInfo() { return Record<SageReportInfo>(); }
}  // namespace DataManager

}  // namespace velumen
