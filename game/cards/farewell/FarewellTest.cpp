/*
 * Plays the farewell through its real windows against the fixture's server. The tests cover the
 * sugar reckoned for a card, which cards can be chosen, and what remains after a sale, a lock or a
 * refusal. BooksDisagree returns an empty text when the game's data and the server's match.
 */
#include "game/cards/testing/CardsFixture.h"
#include "game/core/requests/ErrorManager.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/workbench/Books.h"

namespace velumen {
namespace {

using FarewellTest = CardsFixture;

TEST_F(FarewellTest, SugarGrowsWithLevelAndLimitBreaks) {
  const struct {
    int level, breaks, sugar;
  } cases[] = {{1, 0, 10}, {30, 0, 12}, {35, 1, 14}};
  for (const auto [level, breaks, sugar] : cases) {
    Card(1040).level = level;
    Card(1040).limit_break_count = breaks;
    // Only the first country is given, so the others are zero and must come out as zero too.
    EXPECT_EQ(CardRules::SugarFor(std::array{1040}), (CardRules::Sugar{sugar})) << level;
  }
}

TEST_F(FarewellTest, TheServerGivesWhatWasShownOnceTheRareCardIsTicked) {
  OpenFarewell();
  TapEach({"card1011", "card1009", "card1004", "card1008", "card1024"});
  ASSERT_EQ(IkuData().wakareCardRowIds, (std::vector{1004, 1008, 1024}))
      << "those at home and in a party stay";
  const CardRules::Sugar promised = IkuData().CalcSugarCount();

  TapEach({"wakareButton"});
  // Touches the spot rather than the button by name: it is still disabled, and the touch must send
  // nothing.
  player::TapAt(player::PointOf(player::Find("okButton")));
  Play(0.5);
  EXPECT_TRUE(server.Requests("game/trainingCardSell").empty());

  TapEach({"rareCheck", "okButton", "done"});
  // The stock before the sale plus the sugar promised; item 10 goes with the first country and
  // item 12 with the third.
  EXPECT_EQ(Held(10), 320 + promised[0]);
  EXPECT_EQ(Held(12), 210 + promised[2]);
  // Three of forty cards are gone, and the choice is empty again.
  EXPECT_EQ(TextOf("cardCount"), "37/160");
  EXPECT_EQ(TextOf("chosenCount"), "0/40");
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(FarewellTest, ACardThatIsLockedMeanwhileLeavesTheChoice) {
  OpenFarewell();
  TapEach({"card1040", "card1036"});
  // A long press opens the details, where the lock is set; coming back must drop 1040 and keep
  // 1036.
  HoldCard(1040);
  TapEach({"lock", "backButton"});
  EXPECT_EQ(IkuData().wakareCardRowIds, std::vector{1036});
}

TEST_F(FarewellTest, WhoIsLentOrStandsSomewhereStaysWithoutAPartyToo) {
  // One card for each role, at home, lent and at the phonograph; 1004 has none and is the only one
  // taken.
  DataManager::user_training_data().home_card_id = 1036;
  DataManager::user_training_data().lend_card_id = 1038;
  DataManager::main_info().phonograph_card_row_id = 1040;
  OpenFarewell();
  TapEach({"card1036", "card1038", "card1040", "card1004"});
  EXPECT_EQ(IkuData().wakareCardRowIds, std::vector{1004});
}

TEST_F(FarewellTest, AfterARefusalTheBackKeyStillLeavesTheQuestion) {
  OpenFarewell();
  TapEach({"card1040", "wakareButton"});
  Refuse("game/trainingCardSell");
  TapEach({"okButton"});
  ErrorManager::Instance()->CloseAllErrorWin();
  Play(0.5);
  // With the errors closed, Back must reach the question and uncover the list, its choice still
  // intact.
  player::PressKey(Key::Back);
  Play(0.5);
  EXPECT_TRUE(player::CanTouch("wakareButton"));
  EXPECT_EQ(TextOf("chosenCount"), "1/40");
  EXPECT_EQ(BooksDisagree(server), "");
}

}  // namespace
}  // namespace velumen
