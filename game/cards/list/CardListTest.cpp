/*
 * Plays through the inventory as a player would, by taps, drags and typed text, and checks what
 * the list shows and what the server is sent. The fixture opens the inventory on 40 held cards and
 * stands in for the server, whose refusals a test can order beforehand. The cases cover filters
 * and sorting, buying room, the lock and lend marks in the details, and the picture viewer with
 * its gestures.
 */
#include "engine/text/Keyboard.h"
#include "game/cards/detail/ShowCardShosai.h"
#include "game/cards/testing/CardsFixture.h"
#include "game/core/requests/ErrorManager.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/ui/lists/CellList.h"
#include "game/workbench/Books.h"

namespace velumen {
namespace {

class CardListTest : public CardsFixture {
 protected:
  // Reads the rows that the list holds, in their order, rather than the cells on the screen, so
  // cards that are scrolled out of sight count too.
  static std::vector<int> Listed() {
    std::vector<int> row_ids;
    for (const auto& row : player::Find("cards")->Find<CellList>()->Rows<IkuseiCardInfo>())
      row_ids.push_back(row.rowId);
    return row_ids;
  }
};

TEST_F(CardListTest, AFilterCountsOnceConfirmedAndIsKeptForItsView) {
  OpenInventory();
  // The cancelled choice is dropped with its window, which is why "rarity3" has to be tapped again
  // below.
  TapEach({"refineButton", "rarity3", "cancel"});
  EXPECT_EQ(Listed().size(), 40u);

  TapEach({"refineButton", "rarity3", "tab1", "sort4", "confirm"});
  EXPECT_EQ(Listed(), (std::vector{1011, 1010, 1034, 1037}));
  TapEach({"sortDirectionButton"});
  EXPECT_EQ(Listed().front(), 1037);

  player::PressKey(Key::Back);
  Play(0.5);
  EXPECT_EQ(closings, 1);
  // Another view has a filter of its own, so the check is off there. Coming back to the inventory
  // brings back both the filter and the reversed order.
  IkuData().InitPartyWakare();
  EXPECT_FALSE(DataManager::shibori_info().shibori_check);
  OpenInventory();
  EXPECT_EQ(Listed(), (std::vector{1037, 1034, 1010, 1011}));
}

TEST_F(CardListTest, AWordThatNoSkillHasLeavesALineThatSaysSo) {
  OpenInventory();
  TapEach({"refineButton"});
  player::Drag({0, -200}, {0, 500}, 0.3, 0.2);
  Play(0.5);
  TapEach({"skillButton", "freeWord"});
  Service<Keyboard>().Type("zzz");
  TapEach({"confirm", "confirm"});
  EXPECT_TRUE(Listed().empty());
  // With a filter set, an empty list shows "noMatch" and not "noCards".
  EXPECT_TRUE(player::Find("noMatch"));

  TapEach({"refineButton", "reset", "confirm"});
  EXPECT_EQ(Listed().size(), 40u);
}

TEST_F(CardListTest, RoomIsPaidWithFreeStonesFirst) {
  OpenInventory();
  // The window starts at one step of 5 and "plus" adds another, so 160 becomes 170.
  TapEach({"expandButton", "plus", "expand"});
  EXPECT_EQ(TextOf("result1"), "170");
  TapEach({"done"});
  EXPECT_EQ(TextOf("cardCount"), "40/170");
  EXPECT_EQ(Held(2), 3258);
  EXPECT_EQ(BooksDisagree(server), "");

  // One stone of each kind is left, two in all. From 170 the first "plus" reaches two steps, 180;
  // the second is aimed at by its position and must change nothing.
  DataManager::my_item().SetItemCount(ItemID{2}, 1);
  DataManager::my_item().SetItemCount(ItemID{3}, 1);
  TapEach({"expandButton", "plus"});
  player::TapAt(player::PointOf(player::Find("plus")));
  EXPECT_EQ(TextOf("room1"), "180") << "two stones buy two steps";
  EXPECT_EQ(TextOf("stones1"), "0");
}

TEST_F(CardListTest, LessThanAStepOfRoomCannotBeBought) {
  // The most is 800, so only 3 places are left, fewer than the 5 of one step.
  DataManager::main_info().max_character_cards = 797;
  OpenInventory();
  TapEach({"expandButton"});
  player::TapAt(player::PointOf(player::Find("expand")));
  Play(0.5);
  EXPECT_TRUE(server.Requests("game/trainingCardSlotAdd").empty());
}

TEST_F(CardListTest, NoStoneIsTakenForRoomBeyondTheMost) {
  // The window starts at 795 and the first "plus" reaches 800; the second must not go past it,
  // however many stones are left.
  DataManager::main_info().max_character_cards = 790;
  OpenInventory();
  TapEach({"expandButton", "plus"});
  player::TapAt(player::PointOf(player::Find("plus")));
  Play(0.5);
  EXPECT_EQ(TextOf("room1"), "800");
}

TEST_F(CardListTest, TheDetailsSendALockWhenTheyCloseAndKeepItIfThatFails) {
  OpenInventory();
  // Details that were opened and closed without a change send nothing.
  TapEach({"card1040", "backButton"});
  EXPECT_TRUE(server.Requests("game/trainingPartyUpdate").empty());

  TapEach({"card1040", "lock", "lend"});
  // The refusal must be ordered before the tap on "backButton", because closing is what sends the
  // request.
  Refuse("game/trainingPartyUpdate");
  TapEach({"backButton"});
  EXPECT_EQ(DialogCount(), 1);
  EXPECT_TRUE(player::Find("lock")) << "it stays open";
  ErrorManager::Instance()->CloseAllErrorWin();
  Play(0.5);

  // The lock and the lending were not lost with the refusal: the second try sends both, and then
  // the details close.
  TapEach({"backButton"});
  const Json body = LastBody("game/trainingPartyUpdate");
  EXPECT_TRUE(body["card_flags"][0].Get<bool>("lock"));
  EXPECT_EQ(body.Get<int>("lend_card_id"), 1040);
  EXPECT_TRUE(player::CanTouch("refineButton"));
}

TEST_F(CardListTest, AnOwnCardMovesInTheViewerUntilTheNextTap) {
  for (const auto& [card, motion] : {std::pair{184, "picture/still/film"}, {14, "picture/still/effect"}}) {
    DataManager::ShowCardShosai({.card_id = CardId{card}, .is_own = true});
    Play(1);
    TapEach({"pictureButton", "PartnerCardPinch"});
    // The reference is kept past the closing, since a `Ref` tests false once its object is gone.
    const Ref<Object> viewer = player::Find("PartnerCardPinch");
    EXPECT_TRUE(viewer->Child(motion)) << motion;
    // This tap only ends the motion. The next one closes the viewer, and "backButton" then closes
    // the details, so the second card starts from an empty scene.
    TapEach({"PartnerCardPinch"});
    EXPECT_FALSE(viewer->Child(motion));
    TapEach({"PartnerCardPinch", "backButton"});
    EXPECT_FALSE(viewer);
  }
}

TEST_F(CardListTest, TheViewerTakesADragForNoTap) {
  OpenInventory();
  TapEach({"card1040", "pictureButton", "PartnerCardPinch"});
  const Ref<Object> viewer = player::Find("PartnerCardPinch"), picture = viewer->Child("picture");
  player::Drag({0, 0}, {200, 0});
  EXPECT_EQ(picture->place.Anchored().x, 0) << "it is no wider than the screen";
  // The wheel enlarges the picture to twice its size. The drag then covers 600 units, but the
  // picture stops at 360, where its edge is reached.
  Service<Input>().Wheel({}, 30);
  player::Drag({-300, 0}, {300, 0});
  Play(0.5);
  EXPECT_EQ(picture->place.Scale().x, 2);
  EXPECT_EQ(picture->place.Anchored().x, 360);

  player::TapAt({});
  Play(0.5);
  EXPECT_FALSE(viewer);
  // The viewer must take multi-touch back when it goes, or it would stay on for the rest of the
  // game.
  EXPECT_FALSE(Service<Input>().IsMultiTouch());
}

TEST_F(CardListTest, APinchWithOneFingerAtRestOnlyZooms) {
  OpenInventory();
  TapEach({"card1040", "pictureButton", "PartnerCardPinch"});
  const Place& picture = player::Find("PartnerCardPinch")->Child("picture")->place;
  // Zoomed in a little first, the picture has room to slide, so an x of 0 at the end shows that
  // the pinch did not move it.
  Service<Input>().Wheel({}, 5);
  Play(0.1);
  const float before = picture.Scale().x;
  Input& input = Service<Input>();
  input.Press(0, {-100, 0}), input.Press(1, {100, 0});
  PlayFrames(2);
  // Finger 0 rests at -100 while finger 1 goes from 100 to 220, so their distance grows from 200
  // to about 322.
  for (const float x : {140, 180, 220}) input.Move(1, {x, 40}), PlayFrames();
  input.Release(1, {220, 40});
  PlayFrames(2);
  input.Release(0, {-100, 0});
  Play(0.5);
  EXPECT_GT(picture.Scale().x, before);
  EXPECT_EQ(picture.Anchored().x, 0);
  EXPECT_TRUE(player::CanTouch("PartnerCardPinch")) << "no finger has tapped";
}

}  // namespace
}  // namespace velumen
