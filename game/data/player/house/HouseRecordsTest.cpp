/*
 * Feeds short hand-written answers and stored samples to the records of the wizards' house and of
 * the task history. Most checks turn on updates: what is replaced, what is kept and in which
 * order.
 */
#include "game/data/player/daily/TaskHistoryInfo.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/player/house/SageReportInfo.h"
#include "game/data/player/house/SynthesisInfo.h"
#include "game/data/player/testing/PlayerFixture.h"

namespace velumen {
namespace {

using HouseRecordsTest = PlayerFixture;

TEST_F(HouseRecordsTest, TheRoomKeepsWhatIsNewUntilItHasAnnouncedIt) {
  RoomCharaInfo room(Parse(
      R"({"room_char_info": [{"char_id": 1, "costume_ids": [1]}, {"char_id": 2, "understanding_degree": 3}]})"));
  // Costume 1 is already held, so only 5 counts as new. Character 2 is not named and keeps degree
  // 3.
  room.UpdateRoomCharaInfoByDroplet(Parse(R"({"room_char_info": {"char_id": 1, "costume_ids": [1, 5]}})"));
  EXPECT_EQ(room.GetInfo(CharaId{2}).understanding_degree, 3);
  // All degrees are set to 0 before the answer is read, and it names only character 1, so
  // character 2 falls from 3 to 0. Costume 6 is new too, but 5 still waits to be announced, so 6
  // is not noted.
  room.UpdateRoomCharaInfo(Parse(R"({"room_char_info": {"char_id": 1, "costume_ids": [1, 5, 6]}})"));
  EXPECT_EQ(room.GetInfo(CharaId{2}).understanding_degree, 0);
  EXPECT_EQ(room.item_difference_dic[RoomRewardType::costume], Ints{5});
}

TEST_F(HouseRecordsTest, ReadsTheSampleRoomAndReport) {
  const Json room = Sample("wizardRoomInfo");
  // Both records hold one entry per id, so the sizes match only while no id repeats in the sample.
  EXPECT_EQ(RoomCharaInfo(room).dict.size(), room["room_char_info"].Size());
  EXPECT_EQ(PhonographVoiceInfo(room).Getdic().size(), room["voices"].Size());

  Json answer = Sample("sageReportInfo");
  // A null section must read as having no data.
  answer.Set("training_info", nullptr);
  answer["user_info"].Set("created_time", "2020-01-02 03:04:05");
  answer["disaster_info"].Set("win_counts", Ints{2, 3});
  // Character 22 is read by its id alone, so the answer can leave out the counts.
  answer.Set("home_character_info", Parse(R"({"character_id": 22})"));
  const SageReportInfo report(answer);
  EXPECT_FALSE(report.training_info.isHaveData);
  EXPECT_EQ(report.user_info.created_time, "2020/01/02 03:04:05");
  EXPECT_EQ(report.disaster_info.total_win_count, 5);
}

TEST_F(HouseRecordsTest, APotKeepsItsPlaceAndItsResultIsValidUnlessToldOtherwise) {
  SynthesisInfo pots;
  // Slot 2 comes first, then 1, then 2 again with status 20. The third update overwrites the first
  // entry where it stands, so the order stays 2, 1 and one pot is complete.
  for (const auto& [slot, status] : {std::pair{2, 10}, {1, 10}, {2, 20}}) {
    const Json pot = Json::Object(
        {{"slot_id", slot}, {"status", status}, {"start_time", nullptr}, {"finish_time", nullptr}});
    pots.UpdateInfo(Json::Object({{"synthesis_slot_data", pot}}));
  }
  EXPECT_EQ(Numbers(pots.GetInfoList(), &SynthesisInfo::Info::slot_id), (Ints{2, 1}));
  EXPECT_TRUE(pots.IsFinishSynthesis());

  // The result has no `valid_term_flag`, which reads as true.
  const SynthesisResultItemInfo result(Parse(
      R"({"synthesis_result": [{"item_id": 4, "item_count": 1, "bonus_flag": false}], "item_max_presents": []})"));
  EXPECT_FALSE(result.HasExpiredItem() || result.IsItemMax());
}

TEST_F(HouseRecordsTest, TheLatestTaskRewardComesFirst) {
  TaskHistoryInfo history(Parse(R"({"task_present_received_history": [{"tab": 1, "title": "old",
      "received_item": {"type": 5, "id": 9, "count": 3}, "received_date": "2026-12-01 10:00:00"}]})"));
  // Added in the order a, b, they are expected in front of the old entry as b, a.
  history.AddTaskReceiveHistories(std::vector<TaskHistoryInfo::Info>{{.title = "a"}, {.title = "b"}});
  const auto& entries = history.GetTaskReceiveHistories();
  EXPECT_EQ(entries.at(0).title + entries.at(1).title, "ba");
  // The answer's id 9 is not kept for this reward type: 0 is expected in its place, while the
  // count stays 3.
  EXPECT_EQ(entries.at(2).reward, (RewardInfo{RewardType::exp, 0, 3}));
}

}  // namespace

}  // namespace velumen
