/*
 * Checks the trade of mini characters from both ends: the rewards that are computed for the
 * preview against what the server really gives, and the list and its windows through taps.
 * `OpenView` calls `InitLeave` before it opens the list, as the view expects of its host.
 */
#include "game/core/endpoints/MiniEndpoints.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/TowerMinis.h"
#include "game/minichara/farewell/MiniCharaLeaveView.h"
#include "game/minichara/farewell/MiniWorth.h"
#include "game/minichara/testing/MiniFixture.h"
#include "game/workbench/Books.h"

namespace velumen {
namespace {

class MiniFarewellTest : public MiniFixture {
 protected:
  void OpenView(int row_id = kNoMini) {
    MiniCharaData().InitLeave();
    OpenList<MiniCharaLeaveView>(row_id);
  }
  static bool IsHeld(int row_id) { return DataManager::my_mini().GetCardInfo(row_id)->row_id == row_id; }
};

TEST_F(MiniFarewellTest, TheServerGivesWhatThePreviewShows) {
  const std::vector<int> leaving = {2, 7, 22, 24, 25, 30};
  // A copy, since the trade changes the items and the gain is worked out as the difference.
  const MyItem before = DataManager::my_item();
  const std::vector<RewardInfo> promised = RewardsForTrading(leaving);
  ASSERT_EQ(PostAndWait(MissionCharacterTrade(leaving)), Outcome::Succeeded);

  std::vector<RewardInfo> given;
  for (const ItemInfo& item : DataManager::my_item().GetAllItems()) {
    if (const int more = item.count - before.GetitemCount(item.id))
      given.push_back({RewardType::item, ToInt(item.id), more});
  }
  EXPECT_FALSE(given.empty());
  EXPECT_THAT(given, testing::UnorderedElementsAreArray(promised));
  EXPECT_EQ(BooksDisagree(server), "");
  // Row 2 has just left, so trading it again has to fail.
  EXPECT_EQ(PostAndWait(MissionCharacterTrade(2)), Outcome::Failed);
  TakeErrors();
}

TEST_F(MiniFarewellTest, TraitsOfOneRankAndWorthShareARow) {
  Mini(2).tokusei = {CharacteristicId{1}, CharacteristicId{4}, CharacteristicId{2}};
  // Section 0 is the rarity, so the traits of the first colour are at 1.
  const MiniWorth traits = WorthOf(Mini(2)).at(1);
  EXPECT_THAT(traits.subjects, testing::ElementsAre(4, 1, 2));
  // Three traits in two rows: two of them agree in rank and worth and share a row, where their
  // rewards are summed.
  ASSERT_EQ(traits.rows.size(), 2u);
  EXPECT_EQ(traits.rows[0].rank, 2);
  EXPECT_THAT(traits.rows[0].rewards, testing::ElementsAre(RewardInfo{RewardType::item, 17, 50}));
  EXPECT_THAT(traits.rows[1].rewards, testing::ElementsAre(RewardInfo{RewardType::item, 17, 40}));
}

TEST_F(MiniFarewellTest, ALookAtTheTradeChoosesNobody) {
  OpenView(4);
  // The view opens on the trade of row 4, so the first "backButton" closes that window and not the
  // list.
  Tap({"backButton", "mini6", "trade", "cancel", "backButton"});
  EXPECT_TRUE(MiniCharaData().bulkRowIds.empty());
  Tap({"mini6", "trade", "sayFarewell"});
  PressDialog(1);
  Play(0.5);
  EXPECT_FALSE(IsHeld(6));
  EXPECT_EQ(TextOf("count"), "29/100");
}

TEST_F(MiniFarewellTest, AfterARefusalTheSameOnesAreSentAgain) {
  OpenView();
  // Of the five rows tapped, 4 and 9 remain. Row 2 cannot be chosen, the second tap on 6 takes it
  // out again, and looking at the details of 11 drops it from the choice.
  Tap({"bulkButton", "mini2", "mini4", "mini6", "mini9", "mini11", "mini6"});
  Hold("mini11");
  Tap({"closeDetail"});
  RefuseOnce("game/missionCharacterTrade");
  Tap({"bulkDecide", "sayFarewell"});
  PressDialog(1);
  // The question is still open after the refusal, so it can be answered again without a new
  // choice.
  Tap({"sayFarewell"});
  EXPECT_EQ(LastBody("game/missionCharacterTrade"), Json::Parse(R"({"row_ids": [4, 9]})"));
  PressDialog(1);
  Play(0.5);
  EXPECT_EQ(TextOf("count"), "28/100");
  EXPECT_TRUE(MiniCharaData().bulkRowIds.empty());
}

TEST_F(MiniFarewellTest, TenAreTheMostAtOnce) {
  // Members of a party cannot be chosen, so the parties are emptied to make row 2 and the others
  // available.
  DataManager::my_mini_parties().list.clear();
  OpenView();
  Tap({"bulkButton"});
  // Twelve taps, of which the last two, on 12 and 13, find the choice full.
  for (int row_id = 2; row_id <= 13; ++row_id) Tap({"mini" + std::to_string(row_id)});
  EXPECT_THAT(MiniCharaData().bulkRowIds, testing::ElementsAre(2, 3, 4, 5, 6, 7, 8, 9, 10, 11));
}

TEST_F(MiniFarewellTest, TheFirstTradeIsExplainedOnce) {
  MakeDue(KobetsuType::MiniWakare);
  OpenView(4);
  Play(1);
  Tap({"tapCatcher"});
  Play(1);
  EXPECT_FALSE(TutorialUtil::NeedKobetsuTutorial(KobetsuType::MiniWakare));
  // The button must be within reach again once the tutorial has ended.
  Tap({"trade"});
}

}  // namespace

}  // namespace velumen
