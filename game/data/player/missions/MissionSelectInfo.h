#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/MissionCharaPosition.h"
#include "game/data/MissionRanks.h"
#include "game/data/player/missions/MissionStagePickInfo.h"

namespace velumen {

class Json;
struct MiniCopy;

/// A party's strongest parameter.
enum class MissionRivalPower : int { tsuyosa, akarusa, yurusa, satosa, yasashisa, surudosa };

/// What can be fought in the mission area: stages, rivals, and the disaster (yakusai), of which there is one
/// at a time.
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
    std::string name_br;              ///< the name with its line breaks
    bool is_event = false;            ///< as all are that the server sends
    bool can_skip = false;            ///< the replay of its battle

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
    MissionCharaId chara_id = MissionCharaId::none;  ///< the leader
    MissionRivalPower chara_power{};
    MissionCharaRank mission_chara_rank = MissionCharaRank::SS;

    /// The one that the leader wears.
    MedalId LeaderMedal() const;
    /// All parameters of all ten.
    int AllParam() const;
  };

  struct Stage {
    MissionStageId id{};
    int mp_cost = 0;
  };

  /// What a stage costs that is not offered.
  static constexpr int kUnpayable = 999'999;

  std::vector<Stage> kunren_stage;
  std::vector<MissionRivalInfo> enemy;
  MissionStageId rival_chance_stage{};  ///< the one that gives more; 0 for none
  DateTime rival_chance_expire_date;

  MissionSelectInfo() = default;
  explicit MissionSelectInfo(const Json& home_answer);

  int GetUseMpConst(MissionStageId stage) const;
  std::vector<Stage> GetMainStages() const;
  std::vector<Stage> GetSpecialStages() const;
  bool ItMainStage(MissionStageId stage) const;
  bool IsSpecialStage(MissionStageId stage) const;

  /// "rival_list" of an answer, if it has one.
  void SetRivalInfo(const Json& data);
  /// An empty one if there is none of that number.
  MissionRivalInfo GetSingleRival(int rival_num) const;
  int GetRivalPartyAllParam(int rival_num) const { return GetSingleRival(rival_num).AllParam(); }

  void UpdateRivalStageChance(const Json& data);
  /// The server has to be asked: `GetRivalChanceStage` of the endpoints does that.
  bool IsChanceStageExpired() const;

  /// Takes the disaster under that key and gives its token. Without one nothing changes and the token is
  /// empty.
  std::string AddEventYakusai(const Json& data, std::string_view key);
  bool HaveYakusai() const { return yakusai.Exist(); }
  bool HaveYakusaiEvent() const { return HaveYakusai() && yakusai.is_event; }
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
