/*
 * Checks the stored progress against its three sources: the server's statuses, data under old
 * keys, and an account that is taken over. The last two tests look at it from outside, through the
 * body that `HomeApi` sends. Most cases set the state with the public functions and read it back
 * from preferences or from the questions the game asks.
 */
#include "game/core/endpoints/HomeApi.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/testing/PlayerFixture.h"

namespace velumen {
namespace {

using namespace TutorialUtil;
using enum KobetsuType;
using TutorialUtilTest = PlayerFixture;

TEST_F(TutorialUtilTest, TheServerCorrectsTheStepUpwardsOnly) {
  const struct {
    // 50 is no known status and leaves step 4 alone; 10 is already beyond the 9 that 60 asks for.
    int local, server, expected;
  } cases[] = {{4, 60, 9}, {10, 60, 10}, {4, 50, 4}, {0, 30, 5}, {7, 100, 11}};
  for (const auto& [local, server, expected] : cases) {
    SetForceTutorialValue(local);
    CheckLocalForceStatus(Json::Object({{"force_tutorial_status", server}}));
    EXPECT_EQ(TutorialValue(), expected) << server;
    // An error is logged exactly when the step is corrected.
    EXPECT_EQ(TakeErrors().empty(), expected == local);
  }
}

TEST_F(TutorialUtilTest, WhatOlderVersionsStoredIsTakenOver) {
  Util::SaveInt(PPKeys::TUTORIAL_OLD, 10);
  Util::SaveString(PPKeys::KOBETSU_TUTORIAL_OLD, "1#0#1");
  Util::SaveString(PPKeys::COOKING_COOKWARE_TUTORIAL, "3#7");
  CheckOldForceKey();
  CheckOldKobetsuKey();
  EXPECT_EQ(TutorialValue(), flag_home1);
  // 11 and 31 come from the first and third flag, 73 from cookware 3; cookware 7 has no tutorial.
  EXPECT_EQ(Util::LoadString(PPKeys::KOBETSU_TUTORIAL), "11#31#73");
  EXPECT_FALSE(Util::HasKey(PPKeys::TUTORIAL_OLD) || Util::HasKey(PPKeys::KOBETSU_TUTORIAL_OLD));
}

TEST_F(TutorialUtilTest, AnAccountThatIsTakenOverBringsItsTutorials) {
  EXPECT_FALSE(CanMission() || CanCook());
  SaveTransferExecApiData(Parse(
      R"({"ikusei_tutorial_status": 100, "mission_tutorial_status": 100, "individual_tutorials": [51]})"));
  EXPECT_TRUE(CanMission() && CanWizardsHouse());
  EXPECT_FALSE(NeedKobetsuTutorial(Present));
  // Both lists received the same kinds, so nothing is left to tell.
  EXPECT_FALSE(HasUnsentKobetsuFlag());
}

TEST_F(TutorialUtilTest, TheHomeRequestTellsWhatIsDone) {
  const auto flags = [] {
    std::string digits;
    const Json body = Parse(HomeApi().GetDataToSend());
    for (const auto& [key, value] : body.Members()) digits += value.As<bool>() ? '1' : '0';
    return digits;
  };
  EndKobetsuTutorial(PreMission);
  EXPECT_EQ(flags(), "10101");
  // This step lies before the end, where `IsDone` is false for every kind, although `PreMission`
  // stays stored.
  SetForceTutorialValue(flag_gacha_result);
  EXPECT_EQ(flags(), "00000");
}

TEST_F(TutorialUtilTest, OneThatEndsWhileTheHomeRequestIsUnderWayIsToldByTheNext) {
  // Three are needed before anything counts as worth telling. `PreMission` is one of them but
  // doesn't appear in the list that is sent.
  for (const KobetsuType type : {PreMission, CardSeichou, Present}) EndKobetsuTutorial(type);
  const auto told = [](HomeApi& api) {
    return Parse(api.GetDataToSend()).Get("finished_individual_tutorials", Ints());
  };
  HomeApi first, second, third;
  EXPECT_EQ(told(first), (Ints{33, 51}));
  // Ends between the first request and its answer, so that answer must not mark it as sent. The
  // second request then repeats the whole list, not just the new one.
  EndKobetsuTutorial(Friend);
  first.SetResponse(Sample("home-new"));
  EXPECT_EQ(told(second), (Ints{33, 51, 61}));
  second.SetResponse(Sample("home-new"));
  EXPECT_EQ(told(third), Ints());
}

}  // namespace

}  // namespace velumen
