#include "game/data/player/missions/MissionSelectInfo.h"

#include "engine/values/Json.h"
#include "engine/values/Strings.h"
#include "game/data/ServerClock.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/cards/MyMiniParties.h"
#include "game/data/tables/rewards/RankTable.h"

namespace velumen {
namespace {

MissionSelectInfo::MissionRivalInfo ReadRival(const Json& data) {
  const Json& user = data["user"];
  MissionSelectInfo::MissionRivalInfo rival{
      .rival_num = data.Get<int>("no"),
      .username = user.Get<std::string>("player_name"),
      .rank = DataManager::rank_table().GetInfoByExp(user.Get<int>("rank_exp")).rank,
      .shougou_id = user.Get<ShougouId>("title_id"),
      .medal_id = user.Get("medal_id", MedalId::none)};
  MyMini::List minis;
  for (const Json& mini : data["mission_characters"].Items()) minis.push_back(MyMini::GetInfoByJson(mini));
  for (const int row_id : MyMiniParties::GetInfoByJson(data["party"]).cards_row_ids) {
    const auto mini = std::ranges::find(minis, row_id, &MiniCopy::row_id);
    rival.mission_characters.push_back(mini == minis.end() ? nullptr : *mini);
  }
  return rival;
}

}  // namespace

void MissionSelectInfo::SetRivalInfo(const Json& data) {
  const Json* rivals = data.Find("rival_list");
  if (!rivals) return;
  enemy.clear();
  for (const Json& rival : rivals->Items()) enemy.push_back(ReadRival(rival));
}

void MissionSelectInfo::UpdateRivalStageChance(const Json& data) {
  rival_chance_stage = data.Get("chance_stage_id", MissionStageId{});
  rival_chance_expire_date = data.Get("expires_at", rival_chance_expire_date);
}

std::string MissionSelectInfo::AddEventYakusai(const Json& data, std::string_view key) {
  const Json* disaster = data.Find(key);
  if (!disaster) return {};
  yakusai = {.id = disaster->Get<int>("id"),
             .token = "dummy_gummy",  // the server has one disaster for a player, and needs no name for it
             .name = ReplaceAll(disaster->Get<std::string>("name"), "<br>", ""),
             .rank = disaster->Get("rank", 0),
             .actual_hp = disaster->Get<int>("actual_hp"),
             .max_hp = disaster->Get<int>("max_hp"),
             .end_time = disaster->Get<DateTime>("limit_time"),
             .level = disaster->Get("lv", 0),
             .pos = MissionCharaPosition{disaster->Get("position", -1) + 1},
             .yakusai_model_id = disaster->Get("model_no", 0)};
  if (const Json* field = disaster->Find("evaluation")) yakusai.butai_info = MissionStagePickInfo::Of(*field);
  return yakusai.token;
}

TimeSpan MissionSelectInfo::YakusaiInfo::GetEndTime() const {
  return DataManager::GetTimeDifference(end_time);
}

bool MissionSelectInfo::HaveYakusaiEventCurrentTime() const {
  return HaveYakusaiEvent() && yakusai.end_time > DataManager::GetAcutalServerTime();
}

}  // namespace velumen
