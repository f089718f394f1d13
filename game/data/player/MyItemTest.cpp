/*
 * Checks which items a MyItem takes in and how its labels follow the counts, including a label
 * that is destroyed while still registered.
 */
#include "engine/text/Label.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/testing/PlayerFixture.h"

namespace velumen {
namespace {

using MyItemTest = PlayerFixture;

TEST_F(MyItemTest, HoldsItemsByIdAndLeavesOutThoseThatHaveExpired) {
  // The fixture's clock stands at 12:00:00. Item 9 ended a second before and is left out; item 30
  // ends at this very moment and still counts.
  MyItem items(Parse(R"({"items": {"30": 1, "2": 5, "17": 0, "9": 4},
                         "items_end_time": {"9": "2026-12-26 11:59:59", "30": "2026-12-26 12:00:00"}})"));
  // Item 9 is refused again, although this answer brings no end times: those of the constructor
  // are remembered.
  items.UpdateItemInfo(Parse(R"({"items": {"9": 5, "4": 1}})"));
  items.UpdateItemInfo(Parse(R"({"items": []})"));
  // Order is by number, not by the text keys, and 17 is listed with a count of 0.
  EXPECT_EQ(Numbers(items.GetAllItems(), &ItemInfo::id), (Ints{2, 4, 17, 30}));
  EXPECT_EQ(Numbers(items.GetItemByType(ItemType::tp_recover), &ItemInfo::id), Ints{4});
  items.AddItemCount(ItemID{30}, -3);
  // 1 - 3 is kept as -2; counts are not held at zero.
  EXPECT_EQ(items.GetitemCount(ItemID{30}), -2);
  EXPECT_EQ(items.GetInfo(ItemID{30}).end_time, DateTime(2026, 12, 26, 12));
}

TEST_F(MyItemTest, KeepsItsLabelsUpToDateWhileTheyLive) {
  MyItem items(Parse(R"({"items": {"1": 1234567, "2": 900, "3": 50}})"));
  const auto label = [&] { return scene->AddChild("count")->Add<Label>(); };
  const Ref<Label> coins = label(), stones = label(), paid = label();
  items.SetEnText(coins);
  items.SetManaIshiText(stones);
  items.SetItemText(ItemID{3}, paid);
  EXPECT_EQ(coins->Text(), "1,234,567");

  // The Ref to the destroyed label now tests as none, so the update of item 1 must pass over it.
  coins->Node().Destroy();
  items.UpdateItemInfo(Parse(R"({"items": {"1": 0, "3": 200}})"));
  // 900 free and 200 paid stones; only the paid ones changed.
  EXPECT_EQ(stones->Text(), "1,100");
  EXPECT_EQ(paid->Text(), "200");
  items.AddItemCount(ItemID{3}, 5);
  EXPECT_EQ(paid->Text(), "205");
}

}  // namespace

}  // namespace velumen
