/*
 * Runs the end of a training part against answers scripted on the fixture's server. The fixture
 * fills the shared PartResultInfo record, a test sends it by GetNextResultInfo or GetFinalResult,
 * and PlayUntil lets the game run until the answer has been dealt with. Compared are the body that
 * was sent, the info handed to the callback and the records the answer changed. Answers must be
 * served, and `last` altered, before the result is asked for.
 */
#include "engine/device/Platform.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MiniOpenMedalInfo.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/training/PartResultInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/testing/GameFixture.h"
#include "sample/server/Calendar.h"

namespace velumen {

namespace {

using testing::ElementsAre;

class PartResults : public GameFixture {
 protected:
  PartResults() {
    LogIn();
    // Assigned through the reference, so the shared record itself is filled. The values are set
    // apart from the defaults, so that a field lost on the way to the body shows.
    result = {
        .resinId = ResinId{14},  // where the ship lies
        .partId = IkuPartId{1114},
        .commu = {1, 2, 3, 4, 5},
        .commu_level = {1},
        .stamina = 80,
        .condition = ConditionType::Good,
        .support_conditions = {PartnerConditionType::Cold},
        .partner_love = {6},
        .tokusei = {CharacteristicId{7}},
        .normal_score = 15,
        .tokusei_score = 10,
        .dropN = 2,
        .dropR = 1,
        .turn_count = 12,
        .data_record = {{{1}, {2}, {3}, {4}, {}}},
        .read_epi = {IkuEpiId{9}, IkuEpiId{8}},
        .selection_info = {{9, {{1, 2}}}},
        .action = {{KeyActionType::Rest, 3}},
        .specialCommandInfo = {.gather_bonus_count = 1, .ship_items = {{501, 2}, {502, 1}}},
    };
  }

  /// None if the answer was not taken.
  std::optional<PartResultInfo::FinalInfo> Finish(const Json& answer) {
    server.Serve("game/trainingPartEnd", answer.Dump());
    server.Serve("tutorialTrainingEnd", answer.Dump());
    std::optional<PartResultInfo::FinalInfo> heard;
    result.GetFinalResult({this, [&](const PartResultInfo::FinalInfo& info) { heard = info; }});
    // A refused answer does not reach the callback, so a dialog ends the wait too; `heard` is then
    // still none.
    EXPECT_TRUE(PlayUntil([&] { return heard || DialogCount() > 0; }));
    return heard;
  }

  PartResultInfo& result = DataManager::iku_part_result_info();
  Json last = sample::SampleAnswer("trainingPartEnd-last", sample::SampleNow()).value();
};

TEST_F(PartResults, APartIsReportedAndTheNextOneKept) {
  // Three ids but two names: the candidates are expected to stop at the shorter list, which leaves
  // 5 and 6.
  server.Serve("game/trainingPartEnd",
               R"({"status": 0, "part_no": 3, "part_id_candidates": [5, 6, 7], "part_name": ["a", "b"]})");
  std::vector<IkuPartId> offered;
  result.GetNextResultInfo({this, [&](const PartResultInfo::ResultInfo& next) {
                              // Clears the record, callbacks included, while its own callback
                              // runs. `next` must outlive that, since it is read right after.
                              result = {};
                              offered = next.partid;
                            }});
  ASSERT_TRUE(PlayUntil([&] { return !offered.empty(); }));
  EXPECT_THAT(offered, ElementsAre(IkuPartId{5}, IkuPartId{6}));
  EXPECT_EQ(DataManager::user_training_data().part_id, offered);
  EXPECT_EQ(DataManager::user_training_data().part_num, 3);
  // `gather_bonus_count` was set to 1 but is not expected here, as place 14 sends only its ship
  // items. Each of those is an object of its own, so {501, 2} becomes {"501": 2}. Parsing and
  // dumping the expected text keeps its line breaks out of the comparison.
  EXPECT_EQ(server.Requests("game/trainingPartEnd").at(0).body, Json::Parse(R"({
      "resin_id": 14, "part_id": 1114, "param": [1, 2, 3, 4, 5], "commu_level": [1], "stamina": 80, "condition": 2,
      "partner_love": [6], "partner_conditions": [2], "tokusei": [7], "normal_score": 15, "tokusei_score": 10,
      "drop_n": 2, "drop_r": 1, "turn": 12, "read_episodes": [9, 8],
      "episode_selections": {"9": [{"selection_id": 1, "value": 2}]}, "actions": {"8": 3},
      "data_record": [{"commu": [1], "skill": [2], "tokusei": [3], "story": [4], "special": []}],
      "kakusei_flag": false, "special_command": {"ship_items": [{"501": 2}, {"502": 1}]}})")
                                                                    .Dump());
}

TEST_F(PartResults, TheLastAnswerBringsExperienceRewardsAndAMiniCharacter) {
  // A known start for the sum: `last_exp` is the value before the answer, and `next_exp` adds the
  // answer's "exp" to it. The record itself takes the "rank_exp" that the server sends.
  DataManager::main_info().rank_exp = 1000;
  last.Remove("rare_items");
  last.Set("bonus_exp_rate", "1.5");
  // Report bonuses come in twos: [1, 2, 3] is cut to 1 and 2, while an empty list stays empty. The
  // invite bonuses are expected in `partner_chara_exp_plus`.
  last.Set("special_command_result",
           Json::Parse(R"({"invite_card_exp_bonuses": [10, 20], "report_en_bonus": [1, 2, 3],
                       "report_exp_bonus": []})"));
  last["mission_character"].Set("acquired_medal_ids", std::vector{1, 2});
  std::vector<std::string> reported;
  Service<Analytics>().OnEvent.Add(
      this, [&](const std::string& name, const Analytics::Values&) { reported.push_back(name); });

  const PartResultInfo::FinalInfo info = Finish(last).value();
  EXPECT_TRUE(Json::Parse(server.Requests("game/trainingPartEnd").at(0).body).Get<bool>("kakusei_flag"));
  EXPECT_EQ(info.last_exp, 1000);
  EXPECT_EQ(info.next_exp, 1000 + last.Get<int>("exp"));
  EXPECT_EQ(DataManager::main_info().rank_exp, last["user"]["params"].Get<int>("rank_exp"));
  EXPECT_EQ(info.normal_items.size(), last["normal_items"].Size());
  EXPECT_TRUE(info.rare_items.empty() && info.new_highscore);
  EXPECT_EQ(info.bonus_exp_rate, 1.5f);
  EXPECT_THAT(info.partner_chara_exp_plus, ElementsAre(10, 20));
  EXPECT_THAT(info.specialCommandResult.report_en_bonus, ElementsAre(1, 2));
  EXPECT_TRUE(info.specialCommandResult.report_exp_bonus.empty());
  EXPECT_EQ(DataManager::my_mini().GetCardInfo(info.mini_chara_row_id)->score,
            last["mission_character"].Get<int>("score"));
  EXPECT_TRUE(DataManager::miniOpenMedalInfo().ContainOpenMedal(info.mini_chara_row_id));
  EXPECT_THAT(reported, ElementsAre("ikusei"));
}

TEST_F(PartResults, TheTutorialsRunEndsByItsOwnRequestAlsoOnTheNextDay) {
  TutorialUtil::SetForceTutorialValue(9);
  EXPECT_FALSE(SceneManager::Instance()->DateChangeCheck());
  DataManager::SetServerTime(DataManager::GetAcutalServerTime().AddDays(1));
  // A rate of 0 stands for no rate, so nullopt is expected rather than 0.
  last.Set("bonus_exp_rate", 0);
  last.Set("special_command_result", Json::Array());
  EXPECT_EQ(Finish(last).value().bonus_exp_rate, std::nullopt);
  EXPECT_EQ(server.Requests("game/tutorialTrainingEnd").at(0).body,
            R"({"param":[1,2,3,4,5],"tokusei":[7],"read_episodes":[9,8]})");
}

TEST_F(PartResults, AnAnswerThatLacksSomethingIsNoResult) {
  // Unlike "rare_items", which may be absent, this field is required: without it the callback is
  // not called, and the logged error names the field.
  last.Remove("en_count");
  EXPECT_FALSE(Finish(last));
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("en_count"));
}

}  // namespace

}  // namespace velumen
