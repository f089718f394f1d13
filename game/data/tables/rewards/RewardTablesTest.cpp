/*
 * Feeds short CSV texts to the reward, item, rank, task and love tables and checks what they
 * answer. SetRows fills a table and hands it back, so a test holds the table that it asks; columns
 * count from 0, and an empty cell stands for a value left out. Where a row has a date, the test
 * asks before and after SetNow. The love tables also need a refresh before they see their rows or
 * a new date.
 */
#include "game/data/tables/characters/LoveTables.h"
#include "game/data/tables/missions/SageClassTable.h"
#include "game/data/tables/rewards/IraiTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/rewards/ItemTypeTable.h"
#include "game/data/tables/rewards/RankTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/data/tables/testing/TablesFixture.h"

namespace velumen {
namespace {

using RewardTables = TablesFixture;

TEST_F(RewardTables, OnlyCookingTextsHaveColourMarks) {
  // Item 1 is of kind 11, so its marks are taken out of the plain text and become colours in the
  // cooking text. Item 2 is of kind 0: its "1<1=2>" stays as written, and it has no cooking text.
  const auto& items = SetRows<ItemTable>(R"(1,1,salt,,a<1=b>c<2=d>,11,1,
                                            2,1,coin,,1<1=2>,0,1,,,50,,3
                                            3,1,milk,,,11,1,)");
  EXPECT_EQ(items.GetInfo(ItemID{1}).effect_description, "abcd");
  EXPECT_EQ(items.GetCookingItemEffectDesc(ItemID{1}), "a<color=#ff1568>b</color>c<color=#21abfb>d</color>");
  EXPECT_EQ(items.GetInfo(ItemID{2}).effect_description, "1<1=2>");
  EXPECT_EQ(items.GetCookingItemEffectDesc(ItemID{2}), "");
  EXPECT_EQ(Numbers(items.IReadOnlyItemTypes()), (Ints{11, 0}));
  // Column 9 holds the most that a player can have: 50 for the coin, and 9999 for the two rows
  // that end before it. An id without a row gets a blank item, hence 0 and not 9999 for item 4.
  EXPECT_EQ(Numbers(items.GetAllItem(), &ItemTable::Info::max_num), (Ints{9999, 50, 9999}));
  EXPECT_EQ(items.GetInfo(ItemID{4}).max_num, 0);
}

TEST_F(RewardTables, ATabListsItsKindsByOrder) {
  // Column 1 is the tab and column 2 the order. Kinds 5 and 6 share order 1 and keep their places,
  // 7 has order 2, and the row without an order goes last. Kind 8 belongs to tab 2.
  const auto& kinds = SetRows<ItemTypeTable>(",1,,,\n7,1,2,,\n5,1,1,,\n6,1,1,,\n8,2,1,,");
  EXPECT_EQ(Numbers(kinds.GetItemTypeListByTab(ItemTab::ikusei)), (Ints{5, 6, 7, 0}));
}

TEST_F(RewardTables, ARewardsIdStandsInTheColumnOfItsKind) {
  // The kind in column 3 decides where the id is read: column 4 for the item (4), column 10 for
  // kind 9 (55) and column 12 for kind 10 (8). Row 4 is switched off and adds nothing to group 20.
  const auto& groups = SetRows<RewardGroupTable>(R"(1,1,20,1,4,,,,,3,77
                                                    2,1,10,9,,,,,,1,66
                                                    3,1,20,9,,,,,,1,55
                                                    4,0,20,1,4,,,,,1,
                                                    5,1,20,5,,,,,,100,
                                                    6,1,20,10,,,,,,1,,,8)");
  const RewardGroup group = groups.GetInfo(RewardGroupId{20});
  EXPECT_EQ(Numbers(group.info, &RewardInfo::id), (Ints{4, 55, 5, 8}));
  EXPECT_EQ(group.info[0], (RewardInfo{RewardType::item, 4, 3, 77}));
  EXPECT_EQ(groups.GetRewardGroupId(groups.GetPhonographReward(PhonographId{66})), RewardGroupId{10});
  EXPECT_EQ(groups.GetPhonographReward(PhonographId{55}).count(), 0) << "it follows an item";
  // A group built anew from the same rewards lacks the table's id, so equal contents are not
  // enough to be recognised.
  EXPECT_EQ(groups.GetRewardGroupId({group.info}), RewardGroupId::none);
}

TEST_F(RewardTables, RewardsHaveNamesAndIcons) {
  UseSampleTables();
  SetRows<ItemTable>("4,1,tea,,,0,3,");
  const RewardInfo tea{RewardType::item, 4};
  EXPECT_EQ(tea.GetName(), "tea");
  EXPECT_EQ(RewardGroupTable::GetRewardIconFileName(tea).icon, "item_icon-4");
  EXPECT_EQ(RewardGroupTable::GetRewardIconFileName(tea).frame, "item_icon-frame_sr");
  // These kinds take their names and pictures from the sample tables, so the test asks just that
  // they are not empty.
  for (const RewardInfo reward : {RewardInfo{RewardType::partnerKyara, 11},
                                  {RewardType::background, 1},
                                  {RewardType::title, 1},
                                  {RewardType::bgm, 13},
                                  {RewardType::special_illust, 1}}) {
    EXPECT_NE(reward.GetName(), "") << ToInt(reward.type);
    EXPECT_NE(RewardGroupTable::GetRewardIconFileName(reward).icon, "");
  }
}

TEST_F(RewardTables, RanksEndAtTheFirstThatIsNotReleased) {
  // Rank 1 starts at 0 points and rank 2 at 50. The second row for rank 2 starts at 1 point, yet
  // 49 points still give rank 1, so the repeat does not count. Rank 4 has no date but stays out of
  // reach behind rank 3.
  const auto& ranks = SetRows<RankTable>(",1,50,0\n,2,100,50,\n,2,1,1\n,3,0,150,2026-07-01\n,4,100,400");
  EXPECT_EQ(ranks.GetInfoByExp(49).rank, 1);
  EXPECT_EQ(ranks.GetInfoByExp(50).rank, 2);
  EXPECT_EQ(ranks.GetInfoByExp(999).rank, 2);
  EXPECT_EQ(ranks.GetExpPercentual(25, ranks.GetInfoByRank(1)), 0.5f);
  // Rank 2 is the last one released here, so it shows no progress, although 50 of its 100 points
  // are reached.
  EXPECT_EQ(ranks.GetExpPercentual(100, ranks.GetInfoByRank(2)), 0);
  SetNow("2026-07-01");
  EXPECT_EQ(ranks.GetMaxUserRank(), 4);
  EXPECT_EQ(ranks.GetExpPercentual(160, ranks.GetInfoByRank(3)), 0) << "a step of no points";
  EXPECT_EQ(ranks.GetInfoByRank(5).rank, 0);
  EXPECT_NE(TakeErrors().find("NO RANK INFO 5"), std::string::npos);
}

TEST_F(RewardTables, TasksAndClassesChangeTheirRewardOnTime) {
  // A task's key joins columns 0 and 1, as "12#3". Column 16 names the parent; task 40 names
  // itself there and is not listed as its own child.
  const auto& tasks = SetRows<IraiTable>("12,3,1,,,1,1,,,7,,,,,2026-07-01,8,40\n40,1,1,,,1,22,,,7,,,,,,,40");
  const auto& classes = SetRows<SageClassTable>("1,,5,7,,2026-07-01,8\n2,,5,7,");
  EXPECT_EQ(tasks.GetChildTaskInfoList(40), std::vector<std::string>{"12#3"});
  EXPECT_EQ(tasks.GetInfo("12#3").reward_group_id(), RewardGroupId{7});
  EXPECT_EQ(classes.GetInfoWeekly(SageClass{1}), RewardGroupId{7});
  SetNow("2026-07-01");
  // The rows are not read again after SetNow: the group is chosen when it is asked for, and the
  // new one counts from the very start of its date.
  EXPECT_EQ(tasks.GetInfo("12#3").reward_group_id(), RewardGroupId{8});
  EXPECT_EQ(classes.GetInfoWeekly(SageClass{1}), RewardGroupId{8});
  EXPECT_EQ(classes.GetInfoWeekly(SageClass{2}), RewardGroupId{7});
}

TEST_F(RewardTables, LoveGivesLevelAndProgressAsOfTheLastRefresh) {
  auto& levels = SetRows<LoveLevelTable>("1,1,100,0\n2,1,200,0\n3,1,400,0,2026-07-01");
  EXPECT_EQ(levels.GetInfoByLove(150).level, 0);
  EXPECT_EQ(levels.GetLovePercentual(150), 0);
  levels.RefreshStartedList();
  SetNow("2026-07-01");
  // Level 3 has begun by the clock, but the list still ends at level 2, which therefore counts as
  // full until the next refresh.
  EXPECT_EQ(levels.GetLovePercentual(150), 1);
  levels.RefreshStartedList();
  EXPECT_EQ(Numbers(levels.GetLoveLevelRewardList(), &LoveLevelTable::Info::total_love),
            (Ints{100, 300, 300}));
  // Level 2 runs from 100 to 300 points, so 150 is 50 of 200. The last level adds no points of its
  // own, which is why the totals end in 300 twice.
  EXPECT_EQ(levels.GetLovePercentual(150), 0.25f);
  EXPECT_EQ(levels.GetInfoByLove(300).level, 3);
  EXPECT_EQ(levels.GetInfoByLevel(7).level, 3);

  auto& odd = SetRows<LoveLevelTable>("1,1,0,0\n2,1,200,0\n3,0,400,0");
  odd.RefreshStartedList();
  EXPECT_EQ(odd.GetInfoByLevel(2).total_love, 200) << "the last row is switched off";
  EXPECT_EQ(odd.GetLovePercentual(-1), 0) << "a step of no points";
}

TEST_F(RewardTables, ARiseInLoveGivesTheRewardsOfTheLevelsGained) {
  // The rewards come out sorted by level. Level 3 is left out because the player had it already,
  // and level 6 because it had not begun at the refresh.
  auto& rewards = SetRows<LoveRewardTable>("1,5,1,,\n1,3,1,,\n1,4,1,,\n1,6,1,,,2026-07-01");
  EXPECT_TRUE(rewards.GetInfoListByChara(CharaId{1}).empty());
  rewards.RefreshStartedDict();
  SetNow("2026-07-01");
  EXPECT_EQ(Numbers(rewards.GetInfoList(CharaId{1}, 3, 6), &LoveRewardTable::Info::level), (Ints{4, 5}));
}

}  // namespace
}  // namespace velumen
