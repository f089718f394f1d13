/*
 * Checks that the gift for a fully read part of the main story is mailed once, and that the part
 * is named as received only after the next visit home. The player's story lists are set on the
 * server, then the real calls are made and the mails counted by title.
 */
#include "sample/server/books/Rows.h"
#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

class PartReward : public ServerFixture {
 protected:
  // Unlocks each story of part 1 and leaves only those in `unread` to be read.
  void ReadFirstPartBut(std::vector<int> unread) {
    std::vector<int> stories;
    for (const Row* chapter : RowsOf("MainScenarioChapterTable").Where("part_id", "1")) {
      for (const Row* story : RowsOf("MainScenarioTable").Where("chapterId", chapter->Id()))
        stories.push_back(story->Id());
    }
    server->EditUser(uid, [&](Json& user) {
      user["scenario_status"]["main"].Set("unlocked_ids", stories);
      user["scenario_status"]["main"].Set("unread_ids", unread);
    });
  }
  int Mails() const {
    const Json box = server->UserOf(uid)["present_box"];
    return std::ranges::count(box.Items(), "讀完第 1 部的謝禮",
                              [](const Json& present) { return present.Get("title", ""); });
  }
  Json Received() { return Ask("game/home")["user"]["share_reward_received_part_ids"]; }
};

TEST_F(PartReward, ComesWithTheLastStoryAndIsNamedOnceThePlayerIsHome) {
  ReadFirstPartBut({82, 83});
  // Story 82 leaves the part unfinished, so no mail comes. 83 finishes it, and reporting 83 again
  // must not bring a second mail.
  for (const int story : {82, 83, 83}) {  // the last answer is lost
    const Json answer = Ask("game/scenarioRead", Json::Object({{"type", 1}, {"id", story}}));
    EXPECT_EQ(answer["share_reward_received_part_ids"], Json::Array());
    EXPECT_EQ(Mails(), story == 82 ? 0 : 1);
  }
  EXPECT_EQ(Received(), Json::Array({"1"}));
  EXPECT_EQ(Mails(), 1);
}

// With nothing left to read, no report will come, so home itself must send the gift. The second
// visit must not send it again.
TEST_F(PartReward, ComesAlsoToWhoHadReadThePartBefore) {
  ReadFirstPartBut({});
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(Received(), Json::Array({"1"}));
    EXPECT_EQ(Mails(), 1);
  }
}

}  // namespace
}  // namespace velumen::sample
