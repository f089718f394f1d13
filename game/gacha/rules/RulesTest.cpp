/*
 * Tests the rules of the draw screens without a screen: button slots, costs, table defaults, the
 * banner ring, the hints before a draw and the place of the second text slip. The DrawRules tests
 * fill tables and player data by hand and read the results back through DataManager. The pattern
 * tests script the dice, so each outcome follows from the listed throws.
 */
#include <gtest/gtest.h>

#include "engine/values/Json.h"
#include "engine/values/Random.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/testing/Tables.h"
#include "game/data/tables/testing/TablesFixture.h"
#include "game/gacha/rules/BannerRing.h"
#include "game/gacha/rules/DrawCost.h"
#include "game/gacha/rules/ShowPatterns.h"
#include "game/gacha/show/acts/GachaTextController.h"

namespace velumen {
namespace {

class DrawRules : public TablesFixture {
 protected:
  /// Buttons 1, 2 … of the draw 7, each for one of that item.
  static std::string Slots(const std::vector<int>& cost_items) {
    // Four rows, for buttons 1 to 4 of draw 7, so that each entry made below finds its row.
    SetRows<GachaButtonTable>(
        "1,1,7,,1,,,,,0,0,,1,\n2,1,7,,1,,,,,0,0,,1,\n3,1,7,,1,,,,,0,0,,1,\n4,1,7,,1,,,,,0,0,,1,");
    Json buttons = Json::Array();
    for (const int item : cost_items)
      buttons.Add(Json::Object({{"id", buttons.Size() + 1}, {"cost_item_id", item}, {"cost_count", 1}}));
    DataManager::gacha_info().UpdateInfo(Json::Object({{"gachas", Json::Object({{"7", buttons}})}}));
    std::string slots;
    // One character for each slot: the button's id, or "-" for an empty slot.
    for (const auto& slot : ButtonSlots(GachaId{7}))
      slots += slot ? std::to_string(ToInt(slot->row.id)) : "-";
    return slots;
  }
};

TEST_F(DrawRules, TheButtonForPaidStonesGoesFirst) {
  EXPECT_EQ(Slots({2, 2, 3}), "312-");
  EXPECT_EQ(Slots({2, 2}), "12--");
  // Button 1 leaves slot 1 for the front, and the gap remains.
  EXPECT_EQ(Slots({3, 2}), "1-2-");
  // The fourth button is never read, so its paid stones put nothing in front.
  EXPECT_EQ(Slots({2, 2, 2, 3}), "123-");
  EXPECT_EQ(Slots({}), "----");
}

TEST_F(DrawRules, PaidStonesCountForFreeOnesAndAHeldTicketPaysInstead) {
  DataManager::my_item().SetItemCount(ItemID{2}, 3);
  DataManager::my_item().SetItemCount(ItemID{3}, 20);
  const GachaInfo::Info button{
      .cost_item_id = ItemID{2}, .cost_count = 10, .priority_cost_item_id = ItemID{36}};
  // 3 free and 20 paid stones make 23.
  EXPECT_EQ(DrawCost::Of(button).Held(), 23);
  // It does not work the other way: the 3 free stones don't help to pay 21 paid ones.
  EXPECT_FALSE((DrawCost{ItemID{3}, 21}.CanPay()));
  DataManager::my_item().SetItemCount(ItemID{36}, 2);
  EXPECT_EQ(DrawCost::Of(button).item, ItemID{36});
  EXPECT_EQ(DrawCost::Of(button).count, 1);
}

TEST_F(DrawRules, ShortRowsOfTheTableHaveTheirDefaults) {
  SetRows<GachaTable>("5,1,a,1,,,0,,one\n6,1,b,1,,,0,,x#y#z,m,ff8000#0.5,,,,,3,,10#20,,0#1");
  const GachaTable::Info &bare = DataManager::gacha_table().GetInfo(GachaId{5}),
                         &full = DataManager::gacha_table().GetInfo(GachaId{6});
  EXPECT_EQ(bare.short_banner_name, "gacha_short_banner_5");
  EXPECT_EQ(bare.particle_color, Color());
  EXPECT_EQ(full.particle_color, Color::Hex(0xff8000, 0.5f));
  // Lists of two values are filled up to three, with 0 here and with false below.
  EXPECT_EQ(full.banner_pos, (std::vector<Vec2>{{10, 0}, {20, 0}, {0, 0}}));
  EXPECT_EQ(full.gradation_flag, (std::vector{false, true, false}));
}

TEST(DrawBannerRing, GoesRoundInOrderHoweverFarItIsDragged) {
  for (const int cells : {1, -1, 2, -7, 11}) {
    BannerRing ring(5, 0);
    // Moving the row left by one pitch brings the next draw to the middle.
    ring.Move(-390.0f * cells);
    ring.ChooseDragged();
    // The 10 keeps the remainder from going negative: -7 gives 3.
    EXPECT_EQ(ring.Position(), (cells + 10) % 5) << cells;
    EXPECT_NEAR(ring.WayToRest(), 0, 0.1) << cells;
  }
  BannerRing ring(5, 0);
  // The left neighbour comes to -360, just outside the 350 that would choose it; the next 30 bring
  // it to -330.
  ring.Move(30);
  EXPECT_FALSE(ring.ChooseDragged());
  ring.Move(30);
  EXPECT_TRUE(ring.ChooseDragged());
  EXPECT_EQ(ring.Position(), 4);
  EXPECT_EQ(BannerRing::ConvertPageControlIndex(44, 45), 29);
}

TEST(DrawPatterns, TheTabletNeverPromisesTooMuchNorGivesAPromotionAway) {
  using enum Rarity;
  // The throws are used in order: one for each SSR card, then one for the tablet.
  const auto draw = [](std::vector<Rarity> cards, std::initializer_list<int> throws) {
    Dice dice;
    dice.Script(throws);
    const ShowPatterns show = ShowPatterns::Draw(cards, dice);
    return std::pair(show.is_night, show.sekiban);
  };
  EXPECT_EQ(draw({n, r}, {99}), std::pair(false, Sekiban::white));
  EXPECT_EQ(draw({n, sr}, {99}), std::pair(false, Sekiban::gold));
  // 4 is the first throw that means Normal, and 45 the first that means rainbow with a single SSR.
  EXPECT_EQ(draw({ssr}, {4, 45}), std::pair(false, Sekiban::rainbow));
  EXPECT_EQ(draw({ssr, ssr}, {50, 50, 0}), std::pair(true, Sekiban::gold));
  // The first card turns from an SR, so the table for SR cards is used and even 99 gives no more
  // than gold.
  EXPECT_EQ(draw({ssr, ssr}, {0, 50, 99}), std::pair(false, Sekiban::gold));
  // A throw of 3 makes the second card wait for a tap, which leaves the tablet white whatever is
  // thrown.
  EXPECT_EQ(draw({ssr, ssr}, {0, 3, 99}), std::pair(false, Sekiban::white));
}

TEST(DrawLine, TheSecondSlipHangsLower) {
  EXPECT_EQ(GachaTextController::PlaceOfSecond(10, 8), (Vec2{-71, 30}));
  EXPECT_EQ(GachaTextController::PlaceOfSecond(8, 8), (Vec2{-71, -150}));
  EXPECT_EQ(GachaTextController::PlaceOfSecond(8, 20), (Vec2{-71, 102}));
}

}  // namespace

}  // namespace velumen
