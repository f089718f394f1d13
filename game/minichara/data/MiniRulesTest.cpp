/*
 * Checks the rules for lists, growth, leaving and forming parties against the fixture's
 * characters. The tests change characters through Mini, and the filter or the event beside them,
 * then ask the shared data or MissionParty. Where a list is involved, the set-up comes before the
 * Init call, because the list is built there and GetContentClickInfo reads it.
 */
#include "game/data/filters/MissionShibori.h"
#include "game/data/player/events/TowerMinis.h"
#include "game/data/player/events/testing/HeldEvent.h"
#include "game/data/player/missions/MissionStagePickInfo.h"
#include "game/minichara/testing/MiniFixture.h"

namespace velumen {
namespace {

using testing::ElementsAre;

class MiniRulesTest : public MiniFixture {
 protected:
  // The event is held anew with everybody favoured so far, so a second call keeps the first one's
  // bonus.
  void GiveBonus(int row_id, float percent) {
    Mini(row_id).special_bonus = percent;
    favoured.push_back(ToInt(Mini(row_id).card_id));
    HoldEvent({}, favoured);
  }
  std::vector<int> favoured;
  PartyMiniCharaDataManager& data = MiniCharaData();
};

TEST_F(MiniRulesTest, ASlotsListHasItsMembersFirstAndTheUnfitLastWhateverTheFilter) {
  data.InitPartyEdit();
  data.SetActualPartyTab(0);
  data.missionCharaPos = MissionCharaPosition::sky;
  DataManager::mission_shibori_info().favorite_shibori[0] =
      DataManager::mission_shibori_info().favorite_shibori[1] = true;
  DataManager::mission_shibori_info().SetShiboriCheck();
  data.InitPartyCharaSelect();

  std::vector<int> expected = {kNoMini, 22, 24, 28};
  // Nobody in the middle passes the filter, so the members are followed directly by those without
  // the position, in the order of the whole collection.
  for (const auto& mini : DataManager::my_mini().GetAll()) {
    if (!HasPosition(*mini, MissionCharaPosition::sky)) expected.push_back(mini->row_id);
  }
  ASSERT_GT(expected.size(), 4u);
  EXPECT_EQ(data.showCardRowIdList, expected);
}

TEST_F(MiniRulesTest, OneIsFullyGrownOnlyWhenNothingIsLeftToBuy) {
  MiniCopy grown = Mini(30);
  grown.commu_bonus = grown.commu_limit;
  // Limits raised by 10 leave the items nothing to add; taking one off below makes room again.
  grown.commu_limit_up.assign(kMiniParams, 10);
  grown.leader_skill_lv = grown.normal_skill_lv = grown.skill_lv_max;
  // Positions and a trait that are there with zero points count as had from the start, so
  // UnlockablesOf leaves them out. Once one is taken away, its zero points fall short of the need.
  grown.acquired_positions = {true, true, true};
  grown.position_grow_status = {};
  grown.to_unlock_tokusei = {{grown.tokusei[0], 0}};
  EXPECT_TRUE(CheckEndOfGrowth(grown));

  const std::function<void(MiniCopy&)> lacks[] = {
      [](MiniCopy& mini) { --mini.commu_bonus[4]; },
      [](MiniCopy& mini) { --mini.leader_skill_lv; },
      [](MiniCopy& mini) { --mini.commu_limit_up[2]; },
      [](MiniCopy& mini) { mini.acquired_positions[1] = false; },
      [](MiniCopy& mini) { mini.tokusei.clear(); },
  };
  for (const auto& lack : lacks) {
    MiniCopy mini = grown;
    lack(mini);
    EXPECT_FALSE(CheckEndOfGrowth(mini)) << &lack - lacks;
  }
}

TEST_F(MiniRulesTest, WhoIsNeededOrLovedCannotLeave) {
  Mini(4).favorite = true;
  Mini(6).lock_ = true;
  DataManager::tower_minis().explorers.push_back(8);
  data.InitLeave();
  // 999 isn't in the list at all, which blocks it too.
  for (const int row_id : {4, 6, 8, 30, 999}) EXPECT_TRUE(data.GetContentClickInfo(row_id)) << row_id;
  EXPECT_FALSE(data.GetContentClickInfo(9));
}

TEST_F(MiniRulesTest, TheTowerTakesNoCharacterTwice) {
  // 1 and 2 are one character, and so are 3 and 4.
  data.SetContinuousBattleDummyPartyRowId({1, 3, kNoMini});
  data.selectPos = 1;
  data.InitContinuousBattle();
  EXPECT_THAT(std::span(data.showCardRowIdList).first(3), ElementsAre(kNoMini, 1, 3));
  // 2 would join its double 1, who stands in another slot, while 4 would replace its double 3 in
  // the chosen slot 1.
  EXPECT_TRUE(data.GetContentClickInfo(2));
  EXPECT_FALSE(data.GetContentClickInfo(4));
  EXPECT_FALSE(data.GetContentClickInfo(1));
}

TEST_F(MiniRulesTest, AFormedPartyIsLedByTheStrongestAndEverybodyHasHisPosition) {
  Mini(2).commu_bonus[0] = 2400;
  // With so little passion 4 owes its place to the event bonus, which still doesn't make it the
  // leader.
  Mini(4).commu_bonus[0] = 1;
  GiveBonus(4, 50);
  const auto party =
      MissionParty::Form(DataManager::my_mini().GetAll(), SortBonus::passion, true, Service<Dice>());
  EXPECT_EQ(party[0], 2);
  EXPECT_TRUE(Holds(party, 4));
  for (int slot = 1; slot < 10; ++slot) {
    EXPECT_TRUE(HasPosition(Mini(party[slot]), MissionParty::PositionOf(slot))) << slot;
    EXPECT_EQ(std::ranges::count(party, party[slot]), 1);
  }
}

TEST_F(MiniRulesTest, TheAttackOnADisasterCountsStageTraitsAndEventInThatOrder) {
  Mini(4).commu_bonus = {100, 0, 0, 0, 0};
  GiveBonus(4, 20);
  GiveBonus(6, 20);
  Mini(6).commu_bonus = {};
  MissionStagePickInfo stage;
  stage.magnification = {15};
  // Parameter 2 gets 10 points; a parameter 10 lies outside 1 to 5 and is ignored.
  stage.evaluationCharacteristics = {{Mini(4).tokusei[0], 2, 10}, {Mini(4).tokusei[0], 10, 500}};
  Mini(6).tokusei.clear();
  MissionParty::Slots party = MyMiniParties::Nobody();
  party[2] = 4;
  party[5] = 6;

  const MissionParty::Attack attack = MissionParty::AttackOn(party, stage);
  // Character 4 has 100 + 15% = 115, and 10 from the trait. The event adds 20% of each, 23 and 2,
  // which makes 138 and 12. Character 6 has no values and adds nothing.
  EXPECT_EQ(attack.total, 138 + 12);
  EXPECT_EQ(attack.bonus, 23 + 2);
  // Both have 20 per cent, and the earlier slot wins the tie.
  EXPECT_EQ(MissionParty::FindBestBonus(party).slot, 2);
}

}  // namespace

}  // namespace velumen
