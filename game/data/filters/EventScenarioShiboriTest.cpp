/*
 * Checks which chapters are listed, and in which order, for settings made by hand, loaded from a
 * file or overridden by campaigns. The four chapters start in four different years, so each
 * expected order is unambiguous.
 */
#include "game/data/filters/EventScenarioShibori.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/player/testing/PlayerFixture.h"

namespace velumen {
namespace {

class EventScenarioShiboriTest : public PlayerFixture {
 protected:
  /// Chapter 2 is a campaign's, of a country and a character that have no tick. Chapter 4 is still to come.
  EventScenarioShiboriTest() {
    SetRows<EventScenarioChapterTable>(R"(1,1,,11,2024-05-01,1#2,3
                                          2,1,,,2026-01-01,7,27
                                          3,1,,13,2025-05-01,3,4
                                          4,1,,14,2027-01-01,2,3)");
    // Story 131 belongs to chapter 3 through event 13, login story 21 to chapter 2. Chapter 1 has
    // none.
    SetRows<EventScenarioTable>("131,1,a,13,0,0,0,0,1");
    SetRows<LoginStoryTable>("21,1,2026-01-01,2026-02-01,a,,2");
    filter.LoadView();
  }

  using Chapter = EventScenarioShibori::Chapter;
  Ints Listed() {
    filter.SetShiboriCheck();
    return Numbers(
        filter.ShiboriInfoEventChapter(DataManager::event_scenario_chapter_table().GetScenarioChapterList()),
        &Chapter::event_scenario_chapter_id);
  }

  EventScenarioShibori filter;
};

TEST_F(EventScenarioShiboriTest, ListsTheStartedChaptersThatPassLatestFirst) {
  EXPECT_EQ(Listed(), (Ints{2, 3, 1}));
  filter.kuni_subete = false;
  // Indexes are one below the values: chapter 1 passes by country 2, chapter 3 by character 4.
  filter.kuni_shibori[1] = filter.chara_shibori[3] = true;
  EXPECT_EQ(Listed(), (Ints{3, 1}));

  filter.ResetShibori();
  filter.is_unread = true;
  DataManager::scenario_select_info().AddInfo(Parse(R"({"event": [131], "login": [21]})"));
  // Chapter 1 drops out because it has no story that could be unread.
  EXPECT_EQ(Listed(), (Ints{2, 3}));
  filter.type_subete = false;
  filter.type_shibori[1] = true;
  EXPECT_EQ(Listed(), Ints{2});
  // Chapter 3, the one of event 13, is hidden by the type tick for campaigns.
  EXPECT_TRUE(filter.IsNoEventStory(EventId{13}));
}

TEST_F(EventScenarioShiboriTest, AFileFromBeforeTheTypesKeepsItsYearAndAdmitsAllTypes) {
  SetFile("/event_scenario_chapter.sh", "\x96\xc2\xc3\x90\x90\xc2\x81\xcd\x07\xe8\xc3");
  filter.LoadView();
  EXPECT_EQ(Listed(), Ints{1});
  // The years 2024 to 2027: the chapter still to come adds its year too.
  EXPECT_EQ(filter.year_shibori.size(), 4u);
}

TEST_F(EventScenarioShiboriTest, PicksUpEachChapterOfAnOpenCampaignOnce) {
  DataManager::campaign_info() = CampaignInfo(Parse(R"({"campaigns": [
      {"campaign_type": 11, "value2": 1}, {"campaign_type": 11, "value2": 3}, {"campaign_type": 11, "value2": 1},
      {"campaign_type": 11, "value2": 9}, {"campaign_type": 11, "value2": 2, "end_time": "2026-12-01"}]})"));
  // Chapter 1 is named twice but listed once, 9 matches no chapter, and the campaign for chapter 2
  // is over.
  EXPECT_EQ(Numbers(filter.ShiboriOpenEventChapter(), &Chapter::event_scenario_chapter_id), (Ints{3, 1}));
}

}  // namespace

}  // namespace velumen
