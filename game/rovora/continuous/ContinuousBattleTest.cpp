/*
 * Tests the party's power, the checks before a gate is entered and the resuming of a run, the last
 * two by tapping through the screens. The run's record is filled by hand through RunState before
 * the event is entered, so that the screens find it when they open.
 */
#include "game/data/player/MyItem.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/tables/testing/Tables.h"
#include "game/home/testing/HomeFixture.h"
#include "game/rovora/continuous/ContinuousBattlePreScreenData.h"
#include "game/rovora/continuous/RovoraBattleInfo.h"
#include "game/rovora/continuous/StageContinuousBattle.h"

namespace velumen {
namespace {

class ContinuousBattleTest : public HomeFixture {
 protected:
  void EnterEvent() {
    EnterHome();
    // Has to follow EnterHome, because it overwrites an entry of the event list that a home answer
    // would replace.
    StageContinuousBattle();
    GoTo("Event");
    Play(1);
  }
  void Press(const char* name) {
    player::Tap(name);
    Play(0.6);
  }
  static RovoraBattleInfo::UserDungeonData& RunState() {
    return DataManager::continuousBattleInfo().userDungeonData;
  }
};

TEST_F(ContinuousBattleTest, PowerIsRoundedUpAndSurvivesADivisorOfNothing) {
  LogIn();
  DataManager::my_mini().GetCardInfo(1)->score = 1234;
  DataManager::my_mini().GetCardInfo(1)->special_bonus = 0;
  EXPECT_EQ(ContinuousBattleParty({1}).Power, 471);
  EXPECT_FALSE(ContinuousBattleParty({1}).IsCompletePartyMember());
  // This table gives no divisor, so the score's share is dropped and the base of 100 is what
  // remains.
  SetRows<DungeonGlobal>("7,1,,100\n9,1,,3");
  EXPECT_EQ(ContinuousBattleParty({1}).Power, 100);
}

TEST_F(ContinuousBattleTest, TheChecksComeInTheirOrderAndOnlyTheLastOkNotesTheGate) {
  RunState().UpdateCommonData(ContinuousBattleStatus::None, {{DungeonId{1}, 1}, {DungeonId{3}, 3}},
                              {29, 28, 27});
  EnterEvent();
  Press("eventStartButton");
  // The choice starts at gate 1, and a step to the left goes round the end: the three presses in
  // this test visit gates 4, 3 and 2.
  for (const char* reason :
       {"隊裡要有", "第七排貨架"}) {  // the fourth gate wants a wizard, the third is shut
    Press("leftChangeButton");
    Press("goContinuousBattleButton");
    EXPECT_THAT(Dialog().wintext, testing::HasSubstr(reason));
    PressDialog(1);
    Play(0.5);
  }
  Press("leftChangeButton");
  DataManager::my_item().UpdateItemInfo(Json::Parse(R"({"items": {"14000": 1, "14002": 0}})"));
  Press("goContinuousBattleButton");
  EXPECT_FALSE(player::CanTouch("goButton"));
  Press("cancelButton");
  DataManager::my_item().UpdateItemInfo(Json::Parse(R"({"items": {"14000": 5, "14002": 1}})"));
  Press("goContinuousBattleButton");
  EXPECT_EQ(TextOf(player::Find("paidKeys/after")), "4");
  // Opening the key window has stored nothing yet; GoDungeon writes the id after the OK.
  EXPECT_FALSE(Util::HasKey(PPKeys::SelectedDungeonId));
  Press("goButton");
  EXPECT_EQ(ContinuousBattlePreScreenData().Dungeon().id, DungeonId{2});

  Press("backButton");
  Press("backButton");
  Play(1);
  EXPECT_TRUE(player::CanTouch("screenButton4")) << "the bars of home are back";
}

TEST_F(ContinuousBattleTest, ARunUnderWayIsResumed) {
  UseEmptyScenes({"RovoraDungeon"});
  // IsChallenging is true for this status, and the start button is expected to skip the gates.
  RunState().Status = ContinuousBattleStatus::BattleStart;
  EnterEvent();
  Press("eventStartButton");
  EXPECT_EQ(SceneAfterChange(), "RovoraDungeon");
}

}  // namespace
}  // namespace velumen
