/*
 * Sends the result of a training part to the server and takes in the answer. `GetNextResultInfo`
 * and `GetFinalResult` store a callback and post a request, whose body is built here from the
 * record's fields. `SetEndPartData` then reads the answer: if another part follows, it updates
 * `user_training_data`, and otherwise it updates the player's rank, items and mini characters.
 * Only after that does the stored callback receive the outcome. The callback must therefore be
 * stored before the answer arrives, and the record must live until then.
 */
#include "game/data/player/training/PartResultInfo.h"

#include <numeric>

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/endpoints/PartEndEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Analytics.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MiniOpenMedalInfo.h"
#include "game/data/player/cards/MiniZukanData.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/training/ResinTable.h"

namespace velumen {

namespace {

using FinalInfo = PartResultInfo::FinalInfo;

/// The step of the forced tutorial at which its run is played.
constexpr int kTutorialRunStep = 9;

// A place sends only the counters that belong to it, and one without any sends an empty object. A
// new place with counters needs its own case here, or they are silently left out.
Json SpecialCommandBody(SpecialCommandId place, const SpecialCommandInfo& info) {
  switch (place) {
    case SpecialCommandId::Talk:
      return Json::Object({{"partner_love_max_count", info.partner_love_max_count}});
    case SpecialCommandId::Prophecy:
      return Json::Object({{"tokusei_cheat_char_id", info.tokusei_cheat_char_id}});
    case SpecialCommandId::Sagasu:
      return Json::Object({{"gather_bonus_count", info.gather_bonus_count}});
    case SpecialCommandId::Hunt:
      return Json::Object({{"flea_market_items", info.flea_market_items}});
    case SpecialCommandId::Report:
      return Json::Object({{"report_bonus_count", info.report_bonus_count},
                           {"report_chance_bonus_count", info.report_chance_bonus_count}});
    case SpecialCommandId::Potion:
      return Json::Object({{"magic_potion_great_success_count", info.magic_potion_great_success_count},
                           {"magic_potion_item_count", info.magic_potion_item_count}});
    case SpecialCommandId::Chousa:
      return Json::Object(
          {{"survey_success_count", info.survey_success_count}, {"observe_count", info.observe_count}});
    case SpecialCommandId::Osasoi:
      return Json::Object({{"invite_card_exp_bonus_rates", info.invite_card_exp_bonus_rates}});
    case SpecialCommandId::Ship: {
      // Each item becomes an object of its own inside a list: 2 of item 3 and 1 of item 8 give
      // [{"3": 2}, {"8": 1}].
      Json items = Json::Array();
      for (const auto& [item, count] : info.ship_items)
        items.Add(Json::Object({{std::to_string(item), count}}));
      return Json::Object({{"ship_items", items}});
    }
    default:
      return Json::Object();
  }
}

// Groups the choices by episode, with the id as a text key. Answer 1 to question 4 in episode 20
// gives {"20": [{"selection_id": 4, "value": 1}]}.
Json SelectionsBody(const PartResultInfo& result) {
  Json episodes = Json::Object();
  for (const auto& [episode, choices] : result.selection_info) {
    // `list` refers to the array inside `episodes`, so it must be filled before the next `Set`.
    Json& list = episodes.Set(std::to_string(episode), Json::Array());
    for (const auto& [question, answer] : choices)
      list.Add(Json::Object({{"selection_id", question}, {"value", answer}}));
  }
  return episodes;
}

// The keys are the numbers of the actions as text, so renumbering the enum would change what is
// sent.
Json ActionsBody(const PartResultInfo& result) {
  Json counts = Json::Object();
  for (const auto& [action, count] : result.action) counts.Set(std::to_string(ToInt(action)), count);
  return counts;
}

// One entry for each record, in the order in which they were kept.
Json GainsBody(const PartResultInfo& result) {
  Json parameters = Json::Array();
  for (const PartResultInfo::DataRecord& gains : result.data_record) {
    parameters.Add(Json::Object({{"commu", gains.commu},
                                 {"skill", gains.skill},
                                 {"tokusei", gains.tokusei},
                                 {"story", gains.story},
                                 {"special", gains.special}}));
  }
  return parameters;
}

/// They are sent all the same: the server judges.
void LogValuesOverCap(const std::vector<int>& values) {
  constexpr const char* kNames[] = {"Passion", "Happy", "Relax", "Cool", "Pride"};
  // Stops at the shorter of the two, so a list with fewer values is not read past its end and a
  // sixth value would have no name to log.
  for (std::size_t i = 0; i < std::min(values.size(), std::size(kNames)); ++i) {
    if (values[i] <= DataManager::global_info().GetTrainingParamCap()) continue;
    log::Message(Format("{0} : {1}", kNames[i], values[i]));
    log::Error("OverIkuseiMaxParamValue");
  }
}

// Reads the part that comes next and also writes it to `user_training_data`, so that the training
// record and the result passed to the callback agree.
PartResultInfo::ResultInfo TakeNextPart(const Json& answer) {
  PartResultInfo::ResultInfo next{.part_name = answer.Get<std::vector<std::string>>("part_name")};
  for (std::size_t i = 0; i < next.part_name.size(); ++i) {
    // Names and candidates belong together by position. The names set the count: with two names,
    // candidates 0 and 1 are read.
    next.partid.push_back(answer["part_id_candidates"][i].As<IkuPartId>());
  }
  UserTrainingData& training = DataManager::user_training_data();
  training.part_num = answer.Get<int>("part_no");
  training.part_id = next.partid;
  training.part_names = next.part_name;
  return next;
}

std::vector<RewardInfo> ReadRewards(const Json& data, std::string_view key) {
  std::vector<RewardInfo> rewards;
  for (const Json& reward : DataManager::OptionalItems(data, key))
    rewards.push_back(DataManager::ParseRewardInfo(reward));
  return rewards;
}

/// None if the server has fewer.
std::vector<int> ReadTwoNumbers(const Json& data, const char* key) {
  std::vector<int> numbers = data.Get(key, std::vector<int>());
  // Whoever shows these can rely on none or exactly two: [10] becomes empty, and [10, 20, 30]
  // becomes [10, 20].
  numbers.resize(numbers.size() < 2 ? 0 : 2);
  return numbers;
}

/// The server writes an empty one as a list, in which nothing is found.
FinalInfo::SpecialCommandResult ReadPlaceBonuses(const Json& data) {
  return {
      .chat_card_exp_bonus = data.Get("chat_card_exp_bonus", 0),
      .prophecy_flag = data.Get("prophecy_flag", false),
      .search_card_exp_bonus = data.Get("search_card_exp_bonus", 0),
      .flea_market_en_bonus = data.Get("flea_market_en_bonus", 0),
      .report_exp_bonus = ReadTwoNumbers(data, "report_exp_bonus"),
      .report_en_bonus = ReadTwoNumbers(data, "report_en_bonus"),
      .report_card_exp_bonus = ReadTwoNumbers(data, "report_card_exp_bonus"),
      .magic_potion_card_exp_bonus = data.Get("magic_potion_card_exp_bonus", 0),
      .magic_potion_get_items = ReadRewards(data, "magic_potion_get_items"),
      .research_en_bonus = data.Get("research_en_bonus", 0),
      .invite_card_exp_bonuses = data.Get("invite_card_exp_bonuses", std::vector<int>()),
      .ship_get_items = ReadRewards(data, "ship_get_items"),
  };
}

// A rate that is left out, can't be read as a number or is 0 comes back as none, so callers need
// only one check for "no bonus".
std::optional<float> ReadBonusRate(const Json& answer) {
  const Json* given = answer.Find("bonus_exp_rate");
  // Going through text accepts the rate both as a number and as a string.
  const std::optional<float> rate = given ? TryParseFloat(given->ToText()) : std::nullopt;
  return rate == 0.0f ? std::nullopt : rate;
}

// Collects what the result screens show. It changes no record, so the caller decides when the
// player's data moves on.
FinalInfo ReadFinalInfo(const Json& answer, int last_exp) {
  // The sum of old and gained experience is made in 64 bits, so the addition can't overflow, and
  // is then narrowed to int: 1200 and a gain of 300 give 1500. For a new high score only the
  // presence of the key counts, not its value.
  FinalInfo info{
      .last_exp = last_exp,
      .next_exp = static_cast<int>(std::int64_t{last_exp} + answer.Get<int>("exp")),
      .scenario_card_exp = answer.Get<int>("scenario_card_exp"),
      .partner_chara_exp = answer.Get<int>("partner_chara_exp"),
      .en_count = answer.Get<int>("en_count"),
      .normal_items = ReadRewards(answer, "normal_items"),
      .rare_items = ReadRewards(answer, "rare_items"),
      .bonus_items = ReadRewards(answer, "bonus_items"),
      .mini_chara_row_id = answer["mission_character"].Get<int>("row_id"),
      .new_highscore = answer.Has("new_highscore_idx"),
      .bonus_exp_rate = ReadBonusRate(answer),
  };
  // Without this key the bonuses keep their defaults of 0, false and empty lists.
  if (const Json* bonuses = answer.Find("special_command_result"))
    info.specialCommandResult = ReadPlaceBonuses(*bonuses);
  // Copied from the place bonuses, so it has to come after they are read.
  info.partner_chara_exp_plus = info.specialCommandResult.invite_card_exp_bonuses;
  return info;
}

// Sends the finished run to the analytics. The spot is taken from `user_training_data`, not from
// the answer, so that record must still describe this run.
void ReportFinishedRun(const MiniCopy& mini) {
  const ResinId spot = DataManager::user_training_data().resin_id;
  const std::int64_t total = std::reduce(mini.commu_bonus.begin(), mini.commu_bonus.end(), std::int64_t{0});
  Util::SendAppsflyerEvent(Util::AppsflyerEventName::ikusei,
                           {{"chara", DataManager::mission_character_table().GetInfo(mini.card_id).name},
                            {"total_param", std::to_string(total)},
                            {"score", std::to_string(mini.score)},
                            {"spot", DataManager::resin_table().GetInfo(spot).name}});
}

// The new mini character is added first, because the steps after it use its row id, card id and
// medals.
void TakeMiniCharacter(const Json& answer) {
  const auto mini = DataManager::my_mini().AddMiniSingle(answer["mission_character"]);
  if (mini->acquired_medal_ids.size() >= 2) {  // with one there is nothing to choose
    DataManager::miniOpenMedalInfo().AddData(mini->row_id, mini->acquired_medal_ids);
    // Saved at once, so that the choice of medal still waits if the game is closed before it is
    // made.
    DataManager::miniOpenMedalInfo().SaveData();
  }
  DataManager::mini_zukan_info().AddInfo(mini->card_id, answer["mission_character_highscore"]);
  ReportFinishedRun(*mini);
}

FinalInfo TakeFinalResult(const Json& answer) {
  // The old rank experience must be read before the next line applies the answer's values to the
  // same record. Otherwise the gain could be counted twice, 1500 and 300 giving 1800 instead of
  // 1500.
  const FinalInfo info = ReadFinalInfo(answer, DataManager::main_info().rank_exp);
  DataManager::main_info().UpdateParamData(answer["user"]["params"]);
  DataManager::my_item().UpdateItemInfo(answer["user"]);
  TakeMiniCharacter(answer);
  return info;
}

}  // namespace

// The success callback given to `Post` is empty, because the outcome reaches the caller through
// `part_end_callback`, which `SetEndPartData` calls. Only a failure goes straight to `failed`. A
// second call before the answer replaces the stored callback.
void PartResultInfo::GetNextResultInfo(Callback<const ResultInfo&> callback, Callback<> failed) {
  part_end_callback = std::move(callback);
  Post(TrainingPartEndApi(*this, false), Callback<>(), failed);
}

// Works like `GetNextResultInfo`, but for the end of the run, with `final_callback` in place of
// `part_end_callback`.
void PartResultInfo::GetFinalResult(Callback<const FinalInfo&> callback, Callback<> failed) {
  final_callback = std::move(callback);
  // The run of the forced tutorial has an endpoint of its own. The step must still be the one of
  // that run when this is called, or the usual request is sent.
  if (TutorialUtil::TutorialValue() == kTutorialRunStep) {
    Post(TutorialTrainingEnd(*this), Callback<>(), failed);
  } else {
    Post(TrainingPartEndApi(*this, true), Callback<>(), failed);
  }
}

// Builds the whole report of a part. The keys are the server's names and often differ from the
// fields: `commu` is sent as "param", and `support_conditions` as "partner_conditions".
Json PartResultInfo::PartEndBody(bool kakusei_flag) const {
  LogValuesOverCap(commu);
  // The table decides by the spot which special command applies, so counters of another place that
  // were left in `specialCommandInfo` are not sent.
  const SpecialCommandId place = DataManager::resin_table().GetInfo(resinId).special_command_id;
  return Json::Object({
      {"resin_id", resinId},
      {"part_id", partId},
      {"param", commu},
      {"commu_level", commu_level},
      {"stamina", stamina},
      {"condition", condition},
      {"partner_love", partner_love},
      {"partner_conditions", support_conditions},
      {"tokusei", tokusei},
      {"normal_score", normal_score},
      {"tokusei_score", tokusei_score},
      {"drop_n", dropN},
      {"drop_r", dropR},
      {"turn", turn_count},
      {"read_episodes", read_epi},
      {"episode_selections", SelectionsBody(*this)},
      {"actions", ActionsBody(*this)},
      {"data_record", GainsBody(*this)},
      {"kakusei_flag", kakusei_flag},
      {"special_command", SpecialCommandBody(place, specialCommandInfo)},
  });
}

// The tutorial's run reports just three values, under the same keys as in `PartEndBody`.
Json PartResultInfo::TutorialEndBody() const {
  return Json::Object({{"param", commu}, {"tokusei", tokusei}, {"read_episodes", read_epi}});
}

// The presence of "part_no" tells the two kinds of answer apart: with it the run goes on, and
// without it the answer is read as the final result. The method is const because it changes other
// records, not this one.
void PartResultInfo::SetEndPartData(const Json& answer) const {
  // Copies of the callbacks are called, because they may replace this record.
  if (answer.Has("part_no")) {
    const auto go_on = part_end_callback;
    // The argument is worked out before the call, so the callback already finds
    // `user_training_data` at the new part.
    go_on(TakeNextPart(answer));
  } else {
    const auto finish = final_callback;
    // Here too the rank, items and mini characters are up to date before the callback runs.
    finish(TakeFinalResult(answer));
  }
}

}  // namespace velumen
