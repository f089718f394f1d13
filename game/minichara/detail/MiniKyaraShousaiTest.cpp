/*
 * Plays the detail window and the list of mini characters through scripted taps, and checks what
 * the server was sent and what the player's data holds afterwards. `Show` fires the event that
 * opens the window for a row id, and its callback counts into `closed`, so a test can tell a
 * closing that went through from one that was refused.
 */
#include "game/data/SharedWindows.h"
#include "game/data/player/cards/MiniOpenMedalInfo.h"
#include "game/minichara/detail/MiniKyaraShousai.h"
#include "game/minichara/list/MiniCharaTab.h"
#include "game/minichara/testing/MiniFixture.h"

namespace velumen {
namespace {

class MiniDetailTest : public MiniFixture {
 protected:
  void Show(int row_id) {
    DataManager::shared_windows().ShowMiniShousai.Fire(
        {.row_id = row_id, .parent = scene, .updated = {this, [this] { ++closed; }}});
    Play(0.5);
  }
};

TEST_F(MiniDetailTest, ALockSurvivesARefusalAndGoesWithTheNextClosing) {
  Show(4);
  RefuseOnce("game/missionPartyUpdate");
  Tap({"lockButton", "closeDetail"});
  PressDialog(1);
  EXPECT_EQ(closed, 0);

  Tap({"closeDetail"});
  EXPECT_EQ(closed, 1);
  // Row 4 was locked before the refusal, and the second tap on close sends that same lock again.
  EXPECT_EQ(LastBody("game/missionPartyUpdate"),
            Json::Parse(R"({"char_flags": [{"row_id": 4, "favorite": false, "lock": true}]})"));
  Show(4);
  Tap({"closeDetail"});
  // The two requests are the refused one and its repetition. The last opening changed nothing, so
  // its closing adds none.
  EXPECT_EQ(server.Requests("game/missionPartyUpdate").size(), 2u);
}

TEST_F(MiniDetailTest, AMedalIsWornOnceTheServerHasIt) {
  DataManager::miniOpenMedalInfo().AddData(24, std::vector{MedalId{5}});
  Show(24);
  Tap({"medalButton", "wear"});
  // Opening the medals takes row 24 off the list of new ones, while "wear" without another medal
  // chosen sends nothing.
  EXPECT_FALSE(DataManager::miniOpenMedalInfo().ContainOpenMedal(24));
  EXPECT_TRUE(server.Requests("SetMedal").empty());

  RefuseOnce("game/missionCharacterSetMedal");
  Tap({"medalButton", "medal5", "wear"});
  PressDialog(1);
  // After the refusal medal 3 is still worn, so the choice of 5 was not kept on the device.
  EXPECT_EQ(Mini(24).set_medal_id, MedalId{3});

  Tap({"medalButton"});
  // Holding a medal opens its own window, which has to be closed before the medal can be tapped.
  Hold("medal5");
  Tap({"MedalDetailWindow/windowObject/closeButton", "medal5", "wear"});
  EXPECT_EQ(Mini(24).set_medal_id, MedalId{5});
  LogIn();
  EXPECT_EQ(Mini(24).set_medal_id, MedalId{5});
}

TEST_F(MiniDetailTest, OneThatNoTableKnowsOpensAndCloses) {
  // Row 4 has a card id without a table entry, and 777 stands for a row id without a mini
  // character.
  Mini(4).card_id = MissionCharaId{9999};
  for (const int row_id : {4, 777}) {
    Show(row_id);
    Tap({"tab1", "tab2", "closeDetail"});
  }
  EXPECT_EQ(closed, 2);
  EXPECT_EQ(DialogCount(), 0);
}

TEST_F(MiniDetailTest, TheListKeepsItsFilterAndDirection) {
  MiniCharaData().InitMiniCharaList();
  OpenList<MiniCharaListView>();
  EXPECT_EQ(TextOf("count"), "30/100");
  Tap({"filterButton", "position2", "cancel"});
  // Cancelling drops the position that was ticked, so the count is still that of the whole list.
  EXPECT_EQ(TextOf("count"), "30/100");
  Tap({"filterButton", "position2", "tab1", "bonus0", "confirm", "orderButton"});
  const std::vector<int> rows = MiniCharaData().showCardRowIdList;
  // More than one row makes the check of the order meaningful, and fewer than 30 shows that the
  // filter took hold.
  ASSERT_THAT(rows.size(), testing::AllOf(testing::Gt(1u), testing::Lt(30u)));
  EXPECT_TRUE(std::ranges::is_sorted(rows, {}, [](int row_id) { return Mini(row_id).commu_bonus[0]; }));

  Tap({"backButton"});
  EXPECT_EQ(closed, 1);
  // Building the list anew after the view has closed must give the same rows, so filter and
  // direction outlive the view.
  MiniCharaData().InitMiniCharaList();
  EXPECT_EQ(MiniCharaData().showCardRowIdList, rows);
}

}  // namespace

}  // namespace velumen
