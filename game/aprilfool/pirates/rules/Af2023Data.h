#pragma once

// The sea fight's tables, requests and records.

#include <array>
#include <vector>

#include "game/aprilfool/kit/AfStage.h"
#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/CharaId.h"
#include "game/data/VoiceType.h"
#include "game/data/tables/Table.h"

namespace velumen {

class Af2023StageTable {
 public:
  static constexpr int kIndex = 125;

  struct Info {
    AfStage StageId{};
    int EnemyStamina = 0;
    float EnemyCanonInterval = 0;
    float EnemyCanonPauseTime = 0;         ///< how long a cannonball stuns
    std::vector<float> enemySkillStamina;  ///< at each of these, from the top down, the ship earns a fire
    float EnemySkillPauseTime = 0;         ///< how long that stuns
  };

  void Read(const CSV& csv);
  const Info& GetStageInfo(AfStage stage) const { return rows.Get(stage); }

 private:
  RowMap<AfStage, Info> rows;
};

/// When waves and chests cross the sea.
class Af2023TimetableInfoTable {
 public:
  static constexpr int kIndex = 126;

  /// Any other is so many waves in a row.
  static constexpr int kTreasure = 10;

  struct Info {
    int TimetableId = 0;
    AfStage TimetableGroupId{};
    int TimetableType = 0;
    float StartTime = 0, Interval = 0;
    int AppearSpot = 0;  ///< 1 to 6: the left and the right end of each lane, from the top
    float SpeedMagnification = 0;
  };

  void Read(const CSV& csv);
  std::vector<Info> GetGroupInfoArray(AfStage stage) const;

 private:
  RowList<Info> rows;
};

enum class AfGrade { None, A, S, SS };

class Af2023ResultTable {
 public:
  static constexpr int kIndex = 127;

  struct Info {
    AfStage Stage{};
    AfGrade Grade{};
    int Time = 0;  ///< the clear time at which this grade begins, in milliseconds
    VoiceType voice{};
  };

  void Read(const CSV& csv);
  /// `None` for the time 0, and for a stage without rows.
  AfGrade GradeOf(AfStage stage, int time) const;
  const Info& GetStageRankInfo(AfStage stage, AfGrade grade) const;

 private:
  RowList<Info> rows;
};

/// The player's best times, in milliseconds; 0 for a stage that he has not cleared.
class Af2023UserInfo {
 public:
  int& BestRecord(AfStage stage) { return best.at(ToInt(stage) - 1); }
  bool NewRecordFlag = false;

 private:
  std::array<int, 3> best{};
};

namespace DataManager {
Af2023UserInfo& af2023_user_info();
}

struct AF2023InfoAPI : Endpoint {
  AF2023InfoAPI() : Endpoint("game/aF2023Info") {}
  void SetResponse(const Json& answer) override;
};

struct AF2023ResultAPI : Endpoint, dont_check_api, dont_show_popup_api {
  AF2023ResultAPI(CharaId id, AfStage stage, int milliseconds)
      : Endpoint("game/aF2023Result", {{"char_id", id}, {"stage_id", stage}, {"clear_time", milliseconds}}) {}
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
