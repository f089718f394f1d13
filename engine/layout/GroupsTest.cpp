/*
 * Checks rows, columns and grids by the places and sizes they give their children, built in code
 * or from templates. No test waits for a frame: reading a place is enough to see the layout that
 * the calls before it brought about. The expected local places run from the centre of the parent
 * to the centre of the child, with y upwards.
 */
#include <cmath>

#include "engine/layout/Groups.h"
#include "engine/layout/Lift.h"
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"

namespace velumen {
namespace {

/// 600 wide in one line; a line is 40 high.
struct Words : Component, HasPreferredSize {
  float PreferredWidth() const override { return 600; }
  float PreferredHeight(float width) const override { return 40 * std::ceil(600 / std::max(width, 1.0f)); }
};

class GroupsTest : public EngineFixture {
 protected:
  static Ref<Object> Box(const Ref<Object>& parent, Vec2 size = {100, 50}) {
    const Ref<Object> box = parent->AddChild("box");
    box->place.SetSize(size);
    return box;
  }
  Ref<Object> Open(std::string_view xml) {
    Service<Templates>().Define("Group", xml);
    return Instantiate("Group", scene);
  }
  Ref<Object> holder = Box(scene, {400, 200});
};

TEST_F(GroupsTest, ARowFollowsEveryChangeWithinTheCall) {
  const Ref<Row> row = holder->Add<Row>();
  const Ref<Object> a = Box(holder), b = Box(holder), c = Box(holder);
  row->SetSpacing(10);
  // The line takes 320 of 400, so it starts at 40; c starts at 260, and its centre lies 310 - 200
  // = 110 from the middle.
  EXPECT_EQ(c->place.Local(), (Vec2{110, 0}));
  b->SetActive(false);
  EXPECT_EQ(c->place.Local(), (Vec2{55, 0}));
  c->Add<LayoutItem>()->SetGrow(1);
  EXPECT_EQ(c->place.Size().x, 290);

  row->SetEnabled(false);
  const Vec2 before = c->place.Local();
  a->Destroy();
  EXPECT_EQ(c->place.Local(), before);
}

TEST_F(GroupsTest, ARowGathersItsChildrenInsideItsPadding) {
  const Ref<Object> row = Open(R"(<Row size="400 200" padding="20 5 0 0" gather="top-left"/>)");
  // The padding counts from the left and top edges: -200 + 20 + 50 = -130 and 100 - 5 - 25 = 70.
  EXPECT_EQ(Box(row)->place.Local(), (Vec2{-130, 70}));
}

TEST_F(GroupsTest, WidthsGoDownAndHeightsComeBackUp) {
  const Ref<Object> column = Open(R"(<Column size="400 200" stretch="true" fit="height">
    <Column size="100 50" stretch="true" fit="height"><Object size="100 50"/></Column>
    <Object size="100 50"/>
  </Column>)");
  const Ref<Object> text = column->Child(0)->Child(0), below = column->Child(1);
  text->Add<Words>();
  text->Add<Fit>(Axes::Height);
  // At a width of 400 the words need two lines of 40, at 200 they need three.
  EXPECT_EQ(column->place.Size().y, 80 + 50);
  column->place.SetWidth(200);
  EXPECT_EQ(column->place.Size().y, 120 + 50);
  EXPECT_EQ(below->place.Local().y, -60);
}

TEST_F(GroupsTest, AGridWrapsAndGrows) {
  const Ref<Object> grid = Open(R"(<Grid size="400 200" spacing="50 10" fit="height"/>)");
  for (int i = 0; i < 4; ++i) Box(grid);
  // Three columns fit, so the fourth cell opens a second line; its centre is 160 below the top of
  // a grid that is 210 high.
  EXPECT_EQ(grid->Child(3)->place.Local(), (Vec2{-150, -55}));
  grid->Find<Grid>()->SetColumns(1);
  EXPECT_EQ(grid->place.Size().y, 430);
}

TEST_F(GroupsTest, ALiftedControlKeepsItsSlot) {
  holder->Add<Row>();
  holder->place.SetScale(2);
  const Ref<Object> a = Box(holder), b = Box(holder), c = Box(holder), curtain = Box(scene);
  const auto places = [&] { return std::vector{a->place.World(), b->place.World(), c->place.World()}; };
  const std::vector<Vec2> before = places();
  Lift(a, curtain);
  EXPECT_EQ(a->Parent(), curtain);
  EXPECT_EQ(places(), before);
  PutBack(a);
  EXPECT_EQ(places(), before);
  EXPECT_EQ(holder->Children(), (std::vector{a, b, c}));
  EXPECT_EQ(a->place.Scale(), (Vec2{1, 1}));

  Lift(b, curtain);
  holder->Destroy();
  // The row that b came from is gone, so putting it back destroys it.
  PutBack(b);
  EXPECT_FALSE(b);
}

}  // namespace
}  // namespace velumen
