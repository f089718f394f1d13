/*
 * Turns the server's answer to a finished battle into the records that the result screens read.
 * Both constructors fill the shared outcome through ReadCourse, which takes the course of the
 * battle, and ReadGains, which takes the rewards, and then add their own fields. A battle with a
 * rival always reads its gains; a visit to a disaster does so only after a win. That constructor
 * also changes the disaster held in mission_select_info.
 */
#include "game/data/player/missions/MissionResults.h"

#include <cmath>
#include <cstdlib>

#include "game/data/AnswerReaders.h"
#include "game/data/player/PlayerMainInfo.h"

namespace velumen {
namespace {

/// Fractions come as numbers or as texts. What is neither counts as 0.
float FractionOf(const Json* value) {
  if (!value) return 0;
  // strtof gives 0 for a text without a number and reads "nan" or "inf" as such; the check below
  // turns these, and overflow, into 0 so that no sum is spoiled.
  const float read = std::strtof(value->ToText().c_str(), nullptr);
  return std::isfinite(read) ? read : 0;
}

MissionEffectLog ReadEffect(const Json& data) {
  const auto numbers = [&](const char* key) { return data.Get(key, std::vector<int>()); };
  MissionEffectLog effect{.source_type = data.Get<int>("source_type"),
                          .source_id = data.Get("source_id", -1),
                          .target_value_type = data.Get<int>("target_value_type"),
                          .target_party = numbers("target_party"),
                          .target_pos_ids = numbers("target_pos_ids"),
                          .target_debuff_blocked = numbers("target_debuff_blocked"),
                          .target_value_delta = FractionOf(data.Find("target_value_delta")),
                          .evaluated_trait = numbers("evaluated_trait")};
  for (const Json& delta : DataManager::OptionalItems(data, "target_param_delta"))
    effect.target_param_delta.push_back(delta.As<std::vector<int>>());
  for (const Json& delta : DataManager::OptionalItems(data, "target_skill_prob_delta"))
    effect.target_skill_prob_delta.push_back(FractionOf(&delta));
  return effect;
}

void ReadCourse(const Json& answer, int last_exp, int party_no, MissionOutcome& into) {
  into.last_exp = last_exp;
  // Taken from the player's record and not from this answer, so it is the new experience only if
  // "user" was applied before; last_exp has to be saved by the caller before that.
  into.next_exp = DataManager::main_info().rank_exp;
  into.party_no = party_no;
  into.final_judge_result = answer.Get<int>("final_judge_result");
  into.effect_log = DataManager::ReadSoundEntries(answer, "effect_log", ReadEffect);
}

void ReadGains(const Json& answer, MissionOutcome& into) {
  into.get_mp = answer.Get<int>("get_mp");
  into.final_score = answer.Get<int>("final_score");
  into.drop_items = DataManager::ReadSoundEntries(answer, "drop_items", DataManager::ParseRewardInfo);
  into.bonus_drop_items =
      DataManager::ReadSoundEntries(answer, "bonus_drop_items", DataManager::ParseRewardInfo);
  // A rate that is absent, unreadable or 0 leaves the optional empty, so a value in it is never 0.
  if (const float rate = FractionOf(answer.Find("bonus_exp_rate")); rate != 0) into.bonus_exp_rate = rate;

  const Json* league = answer.Find("sage_league");
  // Without a league part, classes, scores and bonuses keep their zeros. Anything read for every
  // battle has to stand above this return.
  if (!league) return;
  into.before_class = league->Get<int>("before_class");
  into.current_class = league->Get<int>("current_class");
  into.before_league_score = league->Get("before_league_score", 0);
  into.current_league_score = league->Get("current_league_score", 0);
  into.next_class_league_score = league->Get("next_class_league_score", 0);
  into.base_point = league->Get("base_point", 0);
  into.win_bonus = league->Get<int>("win_bonus");
  into.consecutive_win_bonus = league->Get<int>("consecutive_win_bonus");
}

}  // namespace

MissionResultInfo::MissionResultInfo(const Json& answer, int last_exp, int party_no, int rival_no) {
  ReadCourse(answer, last_exp, party_no, result);
  ReadGains(answer, result);
  result.rival_no = rival_no;
  // The three arrays have the same fixed size, so one index serves them all.
  for (std::size_t i = 0; i < result.self_params_total.size(); ++i) {
    result.self_params_total[i] = answer["self_params_total"][i].As<int>();
    result.rival_params_total[i] = answer["rival_params_total"][i].As<int>();
    result.position_judge_result[i] = answer["position_judge_result"][i].As<int>();
  }
  result.position_scores = answer.Get<std::vector<int>>("position_scores");
}

YakusaiResultInfo::YakusaiResultInfo(const Json& answer, int last_exp, int party_no, int last_event_point,
                                     const MissionSelectInfo::YakusaiInfo& start_yakusai) {
  ReadCourse(answer, last_exp, party_no, result);
  result.last_event_point = last_event_point;
  result.self_params_total = answer.Get<int>("self_params_total");
  result.self_params_total_multiplied_by_mp = answer.Get("self_params_total_multiplied_by_mp", 0);
  result.disaster_hp_history = answer.Get("disaster_hp_history", std::vector<int>());

  // This copy has to come before AddEventYakusai, since start_yakusai is a reference and may point
  // at the held disaster, which that call overwrites.
  result.start_yakusai = result.end_yakusai = start_yakusai;
  // Presumes that the disaster fell: one that started at 300 of 1000 ends at 0 of 1000, unless
  // "current_disaster" brings its real state below.
  result.end_yakusai.actual_hp = 0;
  MissionSelectInfo& missions = DataManager::mission_select_info();
  if (!missions.AddEventYakusai(answer, "current_disaster").empty())
    result.end_yakusai = missions.GetSingleYakusai();
  // Has to follow "current_disaster", as only one disaster is held at a time: the later call wins,
  // so the successor stays held if there is one. An empty token means that the key was absent and
  // next_yakusai stays empty.
  if (!missions.AddEventYakusai(answer, "next_disaster").empty())
    result.next_yakusai = missions.GetSingleYakusai();

  // After a defeat the fields below keep their defaults, so score, drops and event points are 0 or
  // empty.
  if (!result.IsWin()) return;
  ReadGains(answer, result);
  result.get_event_pt = answer.Get<int>("get_event_pt");
  result.special_bonus_event_pt = answer.Get<int>("special_bonus_event_pt");
  result.is_last_reward_just_flag = answer.Get<bool>("is_last_reward_just_taken");
}

}  // namespace velumen
