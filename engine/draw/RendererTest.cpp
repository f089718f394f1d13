/*
 * Opens small templates on a canvas and checks the colours that come out, at screen points counted
 * from the middle with y up. The pictures made here have a red rim and a blue or clear middle, so
 * that stretching, cutting and masking show in where one colour ends. The tests go from single
 * elements through drawing in parts to cameras, replaced textures and shaders. A `Snapshot` holds
 * one moment, so a new one is taken after each change.
 */
#include <cmath>

#include "engine/assets/BuiltIn.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Masks.h"
#include "engine/draw/Material.h"
#include "engine/draw/Renderer.h"
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Snapshot.h"
#include "engine/text/Label.h"
#include "engine/values/Random.h"

namespace velumen {
namespace {

constexpr Color kRed = Color::Hex(0xff0000), kBlue = Color::Hex(0x0000ff), kClear{0, 0, 0, 0};

/// 40 x 40, with a rim of 10 in another colour.
Picture Framed(Color rim, Color middle) {
  Picture picture = PlainPicture(40, 40, rim);
  const Bytes row = PlainPicture(20, 1, middle).pixels;
  // Four bytes make a pixel, so the first row replaced starts at (10 * 40 + 10) * 4 = 1640 and is
  // 80 bytes long. Lengths match, so the picture keeps its size.
  for (int y = 10; y < 30; ++y) picture.pixels.replace((y * 40 + 10) * 4, row.size(), row);
  return picture;
}

// Other names give nothing, which is how the sprite "missing" below comes to have no picture.
std::optional<Picture> TestPicture(std::string_view name) {
  if (name == "plain") return Framed(kRed, kBlue);
  if (name == "hole") return Framed(kRed, kClear);
  if (name != "paper") return std::nullopt;
  Picture paper = Framed(kRed, kBlue);
  paper.slice = {12, 12, 12, 12};
  paper.air = 4;
  return paper;
}

class RendererTest : public EngineFixture {
 protected:
  RendererTest() {
    // `Sprites` keeps the pictures it has found, so this is set before a template can ask for one.
    Service<BuiltIn>().picture = TestPicture;
    scene->Add<Canvas>();
  }
  Ref<Object> Open(std::string_view xml, Ref<Object> parent = nullptr) {
    // Each call defines the same name anew, so only the latest template can be opened by it.
    Service<Templates>().Define("Drawn", xml);
    return Instantiate("Drawn", parent ? parent : scene);
  }
  static void ExpectNear(Color seen, Color wanted) {
    // A tolerance of 0.01 is about two and a half steps of a byte, enough for rounding on the way
    // through several textures.
    for (const auto part : {&Color::r, &Color::g, &Color::b, &Color::a})
      EXPECT_NEAR(seen.*part, wanted.*part, 0.01);
  }
};

// The points lie just on either side of an expected edge. "plain" at size 200 is stretched five
// times, so its blue ends 50 from the middle: 40 is blue, 60 red. "paper" has 4 pixels of air
// outside its size, so its rim ends at 104, and its sliced border is not stretched, so the rim
// begins at 94. The turned clip reaches 50 * 1.41 = 70 along the axes but only 50 along the
// diagonal. Alphas of 0.5 and 0.4 give 0.2 * 255 = 51, which is 0x33.
TEST_F(RendererTest, WhatIsSeenWhere) {
  const std::string red = "#ff0000", blue = "#0000ff", nothing = "#000000";
  const struct {
    std::string xml;
    std::vector<std::pair<Vec2, std::string>> pixels;
  } cases[] = {
      {R"(<Image size="20" anchor="top-left" color="#f00"/>)", {{{-350, 630}, red}, {{-350, -630}, nothing}}},
      {R"(<Image size="20" sprite="missing"/>)", {{{0, 0}, nothing}}},
      {R"(<Image size="200" sprite="plain"/>)", {{{60, 0}, red}, {{40, 0}, blue}}},
      {R"(<Image size="200 80" sprite="plain" keepAspect="true"/>)", {{{35, 0}, red}, {{45, 0}, nothing}}},
      {R"(<Image size="200" sprite="paper"/>)", {{{90, 0}, blue}, {{103, 0}, red}, {{105, 0}, nothing}}},
      {R"(<Image size="100" color="#f00" fillAmount="0.25"/>)", {{{-30, 0}, red}, {{-20, 0}, nothing}}},
      {R"(<Image size="100" color="#f00" fill="top" fillAmount="0.25"/>)",
       {{{0, 30}, red}, {{0, 20}, nothing}}},
      {R"(<Image size="100" color="#f00" fill="clockwise" fillAmount="0.875"/>)",
       {{{20, 20}, red}, {{-20, -20}, red}, {{-40, 20}, red}, {{-20, 40}, nothing}}},
      {R"(<Image size="100" color="#f00" fill="counter-clockwise" fillStart="90" fillAmount="0.25"/>)",
       {{{20, 20}, red}, {{20, -20}, nothing}, {{-20, 20}, nothing}}},
      {R"(<ClipMask size="200 120"><Image size="200" sprite="plain"/></ClipMask>)",
       {{{0, 40}, blue}, {{0, 55}, red}, {{0, 65}, nothing}}},
      {R"(<ClipMask size="100" angle="45" scale="-1 1"><Image size="400" color="#f00"/></ClipMask>)",
       {{{0, 65}, red}, {{45, 45}, nothing}}},
      {R"(<SpriteMask size="200" mask="hole"><Image size="400" color="#00f"/></SpriteMask>)",
       {{{0, 0}, nothing}, {{80, 0}, blue}, {{120, 0}, nothing}}},
      {R"(<SpriteMask size="200" mask="hole"><Image size="400" color="#123456"/></SpriteMask>)",
       {{{80, 0}, "#123456"}}},
      {R"(<CanvasGroup alpha="0.5"><Image size="9" with="CanvasGroup" alpha="0.4"/></CanvasGroup>)",
       {{{0, 0}, "#333333"}}},
      {R"(<Image size="9" color="#f00"><Image size="9" color="#00f" light="true"/></Image>)",
       {{{0, 0}, "#ff00ff"}}},
      {R"(<Image sprite="hole" fillColor="#00f"/>)", {{{15, 0}, blue}, {{0, 0}, nothing}}},
      {R"(<Image sprite="plain" grey="1"><Image sprite="plain" at="50 0" veil="0.8"/></Image>)",
       {{{15, 0}, "#4c4c4c"}, {{50, 0}, "#000033"}}},
      {R"(<WorldSprite sprite="plain" scale="128"/>)", {{{15, 0}, red}, {{25, 0}, nothing}}},
  };
  for (const auto& [xml, pixels] : cases) {
    const Ref<Object> root = Open(xml);
    const Snapshot seen;
    for (const auto& [at, color] : pixels)
      EXPECT_EQ(seen.At(at), color) << xml << " at " << at.x << " " << at.y;
    // The scene is shared by all cases; what stayed would be seen in the next one.
    root->Destroy();
  }
}

TEST_F(RendererTest, AFillAmountIsClampedAndNaNIsEmpty) {
  const Ref<Image> image = scene->AddChild("gauge")->Add<Image>();
  // A kept NaN would fail the comparison below, since NaN equals nothing, not even itself.
  for (const auto [given, kept] : {std::pair{2.0f, 1.0f}, {-1.0f, 0.0f}, {NAN, 0.0f}}) {
    // Starting from the middle each time shows that the given value was taken in, and is not left
    // from the case before.
    image->SetFillAmount(0.5f);
    image->SetFillAmount(given);
    EXPECT_EQ(image->FillAmount(), kept);
  }
}

// Changes a random scene a hundred times and compares the picture drawn in parts with one drawn
// whole. A place that should have been drawn again but was not shows up as a difference.
TEST_F(RendererTest, ChangedRectanglesLookLikeAWholeNewPicture) {
  Service<Screen>().SetPixelScale(0.4f);
  Random random;
  // A fixed seed makes a failing round come back at the next run.
  random.Seed(7);
  const auto number = [&](float reach) { return random.Between(-reach, reach); };
  const char* kinds[] = {R"(<Image size="150" sprite="plain"/>)",
                         R"(<Image size="200 90" sprite="paper" color="#ffffff80"/>)",
                         R"(<Image size="300" sprite="hole" with="ClipMask"/>)",
                         R"(<SpriteMask size="300" mask="hole"/>)",
                         R"(<Image size="500" color="#336699" with="CanvasGroup"/>)",
                         R"(<Label size="200 60" literal="Lv.7" fontSize="50"/>)"};
  std::vector<Ref<Object>> all;
  // Any change can meet any object, so those that need a graphic, a label or a mask do nothing
  // where there is none. The first one is also used to place new objects.
  const std::function<void(Object&)> changes[] = {
      [&](Object& o) { o.place.SetAnchored({number(200), number(300)}); },
      [&](Object& o) { o.place.SetAngle(number(180)); },
      [&](Object& o) { o.place.SetScale(1 + number(0.7f)); },
      [&](Object& o) { o.place.SetHeight(200 + number(150)); },
      [&](Object& o) { o.SetSiblingIndex(random.Range(0, 5)); },
      [&](Object& o) { o.SetActive(!o.IsSwitchedOn()); },
      [&](Object& o) { o.SetParent(scene, Object::Keep::OnScreen); },
      [&](Object& o) { o.ChildCount() == 0 ? o.Destroy() : o.Child(0)->SetSiblingIndex(-1); },
      [&](Object& o) { o.Find<Graphic>() ? o.Find<Graphic>()->SetAlpha(0.5f + number(0.5f)) : void(); },
      [&](Object& o) {
        o.Find<Graphic>() ? o.Find<Graphic>()->SetOrder({.number = random.Range(-1, 2)}) : void();
      },
      [&](Object& o) {
        o.Find<Graphic>() ? o.Find<Graphic>()->GetMaterial().Set(standard::kFlash, 0.5f + number(0.5f))
                          : void();
      },
      [&](Object& o) {
        o.Find<Label>() ? o.Find<Label>()->SetText(std::to_string(random.Range(0, 999))) : void();
      },
      [&](Object& o) {
        o.Find<SpriteMask>() ? o.Find<SpriteMask>()->SetSprite(Service<Sprites>().Find("plain")) : void();
      },
  };

  // A second renderer has its own screen texture and views, so it shares the scene but nothing
  // that was drawn earlier.
  Renderer whole;
  whole.draws_changes_only = false;
  float in_parts = 0, in_all = 0;
  for (int round = 0; round < 100; ++round) {
    // Destroying an object also ends those below it, whose references then test as false.
    std::erase_if(all, [](const Ref<Object>& object) { return !object; });
    while (all.size() < 20) {
      // An even count, zero included, puts the new object into the scene itself, so a parent is
      // never picked from an empty list.
      all.push_back(
          Open(kinds[random.Range(0, std::size(kinds))], all.size() % 2 ? random.Pick(all) : scene));
      changes[0](*all.back());
    }
    for (int times = random.Range(1, 4); times > 0; --times) {
      // An earlier change in this round may have destroyed the object picked.
      if (const Ref<Object> object = random.Pick(all)) changes[random.Range(0, std::size(changes))](*object);
    }
    PlayFrames();
    ASSERT_LE(LargestDifference(Snapshot().picture, whole.TakePicture()), kRounding) << "in round " << round;
    // Read after the snapshot has drawn and before the next `Draw` sets the number back to 0.
    in_parts += Service<Renderer>().PixelsDrawn();
    in_all += whole.PixelsDrawn();
  }
  // Without this, a renderer that drew everything each time would pass as well.
  EXPECT_LT(in_parts, in_all / 2);
}

TEST_F(RendererTest, OnlyWhatChangedIsDrawnAgain) {
  const Ref<Object> root =
      Open(R"(<Image size="fill"><Image size="20"/><Image size="20" at="0 900"/></Image>)");
  Renderer& renderer = Service<Renderer>();
  EXPECT_TRUE(renderer.Draw());
  // The screen ends at 640 above the middle and this child is at 900, so its move touches no
  // pixel.
  root->Child(1)->place.SetAnchoredX(50);
  PlayFrames();
  EXPECT_FALSE(renderer.Draw());
  FadeTo(root->Child(0)->Find<Image>(), 0, 1);
  Play(0.5);
  EXPECT_TRUE(renderer.Draw());
  // Only the fading square is drawn again, at one pixel to a unit, though the image behind it
  // fills the screen.
  EXPECT_EQ(renderer.PixelsDrawn(), 20 * 20);
}

// The first camera films a half-clear model, the second films a panel showing that picture, and
// the screen shows the second's picture over blue. The model covers only the upper half of the
// view, so the lower half has to stay clear all the way.
TEST_F(RendererTest, AlphaComesThroughTwoCameras) {
  const Ref<Object> studio = Open(R"(<Object>
    <Camera name="second" at="-40 0" target="64 64" halfHeight="1"><Image name="panel" size="2"/></Camera>
    <Camera name="first" at="-20 0" target="64 64" halfHeight="1">
      <Image name="model" size="2 1" at="0 0.5" color="#ff000080"/></Camera></Object>)",
                                  engine.Kept());
  const Ref<Camera> first = studio->Child("first")->Find<Camera>(),
                    second = studio->Child("second")->Find<Camera>();
  studio->Child("second/panel")->Find<Image>()->SetTexture(first->Target());
  Open(R"(<Image size="fill" color="#00f"><Image size="100"/></Image>)")
      ->Child(0)
      ->Find<Image>()
      ->SetTexture(second->Target());

  ExpectNear(Snapshot().ColorAt({0, 25}), {0.5f, 0, 0.5f, 1});
  ExpectNear(Snapshot().ColorAt({0, -25}), kBlue);
  // The colour is premultiplied: red is 0x80 at alpha 0x80. Were alpha applied again by the second
  // camera, both would be about 0x40.
  EXPECT_EQ(Snapshot(second->Target()).At({0, 16}), "#80000080");

  const Ref<Image> model = studio->Child("first/model")->Find<Image>();
  model->SetColor(kRed);
  ExpectNear(Snapshot().ColorAt({0, 25}), kRed);
  // A camera that is off is not filmed, so its texture keeps the red model and the new colour
  // changes nothing on the screen.
  first->SetEnabled(false);
  model->SetColor(kBlue);
  EXPECT_FALSE(Service<Renderer>().Draw());
}

TEST_F(RendererTest, ACamerasPictureLooksTheSameFilmedOrDrawnInPlace) {
  const Ref<Object> studio = Open(R"(<Camera at="-20 0" target="64 64" halfHeight="1">
      <Image size="5 1" at="0 0.5" color="#ffffff"/><Image size="1 4" at="0.5 0" color="#00ff00"/></Camera>)",
                                  engine.Kept());
  // The image spans 0 to 200 across and -50 to 50 up, so the point (50, 25) shows (-0.5, 0.5) of
  // the camera's view: the white bar alone. At (150, -25) it is the green one alone.
  const Ref<Image> image =
      Open(R"(<Image size="fill" color="#00f"><Image size="200 100" at="100 0"/></Image>)")
          ->Child(0)
          ->Find<Image>();
  image->SetTexture(studio->Find<Camera>()->Target());
  studio->Find<Camera>()->keeps_picture = false;
  // An alpha of 0.999 is nearer to 1 than the tolerance, so the same colours must come out
  // whichever way the picture is drawn.
  for (const Color tint : {Color{}, kRed, kRed.WithAlpha(0.999f), Color{}.WithAlpha(0.999f)}) {
    image->SetColor(tint);
    const Snapshot seen;
    ExpectNear(seen.ColorAt({50, 25}), tint);
    ExpectNear(seen.ColorAt({150, -25}), Color::Hex(0x00ff00) * tint);
    // The first point is clear within the picture. The others lie outside it, where the bars,
    // longer than the view, would show if they were not cut off.
    for (const Vec2 beside : {Vec2{50, -25}, {-10, 25}, {150, 60}}) ExpectNear(seen.ColorAt(beside), kBlue);
  }
  // The picture fades as one: half green over blue. Fading each bar by itself would leave (0.25,
  // 0.75, 0.5) where they cross.
  image->SetAlpha(0.5f);
  ExpectNear(Snapshot().ColorAt({150, 25}), {0, 0.5f, 0.5f, 1});  // the white does not show through
}

TEST_F(RendererTest, AClearPictureHidesNothingAndCanBeReplaced) {
  Open(R"(<Image size="100" color="#00f"/>)");
  const Ref<Image> image = Open(R"(<Image size="100"/>)")->Find<Image>();
  // A picture may have a size and no pixels. It is then clear, and its size counts at once.
  const Sprite sprite("late", Picture{.width = 40, .height = 20});
  image->SetSprite(sprite);
  EXPECT_EQ(sprite.Size(), (Vec2{40, 20}));
  EXPECT_EQ(Snapshot().At({0, 0}), "#0000ff");
  // The texture is replaced in place, so the image shows the new pixels without being given its
  // sprite again.
  sprite.GetTexture()->Replace(PlainPicture(40, 20, kRed));
  EXPECT_EQ(Snapshot().At({0, 0}), "#ff0000");
  // Going back to clear checks that the blue behind is drawn again, after the opaque red had
  // hidden it.
  sprite.GetTexture()->Replace({.width = 40, .height = 20});
  EXPECT_EQ(Snapshot().At({0, 0}), "#0000ff");
}

// `Size` goes on giving the size asked for, while the pixels held are fewer: here 2000 across
// instead of 4000.
TEST_F(RendererTest, AHugeCameraTextureIsSmallerThanItSays) {
  const SharedTexture target = Texture::ForCamera(4000, 2000);
  EXPECT_EQ(target->Size(), (Vec2{4000, 2000}));
  EXPECT_EQ(Snapshot(target).picture.width, 2000);
}

TEST_F(RendererTest, AFeaturesShaderAndABrokenOne) {
  // `nonsense` is not declared, so this does not compile. The image then appears as if it had no
  // shader, and the error names the culprit.
  Service<Shaders>().Add("wipe", "vec4 Shade(vec2 uv) { return nonsense; }");
  // `step(uv.x, _Move)` is 1 where uv.x is at most `_Move`, so at 0.5 the left half shows
  // `_Other`. On an image 100 wide, x = -10 is uv 0.4 and x = 10 is uv 0.6.
  Service<Shaders>().Add("swap", R"(uniform float _Move; uniform sampler2D _Other;
      vec4 Shade(vec2 uv) { return mix(texture(_MainTex, uv), texture(_Other, uv), step(uv.x, _Move)); })");
  const Ref<Image> image = Open(R"(<Image size="100" sprite="plain" shader="wipe"/>)")->Find<Image>();
  EXPECT_EQ(Snapshot().At({0, 0}), "#0000ff");
  EXPECT_NE(TakeErrors().find("'wipe'"), std::string::npos);

  image->SetMaterial(Material("swap"));
  const auto other = std::make_shared<Texture>(PlainPicture(1, 1, Color::Hex(0x00ff00)));
  image->GetMaterial().Set("_Other", other);
  // Values are looked up from the shader's own uniforms, so a name it does not have is never asked
  // for.
  image->GetMaterial().Set("_Unknown", 3);
  ShadeTo(image, "_Move", 0.5f, 1).Complete();
  EXPECT_EQ(Snapshot().At({-10, 0}), "#00ff00");
  EXPECT_EQ(Snapshot().At({10, 0}), "#0000ff");
  // The new picture has another size too; the material holds the same texture and needs no new
  // `Set`.
  other->Replace(PlainPicture(2, 2, kRed));
  EXPECT_EQ(Snapshot().At({-10, 0}), "#ff0000");
  image->RemoveMaterial();
  EXPECT_EQ(Snapshot().At({-10, 0}), "#0000ff");
}

}  // namespace
}  // namespace velumen
