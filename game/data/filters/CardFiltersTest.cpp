/*
 * Runs the card filters over one small set of held cards and compares the row ids that come back,
 * in order. The first two tests cover what each criterion admits and how each sort key orders. The
 * others cover the settings files of the views, the pickers and the album. The expected lists
 * depend on the levels, days and rates given in the constructor, so a change there touches most
 * tests.
 */
#include "game/data/filters/LibraryShiboriInfo.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/data/filters/ZukanShibori.h"
#include "game/data/player/cards/RemovedCardInfo.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/player/events/testing/HeldEvent.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/data/tables/cards/CardGiveCharacteristicTable.h"
#include "game/data/tables/cards/CardGrownListTable.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/training/TrainingSkillTables.h"

namespace velumen {
namespace {

class CardFiltersTest : public PlayerFixture {
 protected:
  /// Card 10 is an R with skill 1, and from level 20 with skill 2 and trait 2. Card 20 is an SSR with skill 2
  /// and trait 1. Card 30 is an N of a supporting character. Card 40 is not released.
  CardFiltersTest() {
    SetRows<CharacterInfoTable>(R"(1,1,a,a,1,,,,,,,0
                                   2,1,b,b,2,,,,,,,0
                                   23,1,c,c,1,,,,,,,1)");
    SetRows<CharacterCardTable>(R"(10,1,a,2,2,2,1,0,30,0,,,,,,,0,,1
                                   20,1,b,1,4,1,2,0,50,0,,,,,,,0,,2
                                   30,1,c,23,1,1,,0,20,0,,,,,,,0,,2)");
    SetRows<CardGrownListTable>(R"(1,1,10,20,3,2,2
                                   2,1,10,20,2,2,0)");
    SetRows<CardGiveCharacteristicTable>("1,20,,1,5");
    SetRows<CharacteristicTable>(R"(1,1,a,,1,1,0,0,0,
                                    2,1,b,,3,1,0,0,0,)");
    SetRows<TrainingSkillDataTable>(R"(1,1,1,a,warm tea,1,1,1,10#20,0,0
                                       2,1,1,b,<1=#1> lamps,2,1,1,30,0,0)");
    SetRows<TrainingSkillEffectTable>(R"(1,1,2,1,1,5,0
                                         2,1,2,2,1,8,0)");
    // Rows 1 and 3 are copies of card 10 on either side of level 20, so a difference between them
    // shows what growth adds. Rows 2 and 4 share level 10, and rows 2 and 3 share day 3, which
    // gives the sort tests their ties.
    Hold(1, 10, 25, 1, {5, 0, 0, 0, 0})->favorite = true;
    Hold(2, 20, 10, 3, {1, 1, 9, 1, 1});
    Hold(3, 10, 5, 3, {0, 0, 2, 0, 0})->limit_break_count = 2;
    Hold(4, 30, 10, 2, {});
    Hold(5, 40, 1, 4, {});
  }

  // `day` is a day of January 2026. The returned pointer shares the copy with `cards`, so a caller
  // can still set a field that has no parameter, such as `favorite`.
  std::shared_ptr<CardCopy> Hold(int row_id, int card_id, int level, int day, Ints rates) {
    return cards.emplace_back(std::make_shared<CardCopy>(CardCopy{.row_id = row_id,
                                                                  .card_id = CardId(card_id),
                                                                  .level = level,
                                                                  .commu_bonus_rates = rates,
                                                                  .get_time = DateTime(2026, 1, day)}));
  }

  // Takes the filter by value, so working out its check leaves the caller's untouched.
  template <class Filter>
  Ints Rows(Filter filter) const {
    filter.SetShiboriCheck();
    return Numbers(filter.SortInfo(cards), &CardCopy::row_id);
  }

  /// Ticks the values, which count from 1.
  template <class Ticks>
  static Ticks Ticked(std::initializer_list<int> values) {
    Ticks ticks;
    // Value 1 sits at index 0. `at` throws for a value that the criterion has no tick for.
    for (const int value : values) ticks.at(value - 1) = true;
    return ticks;
  }

  MyCard::List cards;
};

TEST_F(CardFiltersTest, EachCriterionAdmitsItsCards) {
  // Makes card 20 the event's card, so that asking for those without the bonus leaves out row 2
  // alone.
  HoldEvent({20});
  // In the fourth case card 10 passes by its character and card 30 by country 6, where supporting
  // characters count. Trait colour 3 and skill kind 2 admit row 1 but not row 3, which has not
  // reached level 20. The word is looked for in the filled description, "5 lamps", and upper and
  // lower case differ.
  const std::pair<ShiboriInfo, Ints> cases[] = {
      {{}, {1, 2, 3, 4, 5}},
      {{.rarity_subete = false, .rarity_shibori = Ticked<Flags<4>>({2, 4})}, {1, 2, 3}},
      {{.kuni_subete = false, .kuni_shibori = Ticked<Flags<6>>({1})}, {2}},
      {{.kuni_subete = false, .kuni_shibori = Ticked<Flags<6>>({6}), .chara_shibori = Ticked<Flags<22>>({2})},
       {1, 3, 4}},
      {{.favorite_shibori = Ticked<OnlyOrWithout>({1})}, {1}},
      {{.favorite_shibori = Ticked<OnlyOrWithout>({1, 2})}, {}},
      {{.tokkou_shibori = Ticked<OnlyOrWithout>({2})}, {1, 3, 4, 5}},
      {{.attribute_subete = false, .attribute_shibori = Ticked<Flags<5>>({2})}, {2, 4}},
      {{.tokusei_subete = false, .tokusei_type_subete = Ticked<Flags<6>>({3})}, {1}},
      {{.tokusei_subete = false,
        .tokusei_shibori = {{CharacteristicId{1}, true}, {CharacteristicId{2}, false}}},
       {2}},
      {{.skill_subete = false, .skill_shibori = Ticked<Flags<10>>({2})}, {1, 2}},
      {{.skill_subete = false, .free_word_shibori = "5 lamps"}, {2}},
      {{.skill_subete = false, .free_word_shibori = "Lamps"}, {}},
      // The kind is that of one skill, the word that of another at the level to which it has grown.
      {{.skill_subete = false, .skill_shibori = Ticked<Flags<10>>({1}), .free_word_shibori = "8 lamps"}, {1}},
  };
  for (const auto& one : cases) EXPECT_EQ(Rows(one.first), one.second) << "case " << &one - cases;
}

TEST_F(CardFiltersTest, TheDirectionTurnsSomeKeysAndNotOthers) {
  // Drops row 5, whose card is not released, so the lists below hold rows 1 to 4.
  cards.pop_back();
  // Where keys tie, the direction may or may not turn the rows. By rarity row 1 stays before row 3
  // both ways, and by level row 2 stays before row 4. By time the tie turns too: rows 3, 2 become
  // 2, 3.
  const struct {
    SortType type;
    SortBonus bonus;
    Ints descending, ascending;
  } cases[] = {
      {SortType::rearity, SortBonus::none, {2, 1, 3, 4}, {4, 1, 3, 2}},
      {SortType::kyara, SortBonus::none, {4, 1, 3, 2}, {2, 1, 3, 4}},
      {SortType::zukan_num, SortBonus::none, {4, 2, 1, 3}, {1, 3, 2, 4}},
      {SortType::get_time, SortBonus::none, {3, 2, 4, 1}, {1, 4, 2, 3}},
      {SortType::level, SortBonus::none, {1, 2, 4, 3}, {3, 2, 4, 1}},
      {SortType::limit_count, SortBonus::none, {3, 2, 1, 4}, {2, 1, 4, 3}},
      {SortType::level, SortBonus::relax, {2, 3, 1, 4}, {1, 4, 3, 2}},
      {SortType::none, SortBonus::all, {2, 1, 3, 4}, {4, 3, 1, 2}},
  };
  for (const auto& one : cases) {
    // `true` in the first field asks for the descending order.
    EXPECT_EQ(Rows(ShiboriInfo{true, one.type, one.bonus}), one.descending) << "case " << &one - cases;
    EXPECT_EQ(Rows(ShiboriInfo{false, one.type, one.bonus}), one.ascending) << "case " << &one - cases;
  }
}

TEST_F(CardFiltersTest, EachListHasSettingsOfItsOwn) {
  ShiboriInfo& filter = DataManager::shibori_info();
  filter.SetView(KyaraViewMode::party);
  filter.free_word_shibori = "茶";
  filter.tokusei_shibori[CharacteristicId{2}] = true;
  filter.SaveShibori(filter);
  // The length is passed because the text has a zero byte inside, at which a plain literal would
  // end.
  EXPECT_EQ(FileText("/ik_party.sh").substr(0, 7), std::string("\xdc\x00\x12\xc3\x03\xcc\xff", 7));

  // Nothing was saved for this view, so it must show its defaults and not what was just set for
  // the party.
  filter.SetView(KyaraViewMode::kyoka);
  EXPECT_TRUE(filter.type_sort == SortType::rearity && !filter.jun_direction && !filter.shibori_check);
  filter.SetView(KyaraViewMode::party);
  EXPECT_TRUE(filter.shibori_check && filter.tokusei_shibori.at(CharacteristicId{2}));

  ShiboriInfo::DeleteShiboriInfo();
  // Setting the view again is what reads the file, so the deletion shows only after it.
  filter.SetView(KyaraViewMode::party);
  EXPECT_EQ(filter.free_word_shibori, "");
}

TEST_F(CardFiltersTest, AnOldFileIsPaddedAndADamagedOneCountsAsAbsent) {
  ShiboriInfo filter;
  SetFile("/ik_ichiran.sh",
          "\x95\xc3\x04\x63\xc2\x92\xc2\xc3");  // a bonus of 99, two rarities, nothing after them
  filter.SetView(KyaraViewMode::ichiran);
  // Only the copies of card 10, the R, pass: the rarity ticks count although the file stops after
  // them.
  EXPECT_EQ(Rows(filter), (Ints{1, 3}));

  SetFile("/ik_ichiran.sh", "\x95\xc2\x04");
  filter.SetView(KyaraViewMode::ichiran);
  // All five rows are back, so nothing of the previous filter is left. They come newest first, on
  // days 4, 3, 3, 2 and 1.
  EXPECT_EQ(Rows(filter), (Ints{5, 3, 2, 4, 1}));
}

TEST_F(CardFiltersTest, ThePickersSortByRowWhereTheListsSortByTime) {
  LibraryShiboriInfo filter;
  filter.SetView(LibraryViewMode::kisekae);
  // Ordered by card, 40, 30, 20, 10, 10. Turning the direction below reverses the whole list, the
  // tie of rows 1 and 3 included.
  EXPECT_EQ(Rows(filter), (Ints{5, 4, 2, 1, 3}));
  filter.jun_direction = false;
  EXPECT_EQ(Rows(filter), (Ints{3, 1, 2, 4, 5}));
  filter.SaveShibori(
      {.type_sort = SortType::get_time, .kuni_subete = false, .kuni_shibori = Ticked<Flags<6>>({2, 6})});
  filter.SetView(LibraryViewMode::kisekae);
  // Here `get_time` goes by row number: by day, row 3 of day 3 would come before row 4 of day 2.
  // Country 2 admits card 10, and 6 the supporting character's card 30.
  EXPECT_EQ(Rows(filter), (Ints{4, 3, 1}));
}

TEST_F(CardFiltersTest, TheAlbumListsAllCardsOrThoseThatThePlayerStillHas) {
  ZukanShibori album;
  // Card 40 is missing because it is not released.
  EXPECT_EQ(Numbers(album.SortInfoIkusei()), (Ints{30, 20, 10}));

  DataManager::user_card_album() = UserCharacterCardAlbum(Parse(R"({"character_card_album": [
      {"card_id": 10, "created_time": "2026-02-01"}, {"card_id": 20, "created_time": null},
      {"card_id": 30, "created_time": "2026-01-01"}]})"));
  DataManager::removeCardInfo().list = {CardId{30}};
  album = {.type_sort = ZukanSortType::get_time, .get_kyara = true};
  album.SetShiboriCheck();
  // Card 30 is left out as removed. Card 20 has no time and comes after card 10.
  EXPECT_EQ(Numbers(album.SortInfoIkusei()), (Ints{10, 20}));
}

}  // namespace

}  // namespace velumen
