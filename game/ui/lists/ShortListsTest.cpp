/*
 * Checks how a short list affects what is around it: a sheet that shrinks to its rows, and a
 * picture at the foot that gives way to them. Each test shows several row counts on the same
 * sheet, so growing and shrinking both follow from an earlier state.
 */
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

/// A sheet, 600 by 900, with a list that keeps 100 from its top and foot. Rows are 100 high.
class ShortListTest : public EngineFixture {
 protected:
  Ref<Object> SheetWith(const std::string& more) {
    scene->Add<Canvas>();
    Service<Templates>().Define(
        "Tried", "<Image size='600 900'><CellList name='list' size='fill' margin='0 100' " + more +
                     "><Template name='cell'><Object size='500 100'/></Template>"
                     "</CellList></Image>");
    return Instantiate("Tried", scene);
  }
  void Show(const Ref<Object>& sheet, int rows) {
    // Only the number of rows matters here, so the cells draw nothing.
    sheet->FindBelow<CellList>()->Show<Object>(std::vector<int>(rows), [](Object&, int) {});
    Play(0.1);
  }
};

TEST_F(ShortListTest, SheetIsAsHighAsItsRows) {
  const Ref<Object> sheet = SheetWith("with='SnugSheet' least='300'");
  // The height is 100 a row plus 200 of margins, kept between 300 and 900: 3 rows give 500, 50
  // stop at 900, and none would give 200 but stop at 300.
  for (const auto& [rows, height] : {std::pair{3, 500}, {50, 900}, {5, 700}, {0, 300}}) {
    Show(sheet, rows);
    EXPECT_EQ(sheet->place.Size().y, height) << rows << " rows";
  }
}

TEST_F(ShortListTest, FootStandsOnlyWhereRowsLeaveItRoom) {
  const Ref<Object> sheet = SheetWith("foot='list_foot'");
  // The list is 700 high. Three rows leave 400, enough for the foot and its air; five leave 200,
  // which is not.
  for (const auto& [rows, stands] : {std::pair{3, true}, {5, false}, {50, false}, {0, true}}) {
    Show(sheet, rows);
    EXPECT_EQ(sheet->Child("list")->Child(0)->Find<Image>()->IsEnabled(), stands) << rows << " rows";
  }
}

}  // namespace
}  // namespace velumen
