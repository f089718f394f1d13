/*
 * Checks the report from two sides. The helpers that cut names and reckon slices and stars are
 * called directly, while the window is opened through a scene link and judged by how many files
 * then lie in the pictures folder. `MakeReport` takes each of the window tests through the same
 * presses.
 */
#include <filesystem>

#include "engine/testing/Player.h"
#include "game/data/player/home/CampaignPageInfo.h"
#include "game/home/campaign/NextSceneLoadManger.h"
#include "game/home/testing/HomeFixture.h"
#include "game/house/report/SageReportProfile.h"
#include "game/ui/share/SharePicture.h"

namespace velumen {
namespace {

class SageReportTest : public HomeFixture {
 protected:
  // An ASSERT that fails in here leaves only this helper, and the calling test goes on to its own
  // checks. The last line makes sure that the home screen can be touched again.
  void MakeReport() {
    EnterHome();
    ASSERT_TRUE(NextSceneLoadManger::LoadScene(LinkId::SageReport, ""));
    ASSERT_TRUE(PlayUntil([this] { return DialogCount() > 0; }));
    Play(0.4);
    PressDialog(1);
    Play(0.4);
    EXPECT_TRUE(player::CanTouch("campaignButton"));
  }
  // With an error code passed in, a folder that can't be opened gives the end iterator, so it
  // counts as 0 pictures and nothing is thrown.
  static long SavedPictures() {
    std::error_code none;
    return std::distance(std::filesystem::directory_iterator(Service<PicturesFolder>().Path(), none), {});
  }
};

TEST(SageReportProfile, CutsNamesAndSharesOutThePie) {
  EXPECT_EQ(SageReportProfile::GetEventNameIn13Words("星燈夜會～許願～"), "星燈夜會");
  EXPECT_EQ(SageReportProfile::GetMissionCharaNameIn2Line("【排星星】伊絲汀"), "【排星星】\n伊絲汀");
  // The sum is 4, so the slices end at 1/4, 1/4, 3/4 and 4/4. A slice of 0 ends where the one
  // before it does.
  EXPECT_EQ(SageReportProfile::PieFills(std::vector{1, 0, 2, 1}), (std::vector{0.25f, 0.25f, 0.75f, 1.f}));
  EXPECT_TRUE(SageReportProfile::PieFills(std::vector{0, 0}).empty());
}

TEST_F(SageReportTest, UnderstandingEarnsItsStarsAtTenAndSeventy) {
  // Each step is tried just below it and exactly on it.
  for (const auto& [count, stars] : {std::pair{9, 1}, {10, 2}, {69, 2}, {70, 3}})
    EXPECT_EQ(SageReportProfile::GetStarAndComment(SageReportProfile::ReportCommentType::Understanding, count)
                  .stars,
              stars);
}

TEST_F(SageReportTest, IsSavedAndGoes) {
  MakeReport();
  EXPECT_EQ(SavedPictures(), 1);
}

TEST_F(SageReportTest, IsMadeOfShortListsAndAnUnknownCharacter) {
  Prepare();
  server.Serve("game/sageReportInfo", R"({"status": 0, "training_info": null,
      "user_info": {"user_name": "a", "user_login_day": 1, "user_rank": 1, "created_time": "2026-12-26"},
      "mission_info": {"max_play_count_stage_id": 1, "max_play_count": 0, "win_rate": 0, "play_counts": []},
      "disaster_info": {"max_win_count_event_id": 999, "max_win_count": 1, "win_counts": [1]},
      "home_character_info": {"character_id": 77, "training_count": 0, "mission_char_id": 0, "affection": 0,
                              "understanding_count": 0}})");
  MakeReport();
  EXPECT_EQ(SavedPictures(), 1);
}

TEST_F(SageReportTest, GoesWhenItsRequestIsRefused) {
  server.Fail({.how = sample::Failure::Status, .path = "game/sageReportInfo", .code = 10036});
  MakeReport();
  EXPECT_EQ(SavedPictures(), 0);
}

}  // namespace

}  // namespace velumen
