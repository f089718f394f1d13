/*
 * Checks which icon an item gets by its type and rarity, using a small item table set up in the
 * test.
 */
#include "game/data/RewardDisplay.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/data/tables/rewards/ItemTable.h"

namespace velumen {
namespace {

using RewardDisplayTest = PlayerFixture;

TEST_F(RewardDisplayTest, ItemsOfOneKindShareAnIcon) {
  SetRows<ItemTable>(R"(70,1,a,a,,1,3,
                        71,1,a,a,,2,1,
                        72,1,a,a,,1,4,
                        73,1,a,a,,16,1,
                        74,1,a,a,,0,2,)");
  // Item 70 has type 1 and rarity 3, so 6 - (3 - 1) = 4; item 72 has rarity 4, which has no potion
  // icon. Item 99 has no row and ends at 0.
  const std::pair<int, const char*> icons[] = {
      {70, "item_icon-4"},     {71, "item_icon-9"},  {72, ""},
      {73, "item_icon-20000"}, {74, "item_icon-74"}, {99, "item_icon-0"}};
  for (const auto& [id, icon] : icons) EXPECT_EQ(DataManager::GetItemSpriteFileName(ItemID(id)), icon) << id;
  EXPECT_EQ(DataManager::GetRewardInfoSpriteNames({RewardType::item, 74}).count_frame,
            "item_icon-frame_count_2");
}

}  // namespace

}  // namespace velumen
