/*
 * Opens small XML templates in a test scene and checks the results from outside: what a touch
 * hits, where canvases land on the screen, how group changes reach controls, and how long a
 * texture lives. `Open` defines its template under one name each time; `HitsAt` joins the names of
 * the hits, top-most first, so one comparison checks both choice and order.
 */
#include <cmath>

#include "engine/assets/BuiltIn.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Stage.h"
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Snapshot.h"

namespace velumen {
namespace {

class StageTest : public EngineFixture {
 protected:
  Ref<Object> Open(std::string_view xml) {
    Service<Templates>().Define("Stage", xml);
    return Instantiate("Stage", scene);
  }
  static std::string HitsAt(Vec2 point) {
    std::string names;
    for (const Ref<Graphic>& hit : GraphicsAt(point)) names += hit->Node().name;
    return names;
  }
};

TEST_F(StageTest, OneOrderByLayerThenNumberThenTree) {
  const Ref<Object> root = Open(R"(<Object>
    <Canvas canvas="overlay"><Image name="a" size="9"/></Canvas>
    <Canvas layer="UI">
      <Image name="b" size="9" layer="Effects" order="-5"/>
      <Image name="c" size="9" with="Canvas" order="1"><Image name="d" size="9"/></Image>
      <Image name="e" size="9"/> <Image name="f" size="9"/>
    </Canvas>
    <Canvas canvas="world" order="900"><Image name="g" size="9"/></Canvas></Object>)");
  // `b` beats `c` by its layer in spite of order -5, and `g` stays last in spite of 900. `d` comes
  // after its parent `c` in the tree and shares its canvas, so it is hit first.
  EXPECT_EQ(HitsAt({}), "abdcfeg");

  const Ref<Canvas> nested = root->Child(1)->Child("c")->Find<Canvas>();
  EXPECT_EQ(OrderOf(nested->Node()), (Order{Layer::UI, 1}));
  nested->SetOrder({});
  // Without its number, `c` is back in tree order: drawn are c, d, e, f, so the hits read f, e, d,
  // c.
  EXPECT_EQ(HitsAt({}), "abfedcg");
  root->Child(1)->Child("f")->SetSiblingIndex(0);
  root->Child(1)->Child("e")->Destroy();
  EXPECT_EQ(HitsAt({}), "abdcfg");
}

TEST_F(StageTest, WhatAFingerHits) {
  const std::pair<std::string, bool> cases[] = {
      {R"(<Image name="x" size="100" color="#00000000"/>)", true},
      {R"(<Image name="x" size="100" touchable="false"/>)", false},
      {R"(<Image name="x" size="100" scale="0"/>)", false},
      {R"(<Image name="x" size="100" scale="-1 1"/>)", true},
      {R"(<Image name="x" size="100" angle="45"/>)", false},
      {R"(<CanvasGroup alpha="0" interactable="false"><Image name="x" size="100"/></CanvasGroup>)", true},
      {R"(<CanvasGroup takesTouches="false"><Image name="x" size="100" with="CanvasGroup"/></CanvasGroup>)",
       false},
      {R"(<ClipMask size="60"><ClipMask size="200"><Image name="x" size="100"/></ClipMask></ClipMask>)",
       false},
      {R"(<ClipMask size="60"><Image name="x" size="100" with="Canvas" unmasked="true"/></ClipMask>)", true},
  };
  for (const auto& [xml, hit] : cases) {
    const Ref<Object> root = Open("<Canvas>" + xml + "</Canvas>");
    // A square of 100 reaches 50 from the middle and holds this point; the mask of 60 reaches only
    // 30. Turned by 45 degrees, the square holds points with |x| + |y| up to about 70.7, but here
    // the sum is 90.
    EXPECT_EQ(HitsAt({45, 45}), hit ? "x" : "") << xml;
    root->Destroy();
  }
}

TEST_F(StageTest, OnlyAWorldCanvasMovesWithPanAndZoom) {
  const Ref<Object> root = Open(R"(<Object><Camera name="camera"/>
    <Canvas name="scene"><Object anchor="top"/></Canvas>
    <Canvas name="world" canvas="world"><Object at="128 0"/></Canvas>
    <Canvas name="overlay" canvas="overlay"><Object anchor="top"/></Canvas></Object>)");
  const auto expect_at = [&](std::string_view canvas, Vec2 point) {
    const Vec2 seen = ToScreen(*root->Child(canvas)->Child(0));
    EXPECT_NEAR(seen.x, point.x, 0.01) << canvas;
    EXPECT_NEAR(seen.y, point.y, 0.01) << canvas;
  };
  EXPECT_EQ(root->Child("scene")->Child(0)->place.World(), (Vec2{0, 5}));
  root->Child("camera")->place.SetWorld({0.5f, 0});
  Camera::Main()->SetHalfHeight(2.5f);
  expect_at("scene", {0, 640});
  expect_at("overlay", {0, 640});
  // 128 canvas units are 1 world unit, 0.5 from the camera. 640 pixels over a half height of 2.5
  // make 256 a unit, so 128 pixels.
  expect_at("world", {128, 0});

  Service<Screen>().SetTall(true);
  EXPECT_FLOAT_EQ(root->Child("overlay")->place.Scale().x, 1 / 156.0f);
  expect_at("scene", {0, 780});
  // Now it is 780 / 2.5 = 312 pixels a unit, and half of that is 156.
  expect_at("world", {156, 0});
}

TEST_F(StageTest, AGroupThatIsNotInteractableTellsTheControlsInIt) {
  struct Control : Component, CanvasGroup::Listener {
    void OnGroupChanged() override { answers = CanvasGroup::AllowsInteraction(Node()); }
    bool answers = true;
  };
  const Ref<Object> root = Open(R"(<CanvasGroup><CanvasGroup/></CanvasGroup>)");
  const Ref<Control> control = root->Child(0)->Add<Control>();
  // `answers` is written only in `OnGroupChanged`, so both expectations need the news to get past
  // the inner group.
  root->Find<CanvasGroup>()->SetInteractable(false);
  EXPECT_FALSE(control->answers);
  root->Find<CanvasGroup>()->Destroy();
  EXPECT_TRUE(control->answers);
}

TEST_F(StageTest, ASpriteStaysWhileAnybodyShowsIt) {
  Sprite loaded("card", PlainPicture(2, 2, {}));
  // Weak, so that the test itself does not keep the texture alive.
  const std::weak_ptr<Texture> texture = loaded.GetTexture();
  Service<BuiltIn>().picture = [](std::string_view) { return PlainPicture(4, 4, {}); };
  Service<Sprites>().loaded = [&](std::string_view) { return loaded; };
  const Ref<Object> root = Open(R"(<Image sprite="card"/>)");
  const Ref<Object> copy = Copy(*root, scene);
  EXPECT_EQ(root->place.Size(), (Vec2{2, 2}));

  // The lambda holds `loaded` by reference, so from here on it gives an empty sprite and the name
  // falls through to the 4 x 4 picture.
  loaded = {};
  root->Destroy();
  PlayFrames();
  EXPECT_FALSE(texture.expired());
  copy->Find<Image>()->SetSprite("card");
  EXPECT_EQ(copy->Find<Image>()->GetSprite().Size(), (Vec2{4, 4}));
  EXPECT_TRUE(texture.expired());
}

TEST_F(StageTest, ADamagedPictureIsLoggedAndGivesNoSprite) {
  const Bytes pixels(4 * 4 * 4, '\0');
  // 64 bytes are too few for 4 x 5, but they do equal -4 * -4 * 4, so the sign needs a check of
  // its own. Edges of 3 and 3 do not fit into a side of 4.
  for (const Picture& picture : {Picture{4, 5, pixels}, Picture{-4, -4, pixels}, Picture{0, 0, ""},
                                 Picture{4, 4, pixels, {3, 0, 3, 0}}, Picture{4, 4, pixels, {}, NAN}}) {
    EXPECT_FALSE(Sprite("torn", picture));
    EXPECT_NE(TakeErrors().find("'torn'"), std::string::npos);
  }
}

}  // namespace
}  // namespace velumen
