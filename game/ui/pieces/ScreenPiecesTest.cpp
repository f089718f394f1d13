/*
 * Tests the lists, count choosers, fading panels and home windows in the setting of the whole
 * game. `Make` builds a piece whose root is the wanted type, and `From` gives rows of running
 * numbers, so a row's value tells which one it is. Several tests let time run with `Play`, because
 * fades, held buttons and closing windows need it.
 */
#include <numeric>

#include "engine/templates/Templates.h"
#include "game/home/Features.h"
#include "game/testing/GameFixture.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/widgets/CountChooser.h"
#include "game/ui/widgets/FadingPanel.h"

namespace velumen {
namespace {

class ScreenPiecesTest : public GameFixture {
 protected:
  template <class T>
  Ref<T> Make(std::string_view xml) {
    Service<Templates>().Define("Tried", xml);
    return Instantiate<T>("Tried", scene);
  }
  // `From(1000, 90)` gives 1000 to 1089; a count of 0 gives no rows.
  static std::vector<int> From(int first, int count) {
    std::vector<int> rows(count);
    std::iota(rows.begin(), rows.end(), first);
    return rows;
  }
};

// The view is 500 high and a row 100, so five rows fit and the centre of the top one is at 250 -
// 50 = 200. After the jump to row 40 the new rows must keep that place: 1040 is on top and 1042 in
// the middle.
TEST_F(ScreenPiecesTest, AListChangesItsRowsInPlaceAndTellsTheTappedOne) {
  const Ref<CellList> list = Make<CellList>(
      "<CellList size='500' empty='ITEM_BOX_EMPTY'>"
      "<Template name='cell'><QxButton with='Image' size='fill 100'/></Template></CellList>");
  int tapped = 0;
  list->Show<Object>(From(0, 100), [](Object& cell, int row) { cell.name = "row" + std::to_string(row); },
                     {this, [&](int row) { tapped = row; }});
  list->JumpTo(40);
  list->Change(From(1000, 90));
  EXPECT_NEAR(player::PointOf(player::Find("row1040")).y, 200, 0.01);
  EXPECT_EQ(list->CellOf(41)->place.Size(), (Vec2{500, 100}));
  player::Tap("row1042");
  EXPECT_EQ(tapped, 1042);

  // Eight rows are too few for the old offset, so the list moves back to its end, with the last
  // row's centre at -250 + 50 = -200.
  list->Change(From(0, 8));
  EXPECT_NEAR(player::PointOf(player::Find("row7")).y, -200, 0.01);
  // `Find` throws when there is no such object. The line for an empty list may exist only while
  // there are no rows.
  EXPECT_THROW(player::Find("emptyLine"), std::runtime_error);
  list->Change(From(0, 0));
  EXPECT_TRUE(player::Find("emptyLine"));
  EXPECT_FALSE(list->CellOf(3));
}

// The cell is no button itself. A tap on the button inside it still has to tell the row's value,
// 7, and not its position, 0.
TEST_F(ScreenPiecesTest, ARowsButtonIsHeardBesideAPicture) {
  const Ref<CellList> list = Make<CellList>(
      "<CellList size='500'><Template name='cell'><Object size='500 130'>"
      "<PresentItem at='-150 0'/><SmallButton name='buy' text='BUY_BUTTON'/></Object></Template></CellList>");
  int tapped = 0;
  list->Show<Object>(From(7, 1), [](Object&, int) {}, {this, [&](int row) { tapped = row; }});
  player::Tap("buy");
  EXPECT_EQ(tapped, 7);
}

// The second list lies inside the first, in the same markup. Each must take its own template, and
// the outer one must not pick up the inner cell.
TEST_F(ScreenPiecesTest, EachListOfAFileHasItsOwnCell) {
  const Ref<CellList> first = Make<CellList>(
      "<CellList><Template name='cell'><Object size='100'/></Template>"
      "<CellList name='second'><Template name='cell'><Object size='50'/></Template></CellList></CellList>");
  const Ref<CellList> second = player::Find("second")->Find<CellList>();
  for (const Ref<CellList>& list : {first, second}) list->Show<Object>(From(0, 1), [](Object&, int) {});
  EXPECT_EQ(first->CellOf(0)->place.Size().x, 100);
  EXPECT_EQ(second->CellOf(0)->place.Size().x, 50);
}

// From 1, plus gives 2, plus ten would give 12 and is held at 8, and minus gives 7. A range whose
// end lies below its start, 1 to 0, leaves the start, 1.
TEST_F(ScreenPiecesTest, ACountStaysInItsRange) {
  const Ref<CountChooser> count = Make<CountChooser>("<CountChooser tens='true'/>");
  std::vector<int> told;
  count->OnChanged.Add(this, [&] { told.push_back(count->Value()); });
  count->SetRange(1, 8);
  for (const char* button : {"plus", "plusTen", "minus"}) {
    player::Tap(button);
    Play(0.4);
  }
  count->SetRange(1, 0);
  EXPECT_THAT(told, testing::ElementsAre(2, 8, 7, 1));

  count->SetRange(1, 5);
  // Held for a second, plus runs up to 5 and is switched off there with the finger still on it.
  // The tap on minus must then count once, to 4.
  player::Hold("plus", 1);
  Play(0.4);
  player::Tap("minus");
  EXPECT_EQ(count->Value(), 4) << "a button that went out under the finger holds no other";
}

// The fade in begins before the fade out is over. The first callback still comes, and before the
// second, so whoever waits for it is not left hanging.
TEST_F(ScreenPiecesTest, AnOvertakenFadeStillCallsBack) {
  const Ref<FadingPanel> panel = Make<FadingPanel>("<FadingPanel/>");
  std::string heard;
  panel->FadeOut({this, [&] { heard += "out "; }});
  Play(0.1);
  panel->FadeIn({this, [&] { heard += "in"; }});
  Play(0.3);
  EXPECT_EQ(heard, "out in");
  EXPECT_TRUE(panel->IsShown());
  panel->FadeOut();
  Play(0.3);
  // A fade out that runs to its end switches the panel's object off.
  EXPECT_FALSE(panel->Node().IsActive());
}

TEST_F(ScreenPiecesTest, HomeOpensAPlainWindowAndHearsOnceThatItHasGone) {
  Service<Templates>().Define("Tried", "<ScreenFrame with='QxWindow' onBack='Dismiss'/>");
  int closed = 0;
  const Ref<HomeGameWindow> window = OpenHomeWindow("Tried", scene, {this, [&] { ++closed; }});
  Play(0.2);
  player::Tap("backButton");
  // The window is already on its way out after the back button. Closing it again must not bring a
  // second callback, and the reference is empty once the window is gone.
  window->Close();
  Play(0.2);
  EXPECT_EQ(closed, 1);
  EXPECT_FALSE(window);
}

}  // namespace
}  // namespace velumen
