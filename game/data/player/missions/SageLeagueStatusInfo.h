#pragma once

#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

/// Where the player stands in this week's league of sages.
struct SageLeagueStatusInfo {
  SageClass current_sage_class{};
  int league_score = 0;
  int next_league_score = 0;  ///< where the next class begins
  SageClass highest_class_ever{};
  DateTime week_end_time;
  SageClass week_sage_class{};

  SageLeagueStatusInfo() = default;
  /// Of "sage_league_status".
  explicit SageLeagueStatusInfo(const Json& data)
      : current_sage_class(data.Get<SageClass>("current_sage_class")),
        league_score(data.Get<int>("league_score")),
        next_league_score(data.Get<int>("next_league_score")),
        highest_class_ever(data.Get<SageClass>("highest_class_ever")),
        week_end_time(data.Get<DateTime>("week_end_time")),
        week_sage_class(data.Get("week_sage_class", SageClass{})) {}
};

namespace DataManager {
inline SageLeagueStatusInfo& sage_league_info() { return Record<SageLeagueStatusInfo>(); }
}  // namespace DataManager

}  // namespace velumen
