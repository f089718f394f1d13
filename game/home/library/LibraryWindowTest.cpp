/*
 * Drives the library's album window, and the picker's filter window, through taps and drags as a
 * player would, and checks the outcome both on screen and in the shared records of DataManager.
 * The window tests begin with OpenLibrary, then change records or filters and look up a card's
 * cell with CellOf. The records are shared, so a test that needs a certain collection empties the
 * card album first and adds its own cards.
 */
#include "engine/testing/Player.h"
#include "game/data/SharedWindows.h"
#include "game/data/filters/LibraryShiboriInfo.h"
#include "game/data/filters/ZukanShibori.h"
#include "game/data/player/cards/RemovedCardInfo.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/home/library/KyaraAlbum.h"
#include "game/home/library/LibraryShiboriWin.h"
#include "game/home/testing/HomeFixture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

class LibraryTest : public HomeFixture {
 protected:
  void OpenLibrary() {
    EnterHome();
    GoTo("Menu");
    Play(0.7);
    Tap("menuLibrary");
  }
  void TapEach(std::initializer_list<const char*> names) {
    for (const char* name : names) Tap(name);
  }

  static Ref<KyaraAlbum> Cards() { return Part("album0")->Find<KyaraAlbum>(); }
  static Ref<Object> CellOf(CardId id) {
    // Inactive cells are passed over even if their Info still equals the id, so null means that
    // the card is not on display now, not that the album lacks it.
    for (const auto& cell : Cards()->GetContentsList()) {
      if (cell->Node().IsActive() && cell->Info() == ToInt(id)) return &cell->Node();
    }
    return nullptr;
  }
  // The card needs an active cell, since the result of CellOf is used without a check.
  static bool IsDim(CardId id) { return CellOf(id)->Child("face/mask")->IsSwitchedOn(); }
  static std::string Count() { return TextOf(player::Find("count")); }
  static ZukanShibori& Filter() { return DataManager::kyara_zukan_shibori(); }
};

TEST_F(LibraryTest, ScrollsWithAFewCellsAndStartsAtTheTopWhenTheOrderIsFlipped) {
  OpenLibrary();
  // Taken before the flip, so front and back keep meaning the first and last card of the original
  // order.
  const std::vector<CardId> ids = Filter().SortInfoIkusei();
  ASSERT_TRUE(CellOf(ids.front()));
  // Eight drags of 700 units each, from -400 up to 300, have to reach the end of the list.
  for (int i = 0; i < 8; ++i) player::Drag({0, -400}, {0, 300}, 0.2, 0.2);
  Play(1);
  EXPECT_TRUE(CellOf(ids.back()));
  EXPECT_FALSE(CellOf(ids.front()));
  // The list holds cells, not cards: its size must stay small however far it was scrolled.
  EXPECT_LE(Cards()->GetContentsList().size(), 45u);

  Tap("direction");
  // Had the list kept its scroll position, the new end would be on display here, which is the
  // original first card.
  ASSERT_TRUE(CellOf(ids.back()));
  EXPECT_GT(player::PointOf(CellOf(ids.back())).y, 300);
  // The flip belongs to the card album alone; the other album's direction must stay as it was.
  EXPECT_TRUE(DataManager::mission_zukan_shibori().jun_direction);

  player::PressKey(Key::Back);
  Play(0.3);
  EXPECT_FALSE(Part("album0"));
  EXPECT_TRUE(player::CanTouch("menuLibrary"));
}

TEST_F(LibraryTest, ACardThatWasGivenUpCountsButHasNoDetails) {
  OpenLibrary();
  const std::vector<CardId> ids = Filter().SortInfoIkusei();
  const CardId held = ids[0], given_up = ids[1];
  DataManager::user_card_album() = {};
  for (const CardId id : {held, given_up}) DataManager::user_card_album().InnerAddKyara(id);
  DataManager::removeCardInfo().list = {given_up};
  // The records were changed while the window was open. Two flips make it draw again and leave the
  // order as it was.
  TapEach({"direction", "direction"});
  EXPECT_EQ(Count(), "2/" + std::to_string(ids.size()));
  EXPECT_FALSE(IsDim(held));
  EXPECT_TRUE(IsDim(given_up));

  player::Tap(CellOf(given_up));
  Play(0.4);
  EXPECT_EQ(Dialog().titleText, Localized("HOME_GAME_MENU_PARTNER_CHARA_NOT_HAVE_TITLE"));
  EXPECT_NE(Dialog().wintext.find(DataManager::character_card_table().GetInfo(given_up).name),
            std::string::npos);
  PressDialog(1);

  CardId asked{};
  DataManager::shared_windows().ShowCardShosai.Add(this,
                                                   [&](const auto& request) { asked = request.card_id; });
  Play(0.4);
  player::Tap(CellOf(held));
  EXPECT_EQ(asked, held);
}

TEST_F(LibraryTest, AFilterCountsOnceItIsConfirmedAndOnlyForItsAlbum) {
  OpenLibrary();
  // Keeps the slash: from "3/120" it takes "/120", so that "0" + total below reads "0/120".
  const std::string total = Count().substr(Count().find('/'));
  TapEach({"filterButton", "rarity3", "cancel"});
  EXPECT_FALSE(Filter().shibori_check);

  DataManager::user_card_album() = {};
  // With no card owned, the filter for owned ones must leave an empty list and its notice.
  TapEach({"filterButton", "ownedOnly", "tab1", "sort0", "confirm"});
  EXPECT_EQ(Count(), "0" + total);
  EXPECT_TRUE(IsShown("nothing"));
  EXPECT_EQ(TextOf(player::Find("sortButton/label")), Localized("CARD_SORT_TYPE_0"));

  TapEach({"albumTab1", "filterButton", "kuni2", "confirm", "albumTab0"});
  EXPECT_TRUE(DataManager::mission_zukan_shibori().kuni_shibori[2]);
  EXPECT_TRUE(Filter().kuni_subete);

  // Each tab resets its own.
  TapEach({"sortButton", "reset", "confirm"});
  // Reset on the sort tab restores the order but must not touch get_kyara, which the filter tab
  // set.
  EXPECT_EQ(Filter().type_sort, ZukanSortType::zukan_num);
  EXPECT_TRUE(Filter().get_kyara);
  TapEach({"filterButton", "reset", "confirm"});
  EXPECT_FALSE(Filter().shibori_check);
  EXPECT_FALSE(IsShown("nothing"));
}

TEST_F(LibraryTest, TheOtherCountryIsOfferedForCardsOnceOneOfThemWasMet) {
  OpenLibrary();
  Tap("filterButton");
  EXPECT_FALSE(IsShown("kuni5"));
  const CardId supporting = DataManager::character_card_table().GetCardDatabyCharaId(CharaId{25}).at(0).id;
  DataManager::user_card_album().InnerAddKyara(supporting);
  // The window is closed and opened again because ZukanShiboriWin::Init decides once, at opening,
  // whether to offer this country.
  TapEach({"cancel", "filterButton", "kuni5", "confirm"});
  EXPECT_TRUE(CellOf(supporting));
  TapEach({"albumTab1", "filterButton"});
  // The card was met by now, but Init offers the country only for the Ikusei album.
  EXPECT_FALSE(IsShown("kuni5"));
}

TEST_F(LibraryTest, ThePickersFilterOffersWhatItIsToldAndTakesBackACancelledPanel) {
  LogIn();
  int confirmed = 0;
  Instantiate<LibraryShiboriWin>(scene)->Init({this, [&] { ++confirmed; }}, FilterWindow::kSortTab,
                                              std::vector{ShiboriType::kuni}, std::vector{SortType::kyara},
                                              false);
  Play(0.2);
  EXPECT_FALSE(player::CanTouch("sort0"));
  TapEach({"sort1", "tab0"});
  EXPECT_FALSE(player::CanTouch("rarity0"));
  // The choice of kyara1 is dropped by the back key, which closes just the panel. The first
  // confirm below accepts kyara10 in the panel, so the callback has not run yet; the second one
  // confirms the window.
  TapEach({"kuni0", "kyaraButton", "kyara1"});
  player::PressKey(Key::Back);
  Play(0.4);
  TapEach({"kyaraButton", "kyara10", "confirm"});
  EXPECT_EQ(confirmed, 0);
  Tap("confirm");

  const LibraryShiboriInfo& filter = DataManager::library_shibori_info();
  EXPECT_EQ(confirmed, 1);
  EXPECT_EQ(filter.type_sort, SortType::kyara);
  // Character buttons count from 1 and the flags from 0: kyara10 sets chara_shibori[9]. Countries
  // are not shifted: kuni0 sets kuni_shibori[0].
  EXPECT_TRUE(filter.shibori_check && filter.kuni_shibori[0] && filter.chara_shibori[9]);
  EXPECT_FALSE(filter.chara_shibori[0]);
}

}  // namespace
}  // namespace velumen
