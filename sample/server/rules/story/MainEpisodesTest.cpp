/*
 * Plays the home call from the client's side against the sample server and checks which stories it
 * opens and announces. Each test edits the player's record on the server, posts HomeApi, and then
 * reads what the client's DataManager has taken from the answer. The record carries over between
 * the calls of one test, so the order of the calls matters: a story that was announced once must
 * not be announced by the next call.
 */
#include "game/core/endpoints/HomeApi.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/HomeAnswer.h"
#include "game/data/player/stories/MainScenarioExp.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/testing/GameFixture.h"
#include "sample/server/Accounts.h"

namespace velumen {
namespace {

using testing::ElementsAre;

class SampleMainStory : public GameFixture {
 protected:
  // Home is posted as a logged-in player, so the login comes before each test body.
  SampleMainStory() { LogIn(); }

  /// Gives the episodes that home then announces.
  std::vector<int> ComeHomeWith(int rank, int more_exp) {
    // The rank is set outright, but the experience is added to what is there, since the server
    // counts only the growth since its last look.
    server.EditUser(sample::Accounts::kSampleUid, [&](Json& user) {
      user["params"].Set("rank", rank);
      user["params"].Set("rank_exp", user["params"].Get<int>("rank_exp") + more_exp);
    });
    EXPECT_EQ(PostAndWait(HomeApi()), Outcome::Succeeded);
    // The answer has no "story" part when there is nothing to tell. An empty list stands for that,
    // so ElementsAre() means that nothing was announced.
    const Json* news = DataManager::home_answer().Find("story");
    return news ? news->Get<std::vector<int>>("main") : std::vector<int>();
  }
  static const ScenarioSelectInfo& Stories() { return DataManager::scenario_select_info(); }
};

// Episodes 1 to 3 are still unread, yet rank 3 opens 21 and 22. The second visit finds them
// unlocked and announces nothing.
TEST_F(SampleMainStory, TheRankOpensEpisodesWhetherOrNotTheOnesBeforeAreRead) {
  server.EditUser(sample::Accounts::kSampleUid, [](Json& user) {
    for (const char* list : {"unlocked_ids", "unread_ids"})
      user["scenario_status"]["main"].Set(list, std::vector{1, 2, 3});
  });
  EXPECT_THAT(ComeHomeWith(3, 0), ElementsAre(21, 22));
  EXPECT_THAT(ComeHomeWith(3, 0), ElementsAre());
  EXPECT_FALSE(Stories().MainIsUnlock(23));
}

// The first 479 points open nothing, and 11 more open three episodes at once. Key 5 then holds 10
// and key 6 none, because a key takes points only after the episode it follows has been earned.
TEST_F(SampleMainStory, ExperienceFillsOneKeyAfterTheOther) {
  EXPECT_THAT(ComeHomeWith(27, 479), ElementsAre());
  EXPECT_THAT(ComeHomeWith(27, 11), ElementsAre(121, 122, 123));
  EXPECT_EQ(DataManager::main_scenario_exp().GetExp(5), 10);
  EXPECT_EQ(DataManager::main_scenario_exp().GetExp(6), 0);
}

TEST_F(SampleMainStory, ACardsFirstStoryIsOpenFromTheStart) {
  server.EditUser(sample::Accounts::kSampleUid, [](Json& user) {
    user["scenario_status"]["card"] =
        Json::Object({{"unlocked_ids", std::vector{141, 142}}, {"unread_ids", Json::Array()}});
    // Leaves card 13 alone, so no other card can open a story. The line below needs that card to
    // be in the sample account, as front() on an empty list is undefined.
    std::erase_if(user["character_cards"]["cards"].Items(),
                  [](const Json& card) { return card.Get<int>("card_id") != 13; });
    user["character_cards"]["cards"].Items().front().Set("level", 1);
  });
  EXPECT_EQ(PostAndWait(HomeApi()), Outcome::Succeeded);
  EXPECT_EQ(DataManager::home_answer()["story"].Get<std::vector<int>>("card"), std::vector{131});
  EXPECT_THAT(Stories().card_unread_ids, ElementsAre(131));
}

// Comic 14 is unlocked beforehand and so is not announced, though its character has woken once. Of
// the rest, one waking is enough for 4 and three for 151, while two are too few for 111.
TEST_F(SampleMainStory, AComicOpensOnceItsMiniCharacterHasWokenOftenEnough) {
  server.EditUser(sample::Accounts::kSampleUid, [](Json& user) {
    user["scenario_status"]["mission_character_manga"] =
        Json::Object({{"unlocked_ids", std::vector{14}}, {"unread_ids", Json::Array()}});
    user["mission_characters_album"] = Json::Object();
    for (const auto& [id, count] : {std::pair{"4", 1}, {"14", 1}, {"111", 2}, {"151", 3}}) {
      user["mission_characters_album"].Set(
          id, Json::Object({{"kakusei_count", count}, {"created_time", "2026-12-01 12:00:00"}}));
    }
  });
  EXPECT_EQ(PostAndWait(HomeApi()), Outcome::Succeeded);
  EXPECT_THAT(DataManager::home_answer()["story"].Get<std::vector<int>>("mission_character_manga"),
              ElementsAre(4, 151));
  EXPECT_THAT(Stories().manga_unread_ids, ElementsAre(4, 151));
}

// The first visit opens 21 but announces nothing, as the news is held back in the player's record.
// The visit after the tutorial's end delivers it, and the third shows that it was then cleared.
TEST_F(SampleMainStory, WhatOpensInTheForcedTutorialIsToldBehindIt) {
  const auto set_tutorial = [&](int status) {
    server.EditUser(sample::Accounts::kSampleUid,
                    [&](Json& user) { user.Set("force_tutorial_status", status); });
  };
  server.EditUser(sample::Accounts::kSampleUid, [](Json& user) {
    for (const char* list : {"unlocked_ids", "unread_ids"})
      user["scenario_status"]["main"].Set(list, std::vector{1, 2, 3});
  });
  set_tutorial(30);
  TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_ikusei_spot);
  EXPECT_THAT(ComeHomeWith(3, 0), ElementsAre());
  EXPECT_TRUE(Stories().MainIsUnlock(21));
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  EXPECT_THAT(ComeHomeWith(3, 0), ElementsAre(21, 22));
  EXPECT_THAT(ComeHomeWith(3, 0), ElementsAre());
}

// At rank 28 the player owns episode 103 himself: it leaves the campaign's list, which each visit
// builds anew, but stays unlocked.
TEST_F(SampleMainStory, ACampaignLendsWhatTheRankDoesNotReach) {
  EXPECT_THAT(Stories().main_campaign_unlocked_ids, ElementsAre(103));
  EXPECT_TRUE(Stories().MainIsUnlock(103));
  ComeHomeWith(28, 0);
  EXPECT_THAT(Stories().main_campaign_unlocked_ids, ElementsAre());
  EXPECT_TRUE(Stories().MainIsUnlock(103));
}

}  // namespace
}  // namespace velumen
