/*
 * Keeps what the player can fight: the offered stages, the rivals and the one disaster. The home
 * answer fills stages and disaster through the constructor; rivals and the chance stage come later
 * through their own setters. AddEventYakusai also serves the results of a battle, which replace
 * the held disaster. The queries work on these stored lists, with stage types from the stage table
 * and deadlines measured against the server's time.
 */
#include "game/data/player/missions/MissionSelectInfo.h"

#include <numeric>

#include "engine/values/Strings.h"
#include "game/data/AnswerReaders.h"
#include "game/data/ServerClock.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/cards/MyMiniParties.h"
#include "game/data/tables/missions/MissionStageTables.h"
#include "game/data/tables/rewards/RankTable.h"

namespace velumen {
namespace {

// Adds up each parameter over the party. Empty places are skipped, and a bonus list shorter than
// five counts only as far as it goes: {1, 2, 3, 4, 5} and {10, 20} give {11, 22, 3, 4, 5}.
std::array<int, 5> SumsOf(const MissionSelectInfo::MissionRivalInfo& rival) {
  std::array<int, 5> sums{};
  for (const auto& mini : rival.mission_characters) {
    for (std::size_t i = 0; mini && i < std::min(sums.size(), mini->commu_bonus.size()); ++i)
      sums[i] += mini->commu_bonus[i];
  }
  return sums;
}

// The list comes by value, so erasing works on a copy and kunren_stage stays whole.
std::vector<MissionSelectInfo::Stage> StagesOfType(std::vector<MissionSelectInfo::Stage> stages,
                                                   MissionStageType type) {
  std::erase_if(stages, [&](const auto& stage) {
    return DataManager::mission_stage_table().GetInfo(stage.id).type != type;
  });
  return stages;
}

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
  // The party fixes the order, not the list of minis. A row id without a mini becomes null instead
  // of being left out, so that an index still means the same place and the front is still the
  // leader.
  for (const int row_id : MyMiniParties::GetInfoByJson(data["party"]).cards_row_ids) {
    const auto mini = std::ranges::find(minis, row_id, &MiniCopy::row_id);
    rival.mission_characters.push_back(mini == minis.end() ? nullptr : *mini);
  }
  // front() needs a party with at least one place. If the leader is null, chara_id stays none.
  if (const auto& leader = rival.mission_characters.front()) rival.chara_id = leader->card_id;
  const auto sums = SumsOf(rival);
  // The index of the greatest sum is the enum's value; in a tie the first wins. Sums of {40, 70,
  // 70, 10, 5} give index 1, akarusa.
  rival.chara_power = static_cast<MissionRivalPower>(std::ranges::max_element(sums) - sums.begin());
  return rival;
}

}  // namespace

MedalId MissionSelectInfo::MissionRivalInfo::LeaderMedal() const {
  // Both an empty party and a missing leader give none, so an empty rival from GetSingleRival can
  // be asked as well.
  return mission_characters.empty() || !mission_characters.front() ? MedalId::none
                                                                   : mission_characters.front()->set_medal_id;
}

int MissionSelectInfo::MissionRivalInfo::AllParam() const {
  const auto sums = SumsOf(*this);
  return std::reduce(sums.begin(), sums.end());
}

MissionSelectInfo::MissionSelectInfo(const Json& home_answer) {
  for (const Json& stage : DataManager::OptionalItems(home_answer, "mission_stages"))
    kunren_stage.push_back({stage.Get<MissionStageId>("id"), stage.Get<int>("mp_cost")});
  AddEventYakusai(home_answer, "disaster");
}

int MissionSelectInfo::GetUseMpConst(MissionStageId stage) const {
  const auto offered = std::ranges::find(kunren_stage, stage, &Stage::id);
  // A stage that is not offered gets a huge price rather than 0, so it does not pass for a free
  // one.
  return offered == kunren_stage.end() ? kUnpayable : offered->mp_cost;
}

std::vector<MissionSelectInfo::Stage> MissionSelectInfo::GetMainStages() const {
  return StagesOfType(kunren_stage, MissionStageType::main);
}

std::vector<MissionSelectInfo::Stage> MissionSelectInfo::GetSpecialStages() const {
  return StagesOfType(kunren_stage, MissionStageType::special);
}

bool MissionSelectInfo::ItMainStage(MissionStageId stage) const {
  // Searches only the offered stages; a main stage that is not on offer gives false.
  return std::ranges::count(GetMainStages(), stage, &Stage::id) > 0;
}

bool MissionSelectInfo::IsSpecialStage(MissionStageId stage) const {
  return std::ranges::count(GetSpecialStages(), stage, &Stage::id) > 0;
}

MissionSelectInfo::MissionRivalInfo MissionSelectInfo::GetSingleRival(int rival_num) const {
  const auto rival = std::ranges::find(enemy, rival_num, &MissionRivalInfo::rival_num);
  return rival == enemy.end() ? MissionRivalInfo() : *rival;
}

bool MissionSelectInfo::IsChanceStageExpired() const {
  // The very moment of the deadline already counts as expired.
  return rival_chance_expire_date <= DataManager::GetAcutalServerTime();
}

void MissionSelectInfo::SetRivalInfo(const Json& data) {
  const Json* rivals = data.Find("rival_list");
  // No list keeps the known rivals; an empty one removes them.
  if (!rivals) return;
  enemy.clear();
  for (const Json& rival : rivals->Items()) enemy.push_back(ReadRival(rival));
}

void MissionSelectInfo::UpdateRivalStageChance(const Json& data) {
  // An absent stage clears the old one, but an absent deadline keeps the old one.
  rival_chance_stage = data.Get("chance_stage_id", MissionStageId{});
  rival_chance_expire_date = data.Get("expires_at", rival_chance_expire_date);
}

std::string MissionSelectInfo::AddEventYakusai(const Json& data, std::string_view key) {
  const Json* disaster = data.Find(key);
  if (!disaster) return {};
  // Replaces the whole record, so an optional field that is absent falls back to its default and
  // nothing of the previous disaster remains. The token must not be empty, because callers take an
  // empty one for "no disaster". The position is shifted by one: the server's 0 becomes 1, and a
  // missing one gives -1 + 1 = 0.
  yakusai = {.id = disaster->Get<int>("id"),
             .token = "dummy_gummy",  // the server has one disaster for a player, and needs no name for it
             .name = ReplaceAll(disaster->Get<std::string>("name"), "<br>", ""),
             .rank = disaster->Get("rank", 0),
             .actual_hp = disaster->Get<int>("actual_hp"),
             .max_hp = disaster->Get<int>("max_hp"),
             .end_time = disaster->Get<DateTime>("limit_time"),
             .level = disaster->Get("lv", 0),
             .pos = MissionCharaPosition{disaster->Get("position", -1) + 1},
             .yakusai_model_id = disaster->Get("model_no", 0),
             .name_br = ReplaceAll(disaster->Get<std::string>("name"), "<br>", "\n"),
             .is_event = true,
             .can_skip = disaster->Get("can_skip", false)};
  // Without "evaluation" the field is the default one, not that of the disaster before.
  if (const Json* field = disaster->Find("evaluation")) yakusai.butai_info = MissionStagePickInfo::Of(*field);
  return yakusai.token;
}

TimeSpan MissionSelectInfo::YakusaiInfo::GetEndTime() const {
  return DataManager::GetTimeDifference(end_time);
}

bool MissionSelectInfo::HaveYakusaiEventCurrentTime() const {
  // At the exact end time the disaster no longer counts.
  return HaveYakusaiEvent() && yakusai.end_time > DataManager::GetAcutalServerTime();
}

}  // namespace velumen
