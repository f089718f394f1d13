/*
 * Tests templates from XML text to live objects, with three small components that stand in for
 * real controls. The fixture defines a style and a reusable "Case"; most tests then define "Tried"
 * anew through `Make` and look at the objects that come out. The last test makes no objects and
 * compares the faults that are found instead. `Order`, a service, gathers the names of components
 * as they are built.
 */
#include <gtest/gtest.h>

#include "engine/templates/Link.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"

namespace velumen {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Order {
  std::string built;
};

// Has one of each kind of attribute: an event, a value, a text key and a picture.
struct Knob : Component {
  void ReadTemplate(Attributes& attributes) override {
    attributes.Bind("onTurn", OnTurn);
    attributes.Read("color", color);
    if (const auto key = attributes.TextKey("text")) text = *key;
    // The result is not kept; the call is there so that "sprite" is known and its picture is
    // checked.
    attributes.PictureName("sprite");
  }
  void Build() override { Service<Order>().built += Node().name + " "; }
  void CopyLook(const Component& original) override { text = static_cast<const Knob&>(original).text; }

  Event<> OnTurn;
  Color color;
  std::string text;
};

// `dial` must be found, while `presets` may be empty: a bare `<Radio/>` has exactly one fault.
struct Radio : Component {
  void Build() override { Service<Order>().built += "radio"; }
  void Tune(int to) { station = to; }

  Link<Knob> dial{this, "dial"};
  OptionalLinks<Knob> presets{this, "preset"};
  Setting<float> volume{this, "volume", 5};
  Operation tune{this, "Tune", &Radio::Tune};
  int station = 0;
};

struct Rack : Component {
  TemplateLink unit{this, "unit"};
};

const Registered<Knob, Radio, Rack> registered;

struct TemplateTest : EngineFixture {
  TemplateTest() {
    templates.Define("style",
                     R"(<Look><Values gap="16" red="#ff0000"/><Style name="warm" color="red 0.5"/></Look>)");
    // "$text|PLAIN" falls back to PLAIN if the user of "Case" gives no text, and "lamp" is left
    // out unless `lamp` is given. What is written inside a `<Case>` goes into the object marked as
    // slot.
    templates.Define("Case", R"(
        <Object size="100 50">
          <Knob name="dial" text="$text|PLAIN"/>
          <Knob name="lamp" if="$lamp" text="$lampText"/>
          <Object name="inside" slot="true"/>
        </Object>)");
    // The scene's origin is its centre, so its edges lie at -360 and 360 across and at -640 and
    // 640 up.
    scene->place.SetSize({720, 1280});
  }

  // Replaces the "Tried" of any earlier call, so a test can call this repeatedly.
  Ref<Object> Make(std::string_view xml) {
    templates.Define("Tried", xml);
    return Instantiate("Tried", scene);
  }

  Templates& templates = Service<Templates>();
};

TEST_F(TemplateTest, FillsLinksByNameAndBuildsTheInnerOnesFirst) {
  const Ref<Radio> radio = Make(R"(
      <Radio volume="-gap">
        <Case name="case" text="FM" at="0 gap"><Knob name="preset1" onTurn="Tune 7"/></Case>
        <Knob name="dial" style="warm"><Knob name="preset0"/></Knob>
      </Radio>)")
                               ->Find<Radio>();
  EXPECT_EQ(radio->dial->color, (Color{1, 0, 0, 0.5f})) << "its own dial, not the one inside the case";
  EXPECT_EQ(*radio->volume, -16);
  ASSERT_EQ(radio->presets.size(), 2u);
  // "preset1" stands before "preset0" in the file and deeper in the tree, yet the list follows the
  // numbers.
  EXPECT_EQ(radio->presets[1]->Node().Path(), "Test/Tried/case/inside/preset1");
  radio->presets[1]->OnTurn.Fire();
  EXPECT_EQ(radio->station, 7);
  EXPECT_EQ(radio->Node().Child("case/dial")->Find<Knob>()->text, "FM");
  EXPECT_FALSE(radio->Node().Child("case/lamp"));
  // The case's dial and the knob in its slot come first, then "preset0" before the dial that holds
  // it, and the radio last.
  EXPECT_EQ(Service<Order>().built, "dial preset1 preset0 dial radio");
}

TEST_F(TemplateTest, PlacesByEdges) {
  // For the third case, the width is 720 - 2 * 16 = 688 and the left edge -360 + 16 = -344; the
  // top is 640 - 16 = 624, so the lower edge is 624 - 80 = 544.
  const struct {
    const char* attributes;
    Vec2 lower_left, size;
  } cases[] = {
      {R"(size="100 50" at="10 20")", {-40, -5}, {100, 50}},
      {R"(size="fill" margin="1 2 3 4")", {-359, -636}, {716, 1274}},
      {R"(anchor="top" size="fill 80" margin="gap")", {-344, 544}, {688, 80}},
      {R"(anchor="bottom-right" size="64" margin="gap 8")", {280, -632}, {64, 64}},
      {R"(size="10" tall.size="20")", {-5, -5}, {10, 10}},
  };
  for (const auto& [attributes, lower_left, size] : cases) {
    const Place& place = Make(std::string("<Object ") + attributes + "/>")->place;
    EXPECT_EQ(place.Size(), size) << attributes;
    EXPECT_EQ(place.World() - place.Size() * place.Pivot(), lower_left) << attributes;
  }
  // "Tried" still holds the last case, whose `tall.size` counts only in the tall form: 20 here, 10
  // above.
  EXPECT_EQ(Template(&templates.Get("Tried", true)).Make(scene)->place.Size(), (Vec2{20, 20}));
}

TEST_F(TemplateTest, AnInnerTemplateIsMadeOnlyWhenAskedFor) {
  const Ref<Object> rack = Make(R"(<Rack><Template name="unit"><Knob text="A"/></Template></Rack>)");
  EXPECT_EQ(rack->ChildCount(), 0u);
  EXPECT_EQ(rack->Find<Rack>()->unit.Make<Knob>(rack)->text, "A");
  // The attribute form names a template of its own file instead of one written inside the rack.
  EXPECT_TRUE(Make(R"(<Rack unit="Case"/>)")->Find<Rack>()->unit.Make(scene)->Child("dial"));
}

TEST_F(TemplateTest, ACopyHasTheLookAndItsOwnLinksButNotWhatCodeBound) {
  // The empty object comes first, so the dial is not below the first child.
  const Ref<Radio> radio =
      Make(R"(<Radio><Object/><Object><Knob name="dial" onTurn="Tune 3"/></Object></Radio>)")->Find<Radio>();
  int turns = 0;
  radio->dial->OnTurn.Add(this, [&] { ++turns; });
  radio->dial->text = "changed";
  radio->dial->Node().place.SetAnchored({5, 6});
  const Ref<Radio> copy = Copy(radio->Node(), scene)->Find<Radio>();
  copy->dial->OnTurn.Fire();
  // The copied "Tune 3" reaches the copy's radio, not the original's, and the handler added in
  // code does not run.
  EXPECT_EQ(std::tuple(copy->station, radio->station, turns), std::tuple(3, 0, 0));
  EXPECT_EQ(copy->dial->text, "changed");
  EXPECT_EQ(copy->dial->Node().place.Anchored(), (Vec2{5, 6}));
}

TEST_F(TemplateTest, NamesEachFaultWithItsLine) {
  // `ElementsAre` with one matcher demands exactly one fault for each text, so a follow-up
  // complaint would fail the test too.
  const std::pair<const char*, const char*> cases[] = {
      {"<Object>\n<Radio/></Object>", "Tried:2: the link 'dial' finds no"},
      {R"(<Knob onTurn="Tune 1"/>)", "has the operation 'Tune 1'"},
      {R"(<Knob text="NONE"/>)", "no text NONE"},
      {R"(<Knob tall.sprite="none"/>)", "no picture none"},
      {R"(<Knob colour="red"/>)", "nothing here knows 'colour'"},
      {R"(<Knob color="#123456"/>)", "wants a name"},
      {R"(<Knob color="gap"/>)", "can't be read"},
      {R"(<Knob size="1 2 3"/>)", "does not give 2 numbers"},
      {R"(<Knob style="cold"/>)", "no style 'cold'"},
      {"<Knop/>", "'Knop' is no template"},
      {"<Object><Loop/></Object>", "can't stand in itself"},
      {R"(<Rack><Template name="unit"><Radio/></Template></Rack>)", "the link 'dial'"},
  };
  // Closes a circle with the case that uses `<Loop/>`: "Tried" holds "Loop", which holds "Tried".
  templates.Define("Loop", "<Object><Tried/></Object>");
  // Denies that any text or picture exists, which the cases with NONE and "none" need.
  const auto none = [](std::string_view) { return false; };
  for (const auto& [xml, fault] : cases) {
    templates.Define("Tried", xml);
    EXPECT_THAT(templates.FindFaults("Tried", {none, none}), ElementsAre(HasSubstr(fault))) << xml;
  }
  // Broken XML fails at once in `Define`, whereas the cases above are well formed and get as far
  // as `FindFaults`.
  EXPECT_THROW(templates.Define("Cut", "<Object><Kn"), TemplateError);
}

}  // namespace
}  // namespace velumen
