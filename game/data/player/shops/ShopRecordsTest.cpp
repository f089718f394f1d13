/*
 * Checks how the shop, painting, book and house records read an answer and what a later one
 * changes in them. Each test fills the tables it needs with short CSV rows or the sample tables,
 * parses JSON written in place, and moves the clock with SetNow where a period matters. Many of
 * the cases are about members that are absent or null.
 */
#include "engine/values/Json.h"
#include "game/data/player/home/SpecialIllustInfo.h"
#include "game/data/player/house/BookInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/player/shops/ArchiveShopInfo.h"
#include "game/data/player/shops/ItemShopInfo.h"
#include "game/data/player/shops/ItemShopResultCards.h"
#include "game/data/tables/home/SpecialIllustTable.h"
#include "game/data/tables/house/BookTextTable.h"
#include "game/data/tables/shops/ArchiveShopTables.h"
#include "game/data/tables/shops/ItemShopTables.h"
#include "game/data/tables/testing/TablesFixture.h"

namespace velumen {
namespace {

using ShopRecords = TablesFixture;

TEST_F(ShopRecords, AnArchiveShopIsOpenWhileOneOfItsProductsIs) {
  // Products 1 and 2 belong to shop 7, and product 3 to shop 8.
  const auto& products = SetRows<ArchiveShopItemTable>("1,,7,,3,10,,,,1\n2,,7,,4,10,,,,1\n3,,8,,4,10,,,,1");
  // Ids and limits come both as numbers and as text, and product 99 has no row in the table.
  ArchiveShopInfo shop(Json::Parse(R"({"archive_shop": [
      {"archive_shop_item_id": 3, "limit": "2", "end_time": "2026-06-01 12:00:00"},
      {"archive_shop_item_id": "1", "limit": null}, {"archive_shop_item_id": 2}, {"archive_shop_item_id": 99}]})"));
  // The shops follow the order of the answer, where product 3 comes first, and shop 7 is listed
  // once for its two products.
  EXPECT_EQ(Numbers(shop.GetActiveTimeArchiveShopIdList()), (Ints{8, 7}));
  EXPECT_EQ(shop.ArchiveItemDict().at(ArchiveShopItemId{1}).Limit, ArchiveShopInfo::kUnlimited);
  shop.UpdateArchiveShopInfo(Json::Parse(R"({"archive_shop_item_id": 1, "limit": 0})"));
  EXPECT_EQ(shop.ArchiveItemDict().at(ArchiveShopItemId{1}).Limit, 0);
  // One second past the end of product 3.
  SetNow("2026-06-01 12:00:01");
  EXPECT_FALSE(shop.CheckActiveTimeArchiveShopItem(ArchiveShopItemId{3}));
  // Products 1 and 2 cost different items, 3 and 4; the shop goes by its first row.
  EXPECT_EQ(products.GetConsumeItemId(ArchiveShopId{7}), ItemID{3});
  EXPECT_EQ(products.GetConsumeItemId(ArchiveShopId{9}), ItemID::none);
}

TEST_F(ShopRecords, OnlyWhatIsOnSaleIsKeptAndCanBeUpdated) {
  SetRows<ItemShopTable>("1,1,1,0,1,5,,,,,never,,,40\n3,1,1,0,1,5,,,,,,,,41");
  SetRows<ItemShopBannerTable>("41,1,1,,0\n40,1,2,,");
  // At 12:00 on June 1, sale 1 has just begun and sale 2 has no period. Sale 3 has a start alone,
  // which has not yet passed, and sale 4 ends at this very moment, so both are dropped.
  ItemShopInfo& shop = DataManager::item_shop_info() = ItemShopInfo(Json::Parse(R"({"item_shop": [
      {"shop_item_id": 1, "start_time": "2026-06-01 12:00", "end_time": "2026-06-03 15:04"},
      {"shop_item_id": 2},
      {"shop_item_id": 3, "start_time": "2026-06-01 12:00"},
      {"shop_item_id": 4, "end_time": "2026-06-01 12:00"}]})"));
  const ItemShopInfo::Info first = shop.GetSingleSet(ItemShopSetId{1});
  // From June 1, 12:00 to June 3, 15:04 it is 2 days, 3 hours and 4 minutes.
  EXPECT_EQ((Ints{first.left_day, first.left_hour, first.left_minute, first.left_num}),
            (Ints{2, 3, 4, ItemShopInfo::kUnlimited}));
  // Sale 4 was dropped above, so this update must not bring it back.
  shop.UpdateShopInfo(Json::Parse(R"({"item_shop": {"shop_item_id": 4}})"));
  shop.UpdateShopInfo(Json::Parse(R"({"item_shop": {"shop_item_id": 2, "limit": 6}})"));
  EXPECT_EQ(Numbers(shop.GetSetList(), &ItemShopInfo::Info::id), (Ints{1, 2}));
  EXPECT_EQ(shop.GetSingleSet(ItemShopSetId{2}).left_num, 6);
  EXPECT_EQ(shop.GetSingleSet(ItemShopSetId{2}).left_day, -1);
  EXPECT_TRUE(shop.HasSpecialShop());
  EXPECT_FALSE(ItemShopBannerTable::Exists(41));
  // Sale 1, the one that belongs to the special shop, ended on June 3. Sale 2 still runs but has
  // no row that ties it to a shop.
  SetNow("2026-06-04");
  EXPECT_FALSE(shop.HasSpecialShop());
}

TEST_F(ShopRecords, APurchaseShowsItsRareCards) {
  UseSampleTables();
  const ItemShopResultCards result(Json::Parse(R"({
      "character_cards": {"cards": [{"row_id": 1, "card_id": 12}, {"row_id": null, "card_id": 23}, {"row_id": 2, "card_id": 13}]},
      "item_max_presents": [{"item": null}, {"item": {"type": 1, "id": 43, "count": 1}},
                            {"item": {"type": 2, "id": 33, "count": 1}}]})"));
  // Card 12 is not rare enough, 23 has a null row_id, and present 43 is not of the card type; 13
  // and 33 remain.
  EXPECT_EQ(Numbers(result.GetCardList()), (Ints{13, 33}));
  EXPECT_TRUE(ItemShopResultCards(Json::Parse(R"({"character_cards": {}})")).GetCardList().empty());
}

using OwnedRecords = TablesFixture;

TEST_F(OwnedRecords, APaintingThatTheTableLacksIsDropped) {
  // Rows 1 and 2 differ in the date of 2030, which keeps 1 out of the table's own list though it
  // can be owned. Row 3 is cut short and counts as absent.
  const auto& table = SetRows<SpecialIllustTable>("1,1,,,2030-01-01,,,,,,,0\n2,1,,,,,,,,,,0\n3,,");
  SpecialIllustInfo owned(Json::Parse(R"({"special_illust_ids": [3, 1]})"));
  owned.AddSpecialIllust(SpecialIllustId{2});
  // Painting 1 is owned already and must not be listed twice.
  owned.AddSpecialIllust(SpecialIllustId{1});
  EXPECT_EQ(Numbers(owned.GetList()), (Ints{1, 2}));
  EXPECT_EQ(Numbers(table.GetList()), Ints{2});
}

TEST_F(OwnedRecords, TheSageBookKnowsWhoseTextsCanBeOpened) {
  // The first three rows share text id 1 and count as one text, for character 5. Text 2 is the one
  // of character 6.
  const auto& texts =
      SetRows<BookTextTable>("1,1,1,5,3,0,,1,\n1,1,2,5,3,0,,1,\n1,1,3,6,3,0,,1,\n2,1,1,6,3,0,,1,");
  EXPECT_EQ(texts.GetType3InfoCount(CharaId{5}), 1);
  EXPECT_EQ(texts.GetType3InfoCount(CharaId{6}), 1);
  BookInfo book(Json::Parse(
      R"({"can_open_text_ids": [2], "char_progresses": [{"char_id": 6, "affection_level": 4}]})"));
  EXPECT_TRUE(book.CheckCanOpenByCharaId(CharaId{6}));
  EXPECT_FALSE(book.CheckCanOpenByCharaId(CharaId{5}));
  EXPECT_EQ(book.GetProgress(CharaId{6}).affection_level, 4);
  // This answer names no progress, and the old one does not survive: the affection level falls
  // from 4 to 0.
  book.UpdateBookInfo(Json::Parse(R"({"opened_text_ids": [2]})"));
  EXPECT_FALSE(book.CheckCanOpen(2));
  EXPECT_EQ(book.GetProgress(CharaId{6}).affection_level, 0);
}

TEST_F(OwnedRecords, TheHouseKeepsWhatAnAnswerDoesNotName) {
  WizardsHouseInfo house(
      Json::Parse(R"({"item_marks": [{"no": 1, "understanding_reset_flag": true, "item_id": null}]})"));
  EXPECT_TRUE(house.GetIsTutorial());
  house.UpdateTutorialStatus(
      Json::Parse(R"({"tutorial_status": null, "wizards_house_tutorial_status": 30})"));
  // Neither empty answer may undo what came before: the tutorial stays finished and the mark stays
  // in place.
  house.UpdateTutorialStatus(Json::Object());
  house.UpdateItemMarks(Json::Object());
  EXPECT_FALSE(house.GetIsTutorial());
  EXPECT_EQ(house.GetItemMarks().at(0).item_id, ItemID::none);
  // A null item_id is read as none, but a mark that lacks its members is an error.
  EXPECT_THROW(house.UpdateItemMarks(Json::Parse(R"({"item_marks": [{"no": 1}]})")), JsonError);
}

}  // namespace
}  // namespace velumen
