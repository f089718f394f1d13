/*
 * Tests sliders, toggle groups, dropdowns, tabs and buttons as a player meets them, through taps,
 * drags and holds. `Open` builds a piece from a scrap of markup and plays frames before the test
 * touches it. `Listen` writes what an event tells into `told`, with whether code or a finger made
 * the change, and the tests compare that record as a whole, so one event too many also fails them.
 */
#include <gtest/gtest.h>

#include "engine/controls/Slider.h"
#include "engine/controls/Toggle.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/lists/ScrollView.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Player.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/widgets/DropDownExtention.h"
#include "sample/SampleBuiltIn.h"

namespace velumen {
namespace {

using testing::ElementsAre;
using testing::Pair;

class PiecesTest : public EngineFixture {
 protected:
  PiecesTest() {
    sample::FillBuiltIn();
    scene->Add<Canvas>();
  }
  template <class T>
  Ref<T> Open(std::string_view xml) {
    // Each test defines the same name anew. The `T` looked for may be the root of the markup
    // itself, like the toggle group, or lie deeper, like the slider in its list.
    Service<Templates>().Define("Tried", xml);
    const Ref<T> opened = Instantiate("Tried", scene)->FindBelow<T>();
    PlayFrames();
    return opened;
  }
  template <class Value>
  void Listen(Event<Value, ChangedBy>& event) {
    // Values become ints so that one record serves sliders and choices alike.
    event.Add(this, [this](Value value, ChangedBy by) { told.emplace_back(static_cast<int>(value), by); });
  }

  std::vector<std::pair<int, ChangedBy>> told;
};

// The -3 is held at 0, where the slider already stands, so nothing is told. 3.2 is rounded to 3. A
// tap in the middle of 0 to 4 gives 2, and the knob pulled left passes 1 on its way to 0. The last
// drag goes up or down, so it moves the list and not the slider.
TEST_F(PiecesTest, ASliderTellsOnlyChangesAndLeavesUpAndDownToItsList) {
  const Ref<Slider> slider = Open<Slider>(
      "<ScrollList stretch='false'><Slider name='s' max='4' whole='true'/><Object size='900'/></ScrollList>");
  Listen(slider->OnChanged);
  slider->SetValue(-3);
  slider->SetValue(3.2f);
  player::Tap("s");
  player::Drag("knob", {-300, 0});
  player::Drag("s", {0, 100});
  EXPECT_THAT(told, ElementsAre(Pair(3, ChangedBy::Code), Pair(2, ChangedBy::Finger),
                                Pair(1, ChangedBy::Finger), Pair(0, ChangedBy::Finger)));
  EXPECT_GT(scene->FindBelow<ScrollView>()->Offset().y, 50);
}

// The tap on `a` is not told, for `a` is on already. Choosing `b` switches `a` off without an
// event of its own.
TEST_F(PiecesTest, OfAGroupOneIsOn) {
  const Ref<ToggleGroup> group = Open<ToggleGroup>(
      "<Row with='ToggleGroup'><RadioButton name='a' isOn='true'/><RadioButton name='b'/></Row>");
  Listen(group->OnChosen);
  player::Tap("a");
  player::Tap("b");
  EXPECT_FALSE(group->Toggles()[0]->IsOn());
  group->Choose(0);
  EXPECT_THAT(told, ElementsAre(Pair(1, ChangedBy::Finger), Pair(0, ChangedBy::Code)));
}

TEST_F(PiecesTest, ADropDownOpensAtItsValueAndClosesHoweverItIsLeft) {
  const Ref<DropDownExtention> drop =
      Open<DropDownExtention>("<DropdownFace name='drop' with='DropDownExtention' anchor='bottom'/>");
  std::vector<std::string> days;
  for (int day = 1; day <= 31; ++day) days.push_back("day" + std::to_string(day));
  drop->SetOptions(days);
  drop->SetValue(20);
  Listen(drop->OnChanged);
  int opened = 0, closed = 0;
  drop->Init({this, [&] { ++opened; }}, {this, [&] { ++closed; }});

  // Value 20 is `day21`, so the first choice changes nothing and is not told, yet the list closes.
  // `day26` is told as 25.
  for (const char* choice : {"day21", "day26"}) {
    player::Tap("drop");
    player::Tap(choice);
  }
  player::Tap("drop");
  // A tap beside the open list is the third way to close it, and it counts like the others.
  player::TapAt({0, 600});
  EXPECT_FALSE(drop->IsOpen());
  EXPECT_EQ(std::pair(opened, closed), std::pair(3, 3));

  // Only three options are left, so value 25 falls back to the last one, 2, and that is told as a
  // change by code.
  days.resize(3);
  drop->SetOptions(days);
  EXPECT_EQ(drop->Caption(), "day3");
  EXPECT_THAT(told, ElementsAre(Pair(25, ChangedBy::Finger), Pair(2, ChangedBy::Code)));
  // Destroyed while open, the dropdown must take its opened list along, or the scene would keep a
  // child.
  player::Tap("drop");
  drop->Node().Destroy();
  EXPECT_EQ(scene->ChildCount(), 0u);
}

TEST_F(PiecesTest, ATabChangesItsPaperAndKeepsItsSize) {
  const Ref<QxTabButton> tab = Open<QxTabButton>("<Tab size='200 64'/>");
  const Color unlit = tab->Node().FindBelow<Label>()->GetColor();
  tab->SetTab(true);
  EXPECT_EQ(tab->Node().Find<Image>()->GetSprite().Name(), "tab_on");
  EXPECT_NE(tab->Node().FindBelow<Label>()->GetColor(), unlit);
  EXPECT_EQ(tab->Node().place.Size().x, 200);
}

TEST_F(PiecesTest, AButtonIsLitWhileHeldButKeepsAPictureThatItsClickGaveIt) {
  const Ref<Image> image = Open<Image>("<MainButton name='b'/>");
  player::Hold("b", 0.2);
  EXPECT_EQ(image->GetSprite().Name(), "button_main_down");
  // The lit picture outlasts the finger a little, so time has to pass before the plain one is
  // back.
  Play(0.35);
  EXPECT_EQ(image->GetSprite().Name(), "button_main");
  player::Tap("b");
  // Set while the button is still lit from the tap. When the light goes out, it must not put
  // `button_main` over this picture.
  image->SetSprite("button_off");
  Play(0.35);
  EXPECT_EQ(image->GetSprite().Name(), "button_off");
}

}  // namespace
}  // namespace velumen
