/*
 * Runs the party manager against sample data: choosing partner and scenario cards, switching and
 * naming parties, starting a run and listing cards. Cases mostly set a state through the manager's
 * own calls and then read back its public fields, while the run cases also look at the bodies sent
 * to the fake server. The expected row ids rest on the sample parties, so a change to those
 * changes the numbers here. A row id of -1 means an empty place.
 */
#include "game/cards/testing/CardsFixture.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/training/UserTrainingData.h"

namespace velumen {
namespace {

using enum PartnerNo;
using enum IkuseiPartyNo;
using RowIds = PartyIkuseiDataManager::RowIds;

class PartyDataTest : public CardsFixture {
 protected:
  // Puts the manager into the edit view before each test, so that choices made by an earlier test
  // do not carry over.
  PartyDataTest() { data.InitTrainingPartyEditView(); }

  std::vector<int> Listed(std::size_t first) const {
    std::vector<int> row_ids;
    for (const IkuseiCardInfo& row : data.GetDisplayPartyCard()) row_ids.push_back(row.rowId);
    // Pads a short list with zeros, so that a missing row shows up as a failed comparison.
    row_ids.resize(first);
    return row_ids;
  }

  PartyIkuseiDataManager& data = IkuData();
};

// The party starts as 1010, 1034, 1037, 1009. Placing 1037 first swaps it with 1010, and placing
// the support card 1001 second sends 1034 to the support place. The place None changes nothing.
TEST_F(PartyDataTest, NoCardStandsTwiceInAParty) {
  const struct {
    PartnerNo place;
    int card;
    RowIds party;
    int support;
  } cases[] = {
      {Partner_1, 1037, {1037, 1034, 1010, 1009}, 1001}, {Partner_2, -1, {1010, -1, 1037, 1009}, 1001},
      {Partner_2, 1001, {1010, 1001, 1037, 1009}, 1034}, {Partner_5, 1009, {1010, 1034, 1037, 1001}, 1009},
      {Partner_5, 1002, {1010, 1034, 1037, 1009}, 1002}, {None, 1002, {1010, 1034, 1037, 1009}, 1001},
  };
  for (const auto& [place, card, party, support] : cases) {
    // Undoes the previous case, since each one expects to start from the same party.
    data.InitPartyEditView();
    data.SetFriendCard(1001);
    data.SetPartyPartnerCard(Party1, place, card);
    EXPECT_EQ(data.OpenParty(), party) << card;
    EXPECT_EQ(data.friendCardInfo->row_id, support) << card;
  }

  // The support card now belongs to another player, so it cannot be swapped into the place that
  // 1009 leaves, and that place stays empty.
  data.SetFriendCard(std::string("somebody"));
  data.SetPartyPartnerCard(Party1, Partner_5, 1009);
  EXPECT_EQ(data.OpenParty()[3], -1) << "a friend's card takes no place";
}

TEST_F(PartyDataTest, ANewScenarioCardLeavesEveryParty) {
  data.SetPartyPartnerCard(Party3, Partner_4, 1034);
  EXPECT_TRUE(data.NeedCheckWindowSetScenarioCard(1034));
  data.SetScenarioCard(1034, true);
  // With true, the place in the open party is filled by 1011, while the place in Party3 is only
  // emptied.
  EXPECT_EQ(data.OpenParty()[1], 1011);
  EXPECT_EQ(data.partyRowIdListDic[Party3][3], -1);

  data.SetFriendCard(1001);
  data.SetScenarioCard(1001, false);
  EXPECT_EQ(data.friendCardInfo->row_id, -1);
}

// Number 2 opens a party without 1019, so the support card stays. Number 1 opens one that holds
// it.
TEST_F(PartyDataTest, AnOwnSupportCardThatTheNextPartyHoldsLeavesItsPlace) {
  data.SetFriendCard(1019);
  data.SetIkuseiOpenNo(2);
  EXPECT_EQ(data.friendCardInfo->row_id, 1019);
  data.SetIkuseiOpenNo(1);
  EXPECT_EQ(data.friendCardInfo->row_id, -1);
}

TEST_F(PartyDataTest, TheFrameGoesRoundToTheNextEmptyPlace) {
  data.SetPartyPartnerCard(Party1, Partner_1, -1);
  data.SetEditPartnerNo(Partner_3);
  // The search starts after place 3 and wraps round to place 1, which was emptied above.
  data.UpdateMultiWinSelectFrame();
  EXPECT_EQ(data.editPartnerNo, Partner_1);
}

TEST_F(PartyDataTest, ALongNameIsCutBetweenCharacters) {
  // The last character needs two UTF-16 units, so the name has 15 characters but 16 units. It is
  // dropped whole, not split.
  data.SetPartyName("一二三四五六七八九十一二三四𠀀", {});
  Play(0.5);
  PressDialog(1);
  EXPECT_EQ(data.partyNameDic[Party1], "一二三四五六七八九十一二三四");
}

TEST_F(PartyDataTest, ARunStartsOnlyAfterItsChangedPartyIsSaved) {
  EXPECT_FALSE(data.CallPartyUpdateApi());
  data.SetResinId(1);
  data.SetPartyPartnerCard(Party2, Partner_1, 1001);
  // The refused update must stop the chain before the start request. The second attempt below goes
  // through.
  Refuse("game/trainingPartyUpdate");
  data.IkuStartApi({});
  Play(1);
  EXPECT_TRUE(server.Requests("game/trainingStart").empty());

  data.IkuStartApi({});
  Play(1);
  const Json update = LastBody("game/trainingPartyUpdate");
  // Only the changed party is sent, and the scenario card is left out because it was not changed.
  EXPECT_EQ(update["training_parties"].Size(), 1u);
  EXPECT_FALSE(update.Has("user_scenario_card_id"));
  EXPECT_TRUE(data.IsTrainingOpenParty());
  EXPECT_FALSE(data.CheckPartyChange().changed);
}

TEST_F(PartyDataTest, TheChosenItemsComeAlongAndNoneIsLeftForTheNextRun) {
  data.SetResinId(1);
  data.SetItem(std::array{ItemID{101}, ItemID::none, ItemID{103}});
  data.SetEventItem(ItemID{205});
  data.IkuStartApi({});
  Play(1);
  const Json start = LastBody("game/trainingStart");
  // The empty middle slot is skipped, not sent as a zero.
  EXPECT_EQ(start["items"], Json::Parse("[101, 103]"));
  EXPECT_EQ(start.Get<int>("event_item_id"), 205);

  data.InitTrainingPartyEditView();
  EXPECT_THAT(data.useIkuseiItems, testing::Each(ItemID::none));
  EXPECT_EQ(data.useEventItem, ItemID::none);
}

TEST_F(PartyDataTest, ExactlyTheTpOfTheSpotIsEnough) {
  data.SetResinId(1);
  DataManager::main_info().tp = data.ResinTpCost();
  EXPECT_FALSE(data.NotEnoughTp());
  --DataManager::main_info().tp;
  EXPECT_TRUE(data.NotEnoughTp());
}

TEST_F(PartyDataTest, EachViewHasItsOwnHead) {
  data.SetFriendCard(1001);
  // The empty row comes first, then 1011, then the party by row id and not by place, then the
  // support card.
  EXPECT_EQ(Listed(7), (std::vector{-1, 1011, 1009, 1010, 1034, 1037, 1001}));
  data.OpenScenarioSelectWindow();
  data.SetDummyScenarioCard(1020);
  EXPECT_EQ(Listed(1), std::vector{1020});
  data.SetGrowTargetCard(1029);
  data.InitPartyGrowItemSelectView();
  EXPECT_EQ(Listed(1), std::vector{1004}) << "a copy of the target";
  EXPECT_EQ(data.GetDisplayPartyCard().size(), 39u);
}

TEST_F(PartyDataTest, TheCardsOfARunAreLeftAlone) {
  DataManager::user_training_data().status = 1;
  DataManager::user_training_data().party_id = 2;
  EXPECT_TRUE(data.GetIsUnTouchable(1011));
  EXPECT_FALSE(data.GetIsUnTouchable(1019));
  data.SetIkuseiOpenNo(1);
  // Once the open party is the one in the run, 1001 is locked as well.
  EXPECT_TRUE(data.GetIsUnTouchable(1001));

  data.InitPartyGrowView();
  // The growth view locks the cards of the run's party: 1019 is in it, 1010 is not.
  EXPECT_TRUE(data.GetIsUnTouchable(1019));
  EXPECT_FALSE(data.GetIsUnTouchable(1010));
  EXPECT_TRUE(data.GetDisplayPartyCard().back().isTraining);
}

}  // namespace
}  // namespace velumen
