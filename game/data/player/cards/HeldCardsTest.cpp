/*
 * Checks how the player's cards, mini characters, parties and training run take in answers from
 * the server while changes made on the device are still unsent. The fixture first applies the
 * sample home answer, and the tests then change the shared records and feed them further answers.
 * Several results hang on the marks in `changed_card_rowids`: what is changed after a mark was
 * taken must outlive the confirmation of that mark.
 */
#include "game/core/start/UserData.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/HomeAnswer.h"
#include "game/data/player/cards/HeldCards.h"
#include "game/data/player/cards/MiniZukanData.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyCardParties.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/cards/MyMiniParties.h"
#include "game/data/player/cards/RemovedCardInfo.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/data/player/training/UserTrainingData.h"

namespace velumen {
namespace {

using namespace DataManager;

class HeldCardsTest : public PlayerFixture {
 protected:
  // `home` is already read when this body runs, since members are set up before it. It is const,
  // so a test can apply the same answer again to see what the server's word does.
  HeldCardsTest() { ApplyHomeAnswer(home); }

  /// Like the sample's first, which is neither locked nor a favourite.
  Json Card(Json row_id, int card_id) const {
    Json card = home["user"]["character_cards"]["cards"].Items().front();
    card.Set("row_id", std::move(row_id));
    card.Set("card_id", card_id);
    return card;
  }
  Json Mini() const { return home["user"]["mission_characters"].Items().front(); }

  const Json home = Sample("home");
};

// The entry with a null row id is skipped. Sorting by card id puts 11 before 101 and is stable, so
// row 12 stays before 7 as they came. The list with one copy per card takes 7, the lower row id of
// the two.
TEST_F(HeldCardsTest, NewCardsAreSortedInAndNoLongerCountAsRemoved) {
  my_card() = {};
  my_card().AddCard(
      Json::Object({{"cards", Json::Array({Card(12, 101), Card(nullptr, 5), Card(3, 11), Card(7, 101)})}}));
  EXPECT_EQ(Numbers(my_card().GetAll(), &CardCopy::row_id), (Ints{3, 12, 7}));
  EXPECT_EQ(Numbers(my_card().GetMyCardList(), &CardCopy::row_id), (Ints{3, 7}));
  EXPECT_EQ(my_card().GetHasCard(CardId{101}), (Ints{12, 7}));
  EXPECT_FALSE(removeCardInfo().HasId(CardId{101}));
}

// The chosen home card 1001 is still held, so it outlives the answers. The new home and lend
// choices are listed under the cards they replaced, 1011 and 1010, while 1002 leaves the list when
// it is deleted.
TEST_F(HeldCardsTest, UnsentChangesOutliveOtherAnswers) {
  my_card().UpdateFavoriteLock(1001, true, true);
  my_card().UpdateFavoriteLock(1002, true, true);
  my_card().SetHomeRowId(1001);
  my_card().SetForFriend(1002);
  my_mini().UpdateFavoriteLock(1, false, false);

  my_card().DeleteCards(Ints{1002});
  my_card().UpdateHomeAndLend(Parse(R"({"home_card_id": 1011, "lend_card_id": 1009})"));
  EXPECT_EQ(user_training_data().lend_card_id, 1009);  // the chosen one is gone
  ApplyHomeAnswer(home);
  my_card().UpdateCardFull(Card(1001, 11));
  my_mini().UpdateCardFull(Json::Object({{"mission_character", Mini()}}));

  EXPECT_EQ(my_card().changed_card_rowids.Rows(), (Ints{1001, 1011, 1010}));
  EXPECT_EQ(my_card().UnsentFlags().Items().front().Dump(), R"({"row_id":1001,"favorite":true,"lock":true})");
  EXPECT_EQ(user_training_data().home_card_id, 1001);
  EXPECT_EQ(my_mini().UnsentFlags().Dump(), R"([{"row_id":1,"favorite":false,"lock":false}])");
}

// The choice of 1001 is listed under 1011, the card it replaced, and selling 1011 takes away that
// only entry. UpdateHomeAndLend sees an unconfirmed choice with an empty list and adds row -1, so
// that an update stays due.
TEST_F(HeldCardsTest, SellingTheFormerHomeCardLeavesTheNewChoiceToBeSent) {
  my_card().SetHomeRowId(1001);
  my_card().DeleteCards(Ints{1011});
  my_card().UpdateHomeAndLend(Parse(R"({"home_card_id": 1010})"));
  EXPECT_EQ(user_training_data().home_card_id, 1001);
  EXPECT_FALSE(my_card().changed_card_rowids.empty());
}

// Counted from the first change here, 1001 gets mark 1, 1002 gets 2 and the home choice 3, which
// is the mark taken as sent. The second change of 1002 lifts it to 4, so confirming up to 3 drops
// the others and leaves this one.
TEST_F(HeldCardsTest, AnAnswerConfirmsOnlyWhatItsRequestCarried) {
  my_card().UpdateFavoriteLock(1001, true, false);
  my_card().UpdateFavoriteLock(1002, true, false);
  my_card().SetHomeRowId(1001);
  const Json answer = Json::Object({{"card_flags", my_card().UnsentFlags()}});
  const ChangedRows::Mark sent = my_card().changed_card_rowids.Now();
  my_card().UpdateFavoriteLock(1002, false, true);

  my_card().changed_card_rowids.ConfirmUpTo(sent);
  // The answer still carries the older flags of 1002. They are passed over because the row is
  // listed as changed again.
  my_card().UpdateCards(answer);
  EXPECT_EQ(my_card().UnsentFlags().Dump(), R"([{"row_id":1002,"favorite":false,"lock":true}])");

  ApplyHomeAnswer(home);  // now the server's word holds again
  EXPECT_FALSE(my_card().GetCardInfo(1001)->favorite);
  EXPECT_EQ(user_training_data().home_card_id, 1011);
}

// If the old copies and their changed rows survived the deletion, the next home answer would carry
// the lock of 1001 over to the new account, and the old home choice would win over 1011.
TEST_F(HeldCardsTest, AnotherAccountDoesNotInheritUnsentChanges) {
  my_card().UpdateFavoriteLock(1001, true, true);
  my_card().SetHomeRowId(1001);
  Util::DeleteUserData();
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  ApplyHomeAnswer(home);
  EXPECT_FALSE(my_card().GetCardInfo(1001)->lock_);
  EXPECT_EQ(user_training_data().home_card_id, 1011);
}

// The update writes into the held copy, so `shown` changes without being asked for again. Level 35
// is the highest here because the one limit break adds 5 to the 30 of the card's table. The sixth
// rate is dropped, as the held copy has five.
TEST_F(HeldCardsTest, AScreenSeesItsCardGrow) {
  const auto shown = my_card().GetCardInfo(1001);
  Json grown = Card(1001, 11);
  grown.Set("level", 35);
  grown.Set("limit_break_count", 1);
  grown.Set("commu_bonus_rates", Ints{1, 2, 3, 4, 5, 6});
  my_card().UpdateCardFull(grown);
  EXPECT_TRUE(shown->IsMaxLevel());
  EXPECT_EQ(shown->commu_bonus_rates, (Ints{1, 2, 3, 4, 5}));
}

// An empty array for the limits gives five zeros, the object of characteristics keeps its order
// with 12 first, and the bonus may come as text. A plain true among the positions is refused with
// an exception.
TEST_F(HeldCardsTest, ReadsTheLooserFormsOfAMiniCharacter) {
  Json data = Mini();
  data.Set("basic_params_max_up", Json::Array());
  data.Set("characteristics_grow_status", Parse(R"({"12": 3, "7": 1})"));
  data.Set("special_bonus", "1.5");
  data.Set("acquired_medal_ids", nullptr);
  const auto mini = MyMini::GetInfoByJson(data);
  EXPECT_EQ(mini->commu_limit_up, Ints(5, 0));
  EXPECT_EQ(mini->to_unlock_tokusei.at(0), std::pair(CharacteristicId{12}, 3));
  EXPECT_EQ(mini->special_bonus, 1.5f);

  data.Set("acquired_positions", Json::Array({true}));
  EXPECT_THROW(MyMini::GetInfoByJson(data), JsonError);
}

// The sample's album already holds this character with a count of 2, so AddInfo raises it to 3 and
// leaves the first date alone. An empty list of results is allowed.
TEST_F(HeldCardsTest, AnAwakeningIsCountedAndKeepsTheFirstDate) {
  mini_zukan_info().AddInfo(MissionCharaId{4}, Json::Array());
  EXPECT_EQ(mini_zukan_info().GetKakuseiCount(MissionCharaId{4}), 3);
  EXPECT_EQ(mini_zukan_info().GetTime(MissionCharaId{4}), DateTime(2026, 11, 28, 5));
}

// Lookups give a substitute instead of failing: party 1 for an unknown card party, and row id -1
// for a card that is not held. With no copies at all, the favourite is `none` for cards but 1 for
// mini characters.
TEST_F(HeldCardsTest, WhatIsNotThereHasAStandIn) {
  EXPECT_EQ(my_card_parties().GetCardInfo(99).party_num, 1);
  EXPECT_EQ(my_mini_parties().GetPartyRowId(99, 5), 30);
  EXPECT_EQ(MyCardParties().GetCardInfo(1).cards_row_ids, MyCardParties::Nobody());
  EXPECT_EQ(MyMiniParties().GetPartyRowId(1, 5), -1);
  EXPECT_EQ(my_card().GetCardInfo(5)->row_id, -1);
  EXPECT_EQ(MyCard().GetFavoriteCard(), CardId::none);
  EXPECT_EQ(MyMini().GetFavoriteCard(), MissionCharaId{1});
}

// Both disasters share part 11 and turn 4, so removing the first token must uncover the second.
// Starting a new run replaces the friend's card with the player's own held copy, the same object
// and not a duplicate, and drops the remaining disaster. Two part ids with a single name are
// refused.
TEST_F(HeldCardsTest, AnOpenRunKnowsItsSupportCardAndDisasters) {
  Json data =
      Parse(R"({"status": 1, "user_scenario_card_id": 1011, "home_card_id": 1011, "lend_card_id": 1010,
      "special_illust_id": null, "resin_id": 2, "party_no": 3, "param": [1], "commu_level": [1], "part_no": 2,
      "part_id_candidates": [11, 12], "part_names": ["a", "b"],
      "support_card_friend": {"card_id": 11, "exp": 8700, "limit_break_count": 0, "commu_bonus_rates": []},
      "disaster_pool": [{"token": "x", "part_id": 11, "turn_no": 4}, {"token": "y", "part_id": 11, "turn_no": 4}]})");
  UserTrainingData run(data);
  EXPECT_TRUE(run.IsIkusei() && run.support_isFriend && !run.is_parm_special_illust_id);
  EXPECT_EQ(run.support_card->level, 30);
  run.RemoveDisasterToken(run.GetDisasterToken(IkuPartId{11}, 4));
  EXPECT_EQ(run.GetDisasterToken(IkuPartId{11}, 4), "y");

  run.SetIkuseiStartData(
      Parse(R"({"part_id": 21, "part_no": 1, "part_name": "c", "param": [], "commu_level": []})"), 2, 1001);
  EXPECT_EQ(run.support_card, my_card().GetCardInfo(1001));
  EXPECT_FALSE(run.support_isFriend);
  EXPECT_EQ(run.GetDisasterToken(IkuPartId{11}, 4), "");

  data.Set("part_names", Json::Array({"a"}));
  EXPECT_THROW(UserTrainingData{data}, JsonError);
}

}  // namespace

}  // namespace velumen
