/*
 * Checks card growth at three depths: the rules alone, the rules against the sample server, and
 * the windows driven by taps. The rule tests choose through the shared data or pass rows straight
 * to the preview. The window tests start from OpenGrowth, and their first card tap picks the
 * target while later ones pick materials. Dice are scripted where a growth is expected to go
 * through in a rule or plain window test, so chance can't change the outcome.
 */
#include "engine/lists/ScrollView.h"
#include "game/cards/grown/CardTutorialController.h"
#include "game/cards/testing/CardsFixture.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/MyItem.h"
#include "game/workbench/Books.h"

namespace velumen {
namespace {

class GrowthTest : public CardsFixture {
 protected:
  // Makes a choice without any window. The data are shared, so a second call replaces the target
  // of the first.
  static PartyIkuseiDataManager& Choose(int target) {
    IkuData().SetGrowTargetCard(target);
    IkuData().InitPartyGrowItemSelectView();
    return IkuData();
  }

  // The guide has to run before the growth list opens, because SelectGrowTargetCardWindow::Open
  // asks once whether there is one and hooks it on there.
  void BeginTutorial() {
    TutorialUtil::ClearTutorialData();
    TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
    TutorialUtil::status().DoingCardSeichouKobetsuTutorial = true;
    CardTutorialController::TutorialStart(scene, scene->AddChild("growthButton"));
    Play(3);
    OpenGrowth();
  }
  /// Reads on until a finger reaches it.
  void FollowGuideTo(std::string_view control) {
    // Gives up after 40 rounds of half a second, 20 seconds of play, so a guide that never reaches
    // the control can't hang the test.
    for (int i = 0; i < 40 && !player::CanTouch(control); ++i) {
      if (player::CanTouch("tapCatcher")) player::Tap("tapCatcher");
      Play(0.5);
    }
    TapEach({control});
  }
};

// Each material is previewed alone against the same card, so no case builds on another. The
// promised count includes a break only if it is certain: at 20 percent it stays at 1, at 100 it
// becomes 2.
TEST_F(GrowthTest, ThePreviewFollowsCountryCharacterAndLimitBreaks) {
  Card(1029).limit_break_count = 2;
  const struct {
    int material, exp, coins, chance, breaks;
  } cases[] = {
      {1020, 100, 100, 0, 1},      // an N of another country
      {1040, 120, 130, 20, 1},     // an N of the same character
      {1029, 1080, 1470, 100, 2},  // a copy: 140 points
      {1011, 24412, 35118, 100, 2},
  };
  for (const auto [material, exp, coins, chance, breaks] : cases) {
    const GrownCardInfo grown = CardRules::PreviewGrowth(Card(1004), std::array{material}, {});
    EXPECT_EQ(
        std::tuple(grown.amountGetExp, grown.growCostEn, grown.limitBreakSuccessPer, grown.limitBreakCount),
        std::tuple(exp, coins, chance, breaks))
        << material;
  }
}

// The cases share one server and one purse, and what a case eats is gone for the next ones. That
// is why no card appears in two of them.
TEST_F(GrowthTest, TheServerGivesWhatThePreviewPromises) {
  const struct {
    int target;
    std::vector<int> cards;
    Counts<ItemID> items;
  } cases[] = {{1029, {1004, 1002, 1013}, {{ItemID{311}, 2}}},
               {1020, {1012, 1005, 1021}, {}},
               {1008, {}, {{ItemID{306}, 3}, {ItemID{309}, 1}}},
               {1036, {1027}, {{ItemID{305}, 46}}}};
  for (const auto& [target, cards, items] : cases) {
    SCOPED_TRACE(target);
    const GrownCardInfo promised = CardRules::PreviewGrowth(Card(target), cards, items);
    // Taken before the post, since both change with it and the checks below need the differences.
    const int coins = Held(1), exp = Card(target).exp;
    // A chance of 0 or 100 leaves no remainder and gets one die. Anything between gets a second
    // one, 99, so that the break fails, as the preview counts only a certain one.
    promised.limitBreakSuccessPer % 100 ? server.ScriptDice({1, 99}) : server.ScriptDice({1});
    ASSERT_EQ(PostAndWait(TrainingCardPowerUpApi(target, cards, items)), Outcome::Succeeded);
    const CardCopy& card = Card(target);
    // Experience beyond the cap is not credited, so above_exp comes off the promised gain.
    EXPECT_EQ(std::tuple(card.level, card.max_level, card.limit_break_count, card.exp - exp, coins - Held(1)),
              std::tuple(promised.lv, promised.maxLv, promised.limitBreakCount,
                         promised.amountGetExp - promised.above_exp, promised.growCostEn));
    EXPECT_EQ(card.commu_bonus_rates, CardRules::CardOfValues(card.card_id, card.exp, 0).commu_bonus_rates);
  }
  EXPECT_EQ(BooksDisagree(server), "");
  // Card 1004 was a material in the first case, so it no longer exists for this post.
  EXPECT_EQ(PostAndWait(TrainingCardPowerUpApi(1003, {1004}, {})), Outcome::Failed) << "a card is eaten once";
  TakeErrors();
}

// Item 305 is filled up to the cap first, with less than 500 experience to spare. An ordinary card
// could then add nothing and is refused, while a copy still helps because it lifts the cap to 35.
TEST_F(GrowthTest, NothingIsTakenThatCannotHelp) {
  PartyIkuseiDataManager& data = Choose(1040);
  data.UpdateSelectGrowItemMax(ItemID{305});
  EXPECT_TRUE(data.grownCardInfo.isMaxLevel);
  EXPECT_LT(data.grownCardInfo.above_exp, 500);
  data.UpdateSelectKyaraRowId(1002);
  EXPECT_TRUE(data.growCardRowIds.empty());
  EXPECT_TRUE(data.IsMask({.rowId = 1002})) << "and it doesn't look as if it could be";
  EXPECT_FALSE(data.IsMask({.rowId = 1001}));
  data.UpdateSelectKyaraRowId(1001);  // a copy, which raises the cap
  EXPECT_EQ(data.grownCardInfo.maxLv, 35);
  EXPECT_THAT(data.GetGrowItemList(),
              testing::AllOf(testing::Contains(ItemID{311}), testing::Not(testing::Contains(ItemID{314}))));
}

// Card 1040 raises the cap of 1001, and the item's experience relies on that. Taking the card back
// by a second tap or by the clear button asks first, and agreeing empties everything. The second
// round can reuse the same taps because the first ends at 0/20.
TEST_F(GrowthTest, LosingALimitBreakThatTheExperienceNeedsEmptiesTheChoice) {
  OpenGrowth();
  TapEach({"card1001"});
  for (const char* taken_back : {"card1040", "clearButton"}) {
    TapEach({"card1040", "growTab1", "growItem300/plus", "growTab0", taken_back});
    PressDialog(1);
    EXPECT_EQ(TextOf("chosenCount"), "0/20") << taken_back;
  }
}

// The lock is set in the details that a long press opens. On the way back LongCardClick has the
// choice checked again, which drops 1002 and keeps 1003.
TEST_F(GrowthTest, ACardThatIsLockedMeanwhileIsNotUsedUp) {
  OpenGrowth();
  TapEach({"card1029", "card1002", "card1003"});
  HoldCard(1002);
  TapEach({"lock", "backButton"});
  EXPECT_EQ(IkuData().growCardRowIds, std::vector{1003});
}

TEST_F(GrowthTest, WhoComesBackFindsTheListWhereHeLeftIt) {
  OpenGrowth();
  // Fetched before a card is tapped, so it is the list of targets and not the one in the item
  // window.
  const Ref<ScrollView> list = player::Find("cards")->Find<ScrollView>();
  TapEach({"card1040"});
  const float place = list->Offset().y;
  // At offset 0 the comparison below would hold even if the list had jumped back to its top.
  ASSERT_NE(place, 0);
  TapEach({"backButton"});
  EXPECT_EQ(list->Offset().y, place);
}

// Grows twice in one visit: growAgain returns to an empty choice with the same target, closeResult
// leaves. The two growths eat 1002 and 1003, so a count of 38 means that 40 cards were there
// before.
TEST_F(GrowthTest, ACardGrowsAndCanGrowAgain) {
  OpenGrowth();
  TapEach({"card1029", "card1002"});
  // Read before the growth, because the choice and its preview are emptied afterwards.
  const int level = IkuData().grownCardInfo.lv;
  server.ScriptDice({1});
  TapEach({"growButton", "okButton"});
  Play(2.6);
  TapEach({"growAgain"});
  EXPECT_EQ(Card(1029).level, level);
  EXPECT_EQ(TextOf("chosenCount"), "0/20");

  Play(3);
  TapEach({"card1003", "growButton", "okButton"});
  Play(2.6);
  TapEach({"closeResult"});
  EXPECT_EQ(TextOf("cardCount"), "38/160");
  EXPECT_EQ(BooksDisagree(server), "");
}

// One coin below the price the grow button leads to the window with "done". One coin more makes it
// exact, and the request goes out but is refused. The confirmation then closes by itself and the
// material is still chosen.
TEST_F(GrowthTest, OneCoinTooFewPostsNothingAndARefusalKeepsTheChoice) {
  OpenGrowth();
  TapEach({"card1029", "card1002"});
  DataManager::my_item().SetItemCount(ItemID{1}, IkuData().grownCardInfo.growCostEn - 1);
  TapEach({"growButton", "done"});

  DataManager::my_item().AddItemCount(ItemID{1}, 1);
  Refuse("game/trainingCardGrow");
  TapEach({"growButton", "okButton"});
  ErrorManager::Instance()->CloseAllErrorWin();
  Play(0.5);
  EXPECT_TRUE(player::CanTouch("growButton"));
  EXPECT_EQ(IkuData().growCardRowIds, std::vector{1002});
}

TEST_F(GrowthTest, TheTutorialLeadsThroughOneGrowth) {
  BeginTutorial();
  for (const char* control :
       {"cardButton", "growTab1", "plus", "plus", "plus", "plus", "plus", "growButton", "okButton"}) {
    FollowGuideTo(control);
    // The five taps on plus follow each other without a pause; other steps get a second to settle.
    Play(control == std::string_view("plus") ? 0 : 1);
  }
  // Five taps on plus used five of the 46 pieces.
  EXPECT_EQ(Held(305), 41);
  Play(2);
  // Taps the spot itself instead of asking for the control, since the guide is expected to keep
  // that tap from closing the result.
  player::TapAt(player::PointOf(player::Find("closeResult")));
  EXPECT_TRUE(CardTutorialController::Running()) << "the result is not left before the guide has spoken";
  Play(4);
  FollowGuideTo("closeResult");
  EXPECT_FALSE(CardTutorialController::Running());
  EXPECT_FALSE(TutorialUtil::NeedKobetsuTutorial(KobetsuType::CardSeichou));
}

// With none of item 305 the lesson can't be carried out. It has to count as done and leave the
// back button free, or the player would be stuck.
TEST_F(GrowthTest, WithoutThePowderTheTutorialLetsThePlayerGo) {
  DataManager::my_item().SetItemCount(ItemID{305}, 0);
  BeginTutorial();
  FollowGuideTo("cardButton");
  Play(3);
  EXPECT_FALSE(TutorialUtil::NeedKobetsuTutorial(KobetsuType::CardSeichou));
  EXPECT_TRUE(player::CanTouch("backButton"));
}

}  // namespace
}  // namespace velumen
