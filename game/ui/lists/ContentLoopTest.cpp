/*
 * Runs real lists through the engine and checks which rows are drawn, where they stand and what a
 * touch does to them. `Open` builds a list from a template defined on the spot, fills it with the
 * numbers from 0 and plays some frames. The cells then leave two traces: their names, by which the
 * tests find them on the screen, and `drawn`, the rows in the order of drawing. Taps come back
 * through the cell's button into `tapped`.
 */
#include <gtest/gtest.h>

#include <numeric>

#include "engine/draw/Canvas.h"
#include "engine/lists/Scrollbar.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Player.h"
#include "game/ui/buttons/ButtonUmpire.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/lists/ContentLoop.h"

namespace velumen {

struct NumberCell : LoopContentBase<int> {
  void Init(const Funcs& func) override { Wire(Node().Find<QxButton>()->OnClick, func, 0); }
};

// Works over either direction. The object's name follows the row, so a recycled cell is found
// under its new row and no longer under the old one.
template <class Base>
struct Numbers : Base {
  void ContentSetInfo(LoopContentBase<int>& cell, const int& row) override {
    cell.Node().name = "row" + std::to_string(row);
    drawn.push_back(row);
  }
  std::vector<int> drawn;
};
struct NumbersDown : Numbers<ContentLoopVertical<int>> {};
struct NumbersAcross : Numbers<ContentLoopHorizontal<int>> {};

namespace {

using testing::ElementsAre;

const Registered<NumberCell, NumbersDown, NumbersAcross> registered;

std::vector<int> Rows(int count) {
  std::vector<int> rows(count);
  std::iota(rows.begin(), rows.end(), 0);
  return rows;
}

/// 500 by 500, with lines of two cells, 130 apart.
class ListTest : public EngineFixture {
 protected:
  ListTest() { scene->Add<Canvas>(); }

  template <class List = NumbersDown>
  Ref<List> Open(int rows, const std::string& more = "", const std::string& cell = "NumberCell") {
    Service<Templates>().Define(
        "Tried",
        "<ScrollList size='500' prefabWidth='120' prefabHeight='120' verticalSpace='10' horizontalSpace='10' "
        "horizontalContentCount='2' verticalContentCount='2' with='" +
            TypeName(typeid(List)) + "' " + more + "><Template name='cell'><" + cell +
            " with='Image QxButton' size='120'/></Template></ScrollList>");
    const Ref<List> list = Instantiate<List>("Tried", scene);
    view = list->GetScrollRect();
    list->Init(Rows(rows), {{this, [this](int row) { tapped.push_back(row); }}});
    // `Init` has drawn the first rows already; the tests count only what comes later.
    list->drawn.clear();
    PlayFrames();
    return list;
  }
  static Vec2 At(const std::string& name) { return player::PointOf(player::Find(name)); }

  Ref<ScrollView> view;
  std::vector<int> tapped;
};

TEST_F(ListTest, OnlyTheLinesThatComeInAreDrawn) {
  const Ref<NumbersDown> list = Open(25);
  EXPECT_EQ(list->GetContentsList().size(), 10u);
  const auto drawn_at = [&](float offset) {
    view->SetOffset({0, offset});
    return std::exchange(list->drawn, {});
  };
  EXPECT_THAT(drawn_at(-200), ElementsAre());
  EXPECT_THAT(drawn_at(300), ElementsAre(10, 11, 12, 13));
  EXPECT_THAT(drawn_at(200), ElementsAre(2, 3));
  EXPECT_THAT(drawn_at(5000), ElementsAre(16, 17, 18, 19, 20, 21, 22, 23, 24));
  EXPECT_THROW(player::Find("row15"), std::runtime_error) << "the cell beside the last row is hidden";
  list->RedrawCells();
  EXPECT_THAT(list->drawn, ElementsAre(16, 17, 18, 19, 20, 21, 22, 23, 24));
}

TEST_F(ListTest, EveryRowInViewHasACellInItsPlace) {
  Open(100, "topSpace='100' leftSpace='20'");
  for (const float height : {500.0f, 900.0f}) {
    // The second height is set on a list that is already running, so it has to cover a larger view
    // than the one it started with.
    view->Node().place.SetHeight(height);
    for (float offset = 0; offset < 3000; offset += 137) {
      view->SetOffset({0, offset});
      const int first = std::max(0, static_cast<int>(offset - 100) / 130),
                last = static_cast<int>(offset + height - 100) / 130;
      for (const int line : {first, last}) {
        const Vec2 at = At("row" + std::to_string(line * 2 + 1));
        // The two columns have their middles at -65 and 65; `leftSpace` moves the right one to 85.
        EXPECT_NEAR(at.x, 85, 0.01);
        EXPECT_NEAR(at.y, height / 2 - 160 - 130 * static_cast<float>(line) + offset, 0.01);
      }
    }
  }
}

// An empty list gives its cells no row to be wired for. Refreshing twice afterwards must not wire
// them twice, or one tap would be reported more than once.
TEST_F(ListTest, ACellThatGetsItsFirstRowLateStillCallsBackOnce) {
  const Ref<NumbersDown> list = Open(0);
  list->RefreshInfoList(Rows(3));
  list->RefreshInfoList(Rows(100));
  list->UpdateVerticalScrollbar(41);
  EXPECT_NEAR(At("row41").y, 190, 0.01);
  player::Tap("row43");
  EXPECT_THAT(tapped, ElementsAre(43));
  // No row equals -1, so the search ends past the last row and the list goes to its bottom,
  // position 0.
  list->UpdateVerticalScrollbar(-1);
  EXPECT_NEAR(view->VerticalPosition(), 0, 1e-5);
}

TEST_F(ListTest, ASwipeOverARowFliesOnAndATouchOnlyStopsIt) {
  const Ref<NumbersDown> list = Open(2000);
  player::Drag("row6", {0, 300}, 0.1);
  Play(0.2);
  EXPECT_TRUE(ButtonUmpire::IsEnabled());
  EXPECT_GT(view->Offset().y, 600);
  for (const float y : {0.0f, 60.0f}) {  // one of the two is on a row
    player::Drag({60, -200}, {60, 100}, 0.1);
    Play(0.15);
    player::TapAt({60, y});
    EXPECT_EQ(view->Velocity().y, 0);
    Play(0.4);
  }
  EXPECT_THAT(tapped, ElementsAre());

  const float before = view->Offset().y;
  player::Drag({60, -200}, {60, 100}, 0.1, 0.4);
  Play(1);
  EXPECT_NEAR(view->Offset().y, before + 300, 1) << "a finger that rested throws nothing";

  // New rows must also end the flight, or the list would drift away from the top during the next
  // second.
  player::Drag({60, -200}, {60, 100}, 0.1);
  list->RefreshInfoList(Rows(2000));
  Play(1);
  EXPECT_EQ(view->Offset().y, 0);
}

TEST_F(ListTest, ItSpringsBackFromBothEndsAndThenRests) {
  Open(25);
  player::Drag({0, 200}, {0, -200}, 0.2, 0.3);
  // Position 1 is the top, so anything above it is pulled beyond the edge.
  EXPECT_GT(view->VerticalPosition(), 1.05f);
  Play(1);
  EXPECT_NEAR(view->Offset().y, 0, 0.05);
  player::Drag({0, -240}, {0, 240}, 0.06);
  Play(2);
  // 25 rows make 13 lines; 13 * 130 less the view of 500 leaves 1190 to scroll.
  EXPECT_NEAR(view->Offset().y, 1190, 0.05);
  const auto changes = engine.changes.Count();
  Play(1);
  // A list at rest must change nothing, frame after frame.
  EXPECT_EQ(engine.changes.Count(), changes);
}

TEST_F(ListTest, BarWheelAndCodeAllMoveIt) {
  const Ref<NumbersDown> list = Open(25);
  const Ref<Scrollbar> bar = scene->FindBelow<Scrollbar>();
  Vec2 told;
  view->OnMoved.Add(this, [&](Vec2 position) { told = position; });
  Service<Input>().Wheel({}, -2);
  Play(1);
  EXPECT_NEAR(view->Offset().y, 240, 0.1);
  EXPECT_NEAR(bar->Value(), 1 - 240.0f / 1190, 1e-3);

  player::Drag(At("thumb"), At("thumb") - Vec2{0, 600});
  EXPECT_NEAR(told.y, 0, 1e-5);
  // Moves the content behind the view's back; listeners must still hear of it. 595 is half of
  // 1190, hence 0.5.
  view->Content().place.SetAnchoredY(595);
  PlayFrames();
  EXPECT_NEAR(told.y, 0.5f, 1e-5);

  // Two rows fill a single line, which leaves nothing to scroll.
  list->RefreshInfoList(Rows(2));
  EXPECT_FALSE(bar->Node().IsActive());
}

TEST_F(ListTest, ItAlsoRunsSideways) {
  Open<NumbersAcross>(100, "scrolls='horizontal' topSpace='30'");
  player::Drag({200, 0}, {-190, 0}, 0.2, 0.4);
  EXPECT_NEAR(At("row7").x, -190, 0.01);
  EXPECT_NEAR(At("row7").y, 30, 0.01);
  EXPECT_TRUE(player::CanTouch("row13"));
}

// `Init` fails and the trial cell is destroyed. The later calls must then be harmless and leave no
// child behind.
TEST_F(ListTest, ACellTemplateWithoutACellLeavesAnEmptyList) {
  const Ref<NumbersDown> list = Open(5, "", "Object");
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("contentBasePrefab"));
  list->RefreshInfoList(Rows(9));
  list->UpdateVerticalScrollbar(3);
  EXPECT_EQ(view->Content().ChildCount(), 0u);
}

}  // namespace
}  // namespace velumen
