/*
 * Checks reward cells and the exchange row by what can be read on their labels. Most cells come
 * from the `DataManager` functions, so a test runs through `PresentItem::Show` and `Init` as well
 * as the text and visibility rules behind them. Deadlines are set relative to the server clock,
 * and the countdown test then plays time forward to see the label change.
 */
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/data/Overlay.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/testing/GameFixture.h"
#include "game/ui/items/ItemRewardTable.h"
#include "game/ui/items/RewardCells.h"

namespace velumen {
namespace {

class ItemCellTest : public GameFixture {
 protected:
  ItemCellTest() { LogIn(); }

  /// What the player reads there.
  static std::string Seen(const Ref<Component>& widget, std::string_view path) {
    const Ref<Object> label = widget->Node().Child(path);
    // A label that is switched off reads as empty, so "" in these tests also stands for a hidden
    // count or deadline.
    return label->IsActive() ? label->Find<Label>()->Text() : "";
  }
  Ref<PresentItem> Expiring(double minutes) {
    return DataManager::GetSingleRewardItem(kPotions, scene,
                                            DataManager::GetAcutalServerTime().AddMinutes(minutes));
  }

  static constexpr RewardInfo kPotions{RewardType::item, 5, 3};
};

TEST_F(ItemCellTest, SaysHowLongARewardKeeps) {
  constexpr double kDay = 24 * 60;
  // The number is rounded down, and the color begins at four whole days: a minute more than four
  // days is a colored 4, a minute less a plain 3. A deadline that has passed, or one 70 years off,
  // shows no label.
  const std::pair<double, const char*> cases[] = {{4 * kDay + 1, "<color=#2f3549>剩 4 天</color>"},
                                                  {4 * kDay - 1, "剩 3 天"},
                                                  {kDay - 1, "剩 23 小時"},
                                                  {59.5, "剩 59 分"},
                                                  {0.5, "剩 0 分"},
                                                  {-1, ""},
                                                  {70 * 365 * kDay, ""}};
  for (const auto& [minutes, text] : cases) EXPECT_EQ(Seen(Expiring(minutes), "day_count"), text);
}

// A single piece is shown here because the item's count has a badge; a bare count would start at
// 2. `DisableCount` outlasts a later `RefreshCount`.
TEST_F(ItemCellTest, ACellThatBeganAtNoneShowsALaterCount) {
  const Ref<PresentItem> cell = DataManager::GetSingleRewardItem({RewardType::item, 5, 0}, scene);
  EXPECT_EQ(Seen(cell, "thisbutton/count_num"), "");
  cell->RefreshCount(1);
  EXPECT_EQ(Seen(cell, "thisbutton/count_num"), "1");
  cell->DisableCount();
  cell->RefreshCount(2);
  EXPECT_EQ(Seen(cell, "thisbutton/count_num"), "");
}

TEST_F(ItemCellTest, CountsDownUntilItIsFilledAgain) {
  const Ref<PresentItem> kept = Expiring(1.5), refilled = Expiring(1.5);
  refilled->Show(kPotions, DataManager::GetAcutalServerTime().AddDays(2.5));
  // The label is written anew each minute. Of the 90 seconds, about 30 are left after the first
  // wait, which reads as 0 minutes; after the second the time is over. The refilled cell would say
  // so too if filling it had not stopped its first countdown.
  engine.Play(61, 0.1);
  EXPECT_EQ(Seen(kept, "day_count"), "剩 0 分");
  engine.Play(61, 0.1);
  EXPECT_EQ(Seen(kept, "day_count"), "過期了");
  EXPECT_EQ(Seen(refilled, "day_count"), "剩 2 天");
}

TEST_F(ItemCellTest, ShowsMultipliedCountsAndNoneBelowOne) {
  // Five times over, 3 becomes 15 and 100 becomes 500, while 0 stays 0 and its label is hidden.
  const RewardGroup group{{kPotions, {RewardType::exp, 0, 100}, {RewardType::item, 5, 0}}};
  std::vector<std::string> counts;
  for (const Ref<PresentItem>& cell : DataManager::GetRewardItemListAndCount(group, scene, 5)) {
    counts.push_back(Seen(cell, "thisbutton/count_num"));
  }
  EXPECT_THAT(counts, testing::ElementsAre("15", "500", ""));
}

TEST_F(ItemCellTest, EveryKindOfRewardHasANameAndItsPictureAppears) {
  using enum RewardType;
  for (const RewardInfo& reward : {RewardInfo{item, 1},
                                   {partnerKyara, 11},
                                   {missionKyara, 154},
                                   {exp},
                                   {stamina_limit_up},
                                   {background, 1},
                                   {title, 1},
                                   {phonograph_voice, 11},
                                   {bgm, 1},
                                   {special_illust, 1}}) {
    SCOPED_TRACE(ToInt(reward.type));
    EXPECT_NE(reward.GetName(), "");
    EXPECT_NE(DataManager::GetRewardInfoNameDesc(reward).name, "");
    const Ref<PresentItem> cell = DataManager::GetSingleRewardItem(reward, scene);
    const Ref<Image> picture = cell->Node().Child("thisbutton/main_img")->Find<Image>();
    // The picture may arrive some frames after the cell is made, so the test plays on until a
    // sprite is there.
    EXPECT_TRUE(PlayUntil([&] { return bool(picture->GetSprite()); }));
  }
}

TEST_F(ItemCellTest, OnlyAnItemOpensItsDetails) {
  const Ref<PresentItem> cell = DataManager::GetSingleRewardItem(kPotions, scene);
  player::Tap("thisbutton");
  Play(0.4);
  EXPECT_EQ(player::Find("item_name")->Find<Label>()->Text(), kPotions.GetName());
  player::PressKey(Key::Back);
  Play(0.4);
  EXPECT_EQ(DataManager::Overlay()->ChildCount(), 0);

  // The title has the same id, 5, as the item before it, so a tap that opened anything would show
  // that the id was kept from the earlier filling.
  cell->Show({RewardType::title, 5, 1});
  player::Tap("thisbutton");
  EXPECT_EQ(DataManager::Overlay()->ChildCount(), 0);
}

TEST_F(ItemCellTest, AnExchangeRowAddsUpBeyondWhatAnIntHolds) {
  DataManager::my_item().SetItemCount(ItemID{1}, 1200);
  const Ref<ItemRewardTable> row = Instantiate<ItemRewardTable>(scene);
  row->SetRewardItemTable(ItemID{1}, 500);
  row->ChangeRewardItemNum(3);
  // 1,200 held and three units of 500 make 2,700; ten million units make 5,000,001,200, beyond the
  // int limit of 2,147,483,647.
  EXPECT_EQ(Seen(row, "before") + " " + Seen(row, "after"), "1,200 2,700");
  row->ChangeRewardItemNum(10'000'000);
  EXPECT_EQ(Seen(row, "after"), "5,000,001,200");
}

}  // namespace
}  // namespace velumen
