/*
 * Checks which promotion is shown, how its pages are ordered, and which chapters the story
 * campaigns name. The fixture sets the server's clock to noon on the 15th, and its helpers build
 * JSON entries whose periods are given as days of that month. So an end on the 14th means ended,
 * and a start on the 20th means still to come. Each test reads such an answer through the real
 * constructors.
 */
#include <gtest/gtest.h>

#include "engine/testing/EngineFixture.h"
#include "engine/values/Json.h"
#include "game/data/ServerClock.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/home/CampaignPageInfo.h"

namespace velumen {
namespace {

/// Today is the 15th of May.
class CampaignsTest : public EngineFixture {
 protected:
  // Runs before each test body, as the classes under test ask this clock whether something has
  // ended.
  CampaignsTest() { DataManager::SetServerTime(DateTime::Parse(Day(15))); }

  // The day is put in without a leading zero, so use two digits. Day 99 gives a text that is no
  // date, which makes an entry unreadable on purpose.
  static std::string Day(int day) { return "2026-05-" + std::to_string(day) + " 12:00:00"; }
  static Json Period(Json entry, int start, int end) {
    entry.Set("start_time", Day(start));
    entry.Set("end_time", Day(end));
    return entry;
  }
  static Json Title(Json id, int start, int end, Json pages = Json::Array()) {
    return Period(Json::Object({{"campaign_page_title_id", id}, {"campaign_pages", pages}}), start, end);
  }
  // The type is a text on purpose, and the number may be one, as the reader has to cope with both.
  // Without a value, the page's option is expected to be empty.
  static Json Page(Json no, int end, Json value = nullptr) {
    return Period(Json::Object({{"no", no}, {"type", "12"}, {"value", value}}), 10, end);
  }
  static CampaignPageInfo::TitleInfo Active(const Json& titles) {
    return CampaignPageInfo(Json::Object({{"campaign_page_titles", titles}})).GetActiveCampaignList();
  }
};

TEST_F(CampaignsTest, TheEarliestThatHasNotEndedIsShown) {
  // Each list goes with the id expected, where 0 is `None`. In the fifth case, 2 and 3 both start
  // on the 11th, and the earlier entry wins. In the seventh, an id "x" and an end on day 99 drop
  // the first two titles. In the last, the second title 1 would start first, but its id is taken,
  // so 2 wins.
  const std::pair<Json, int> cases[] = {
      {nullptr, 0},
      {"no list", 0},
      {Json::Array({Title(1, 10, 14)}), 0},
      {Json::Array({Title(1, 20, 25)}), 1},
      {Json::Array({Title(1, 12, 20), Title(2, 11, 20), Title(3, 11, 20)}), 2},
      {Json::Array({Title(1, 10, 14), Title(2, 12, 20)}), 2},
      {Json::Array({Title("x", 10, 20), Title(1, 10, 99), Title("2", 12, 20)}), 2},
      {Json::Array({Title(1, 12, 20), Title(2, 11, 20), Title(1, 10, 20)}), 2},
  };
  for (const auto& [titles, id] : cases)
    EXPECT_EQ(Active(titles).CampaignId, CampaignId{id}) << titles.Dump();
}

TEST_F(CampaignsTest, EndedPagesComeLastAndDamagedOnesNotAtAll) {
  // Page 1 ended on the 14th and goes last despite its number; "?" is no number, so that page is
  // dropped. The two pages numbered 3 keep their order, and the number 1005 comes out as text.
  const Json pages = Json::Array(
      {Page(1, 14, "ended"), Page(3, 20, 1005), Page("?", 20, "damaged"), Page(2, 20), Page(3, 20, "equal")});
  std::vector<std::string> options;
  for (const auto& page : Active(Json::Array({Title(1, 10, 20, pages)})).OrderedPages())
    options.push_back(page.LinkOption);
  EXPECT_THAT(options, testing::ElementsAre("", "1005", "equal", "ended"));
}

TEST_F(CampaignsTest, StoryCampaignsNameTheirChapters) {
  const auto campaign = [](CampaignType type, int value1, int value2, int end) {
    return Period(Json::Object({{"campaign_type", type}, {"value1", value1}, {"value2", value2}}), 10, end);
  };
  using enum CampaignType;
  const CampaignInfo info(Json::Object(
      {{"campaigns",
        Json::Array({campaign(OpenMainStory, 5, 7, 20), campaign(OpenMainStory, 3, 0, 14),
                     campaign(OpeenEventStory, 1, 30, 20), campaign(OpeenEventStory, 2, 40, 14)})}}));
  // Chapter 3 comes from the campaign that ended on the 14th, as the period plays no part for
  // these ends.
  EXPECT_EQ(ToInt(info.GetOpenMainStoryFirstChapterId()), 3);
  EXPECT_EQ(ToInt(info.GetOpenMainStoryLastChapterId()), 7);
  EXPECT_FALSE(info.IsCampaignMainStoryChapterId(MainScenarioChapterId{7}));
  EXPECT_TRUE(info.IsOpenCampaignEventStoryChapterIdAndType(30, 0));
  EXPECT_FALSE(info.IsOpenCampaignEventStoryChapterIdAndType(30, 1));
  // Chapter 40 is in the list, but its campaign has ended; the next check, which ignores the
  // period, finds it.
  EXPECT_FALSE(info.IsCampaignEventStoryChapterId(40));
  EXPECT_TRUE(info.IsCampaignEventStoryChapterIdAndType(40, 1));
}

}  // namespace
}  // namespace velumen
