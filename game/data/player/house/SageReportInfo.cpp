/*
 * Builds the report from one answer, with one reader for each section. The training, mission and
 * disaster sections may be null, which gives a default struct whose `isHaveData` is false. The
 * readers fill the structs by position, so the order of the values must follow the order of the
 * fields in the header.
 */
#include "game/data/player/house/SageReportInfo.h"

#include <numeric>

#include "engine/values/Json.h"
#include "engine/values/Strings.h"

namespace velumen {
namespace {

/// The one partner at home who is no wizard: there is nothing to count of it.
constexpr CharaId kWithoutStatistics{22};

SageReportInfo::UserInfo ReadUser(const Json& data) {
  return {data.Get<std::string>("user_name"), data.Get<int>("user_login_day"), data.Get<int>("user_rank"),
          ReplaceAll(data.Get<std::string>("created_time"), "-", "/")};
}

SageReportInfo::TrainingInfo ReadTraining(const Json& data) {
  if (data.IsNull()) return {};
  return {true, data.Get<ResinId>("max_play_count_resin_id"), data.Get<int>("max_play_count")};
}

SageReportInfo::MissionInfo ReadMissions(const Json& data) {
  if (data.IsNull()) return {};
  SageReportInfo::MissionInfo missions{true, data.Get<MissionStageId>("max_play_count_stage_id"),
                                       data.Get<int>("win_rate")};
  for (const Json& stage : data["play_counts"].Items()) {
    // `emplace` does not overwrite, and its flag tells that the stage was there before. The
    // exception leaves the constructor, so no report with a doubtful count comes into being.
    if (!missions.play_counts.emplace(stage.Get<MissionStageId>("stage_id"), stage.Get<int>("play_count"))
             .second) {
      throw JsonError("play_counts: a stage is counted twice");
    }
  }
  return missions;
}

SageReportInfo::DisasterInfo ReadDisasters(const Json& data) {
  if (data.IsNull()) return {};
  const auto wins = data.Get<std::vector<int>>("win_counts");
  return {true, data.Get<EventId>("max_win_count_event_id"), data.Get<int>("max_win_count"), wins,
          std::accumulate(wins.begin(), wins.end(), std::int64_t{0})};
}

SageReportInfo::HomeCharacterInfo ReadHomeCharacter(const Json& data) {
  const auto id = data.Get<CharaId>("character_id");
  // Returns before the other keys are read, so they may be missing for this partner; the counts
  // stay 0.
  if (id == kWithoutStatistics) return {id};
  return {id, data.Get<int>("training_count"), data.Get<MissionCharaId>("mission_char_id"),
          data.Get<int>("affection"), data.Get<int>("understanding_count")};
}

}  // namespace

SageReportInfo::SageReportInfo(const Json& data)
    : user_info(ReadUser(data["user_info"])),
      training_info(ReadTraining(data["training_info"])),
      mission_info(ReadMissions(data["mission_info"])),
      disaster_info(ReadDisasters(data["disaster_info"])),
      home_character_info(ReadHomeCharacter(data["home_character_info"])) {}

}  // namespace velumen
