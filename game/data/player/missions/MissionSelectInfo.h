#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/MissionCharaPosition.h"
#include "game/data/player/missions/MissionStagePickInfo.h"

namespace velumen {

class Json;
struct MiniCopy;

/// What can be fought in the mission area: rivals, and the disaster (yakusai), of which there is one at a
/// time.
class MissionSelectInfo {
 public:
  struct YakusaiInfo {
    int id = 0;
    std::string token;
    std::string name;
    int rank = 0;
    int actual_hp = 0;
    int max_hp = 0;
    DateTime end_time;
    int level = 0;
    MissionCharaPosition pos = MissionCharaPosition::none;
    int yakusai_model_id = 0;
    MissionStagePickInfo butai_info;  ///< where it is fought

    bool Exist() const { return id > 0; }
    /// The time that is left; below zero once it is up.
    TimeSpan GetEndTime() const;
    /// It has been hurt already.
    bool is_figthing() const { return actual_hp < max_hp; }
  };

  struct MissionRivalInfo {
    int rival_num = 0;
    std::string username;
    int rank = 0;
    ShougouId shougou_id = ShougouId::none;
    MedalId medal_id = MedalId::none;
    /// In the order of a party's places. One that the answer lacks is null.
    std::vector<std::shared_ptr<MiniCopy>> mission_characters;
  };

  std::vector<MissionRivalInfo> enemy;
  MissionStageId rival_chance_stage{};  ///< the one that gives more; 0 for none
  DateTime rival_chance_expire_date;

  MissionSelectInfo() = default;
  explicit MissionSelectInfo(const Json& home_answer) { AddEventYakusai(home_answer, "disaster"); }

  /// "rival_list" of an answer, if it has one.
  void SetRivalInfo(const Json& data);
  void UpdateRivalStageChance(const Json& data);

  /// Takes the disaster under that key and gives its token. Without one nothing changes and the token is
  /// empty.
  std::string AddEventYakusai(const Json& data, std::string_view key);
  bool HaveYakusaiEvent() const { return yakusai.Exist(); }
  /// And its time is not up.
  bool HaveYakusaiEventCurrentTime() const;
  void StopYakusai() { yakusai = {}; }
  const YakusaiInfo& GetSingleYakusai() const { return yakusai; }

 private:
  YakusaiInfo yakusai;
};

namespace DataManager {
inline MissionSelectInfo& mission_select_info() { return Record<MissionSelectInfo>(); }
}  // namespace DataManager

}  // namespace velumen
