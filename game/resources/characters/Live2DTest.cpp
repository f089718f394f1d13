/*
 * Runs partners through the real manager and controller on puppet models from the test server, and
 * judges them by pixels, figure parameters and animator state. Make waits for a load to be
 * answered; Play and PlayFrames then move time on before anything is checked. The last two tests
 * need no model and check only the numbers for placing, by file name, character and screen.
 */
#include "engine/assets/Bundle.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/figures/Figure.h"
#include "engine/figures/Liveliness.h"
#include "engine/figures/testing/Puppet.h"
#include "engine/sound/testing/Beep.h"
#include "engine/storage/Compression.h"
#include "engine/testing/Snapshot.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/characters/Live2dPositionController.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using testing::ElementsAre;
using testing::FloatEq;

// Its head is a small square between the eyes.
constexpr const char* kPartner = R"({
  "view": [-360, -340, 720, 1040],
  "parameters": {"ParamAngleX": [-30, 0, 30], "ParamMouthOpenY": [0, 0, 1], "ParamCheek": [0, 0, 1],
                 "ParamTeremimi": [0, 0, 1]},
  "parts": [{"name": "head", "at": [-10, -10, 20, 20]}],
  "poses": {"exp_normal01": {}},
  "motions": {"idle_basic": {"loop": true, "tracks": {"head": [[0], [4]]}},
              "nod": {"tracks": {"head": [[0], [2]]}}, "wink": {"tracks": {"head": [[0], [1]]}},
              "sp_song": {"tracks": {"ParamMouthOpenY": [[0, 0.5], [1, 0.5]]}}}
})";

class Live2DTest : public GameFixture {
 protected:
  Live2DTest() {
    // The names matter: the position test uses them for a grown wizard, a child twin and a grown
    // twin.
    for (const std::string name : {"roland_test", "noen_test", "noen_adult_test"}) {
      server.Serve("/" + name, PackLzma(PuppetBundle(name, kPartner)));
    }
  }

  Ref<Live2DControllerQx> Make(const std::string& file = "roland_test", Vec2 position = {}) {
    // The optional tells an answer of none from no answer yet, so a failed load also ends the
    // wait.
    std::optional<Ref<Live2DControllerQx>> made;
    manager->LoadLive2D(file, scene, position, Live2DScene::home,
                        {this, [&](const Ref<Live2DControllerQx>& partner) { made = partner; }});
    EXPECT_TRUE(PlayUntil([&] { return made.has_value(); }));
    return made.value_or(nullptr);
  }
  static float Value(const Ref<Live2DControllerQx>& partner, std::string_view parameter) {
    return partner->GetFigure()->Parameter(parameter);
  }
  static Ref<Image> ImageOf(const Ref<Live2DControllerQx>& partner) {
    return partner->Node().FindBelow<Image>();
  }

  Ref<Live2DManager> manager = Live2DManager::Instance();
};

TEST_F(Live2DTest, AMissingOrDamagedModelEndsTheWait) {
  // Nothing has been loaded at this point, so building directly must give none, although the
  // server has the model.
  EXPECT_FALSE(manager->GenerateLive2D("roland_test", scene, {}, Live2DScene::home));
  EXPECT_FALSE(Make("nobody_test"));
  // Drops what the missing model logged, so that the check below sees only the errors of the
  // damaged one.
  TakeErrors();
  server.Serve("/broken_test", PackLzma(PuppetBundle("broken_test", "{")));
  EXPECT_FALSE(Make("broken_test"));
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("broken_test"));
}

TEST_F(Live2DTest, EachIsFilmedAloneAndInvisibleUntilFadedIn) {
  const auto left = Make("roland_test", {-200, 0});
  Make("roland_test", {200, 0});
  left->Fade(1, 0.2f);
  Play(0.3);
  const Snapshot seen;
  // The eyes are 185 above a grown model's position, so the red head of the left one is at (-200,
  // 185). The right one was never faded in: its place must look like the empty middle.
  EXPECT_EQ(seen.At({-200, 185}), "#ff0000");
  EXPECT_EQ(seen.At({200, 185}), seen.At({0, 0}));
}

TEST_F(Live2DTest, TheHeadIsInTheMiddleOfItsTouchAreaAlsoEnlarged) {
  using namespace Live2dPositionController;
  struct Case {
    const char* file;
    CharaId chara;
    bool adult;
  };
  for (const auto& [file, chara, adult] : {Case{"roland_test", CharaId::roland, true},
                                           {"noen_test", CharaId::noen, false},
                                           {"noen_adult_test", CharaId::noen, true}}) {
    const auto partner = Make(file);
    partner->Fade(1, 0);
    partner->SetScale(2.2f, 0);
    partner->SetPos({GetKyaraXPos_Resize(chara, adult), GetKyaraYPos_Resize(chara, adult)});
    PlayFrames();
    const TapArea head = GetHeadTapData(chara, adult);
    // For roland the area's y is 185 + 42 = 227, and taking off 42 gives the eyes at 185. Enlarged
    // that is 407, and with the group at -234 the head is looked for at 173, before any shift for
    // a tall screen.
    const Vec2 eyes{head.x, head.y - 42};  // the area takes in the hat
    EXPECT_EQ(Snapshot().At(eyes * 2.2f + Vec2{0, GetKyaraTapAreaYPos(chara, adult)}), "#ff0000") << file;
    // Otherwise its red head could still be in the picture taken for the next case.
    partner->Node().Destroy();
  }
}

TEST_F(Live2DTest, TexturesAreReusedRenumberedAndFollowTheWindow) {
  const auto first = Make(), second = Make();
  // Weak, so that the test can see the texture being freed without keeping it alive itself.
  const std::weak_ptr<Texture> texture = ImageOf(first)->GetSprite().GetTexture();
  first->Node().Destroy();
  const auto third = Make();
  EXPECT_EQ(ImageOf(third)->GetSprite().GetTexture(), texture.lock());
  third->Node().Destroy();
  // Just past the five seconds after which unused textures are released.
  Play(5.1);
  EXPECT_TRUE(texture.expired());

  const auto fourth = Make();
  const SharedTexture of_second = ImageOf(second)->GetSprite().GetTexture();
  second->Node().Destroy();
  // The release above took a texture out of the pool and so moved the others' numbers. The second
  // model must still give back its own: with an old number, the pool would not offer this texture
  // here.
  EXPECT_EQ(manager->GetRenderTexture()->texture, of_second);

  Service<Screen>().SetPixelScale(0.5f);
  PlayFrames(2);
  // Half of 720 by 1280; the fourth model's image must have been given the new texture.
  EXPECT_EQ(ImageOf(fourth)->GetSprite().GetTexture()->Size(), (Vec2{360, 640}));
}

TEST_F(Live2DTest, AFadeInOverrulesTheFadeOutBeforeIt) {
  const auto partner = Make();
  bool faded_out = false;
  partner->Fade(0, 1, Ease::Linear, {this, [&] { faded_out = true; }});
  partner->Fade(1, 0.2f);
  // Longer than the one second of the first fade, whose callback must still come although it no
  // longer switches the model off.
  Play(1.1);
  EXPECT_TRUE(faded_out);
  EXPECT_TRUE(partner->IsActive());
  EXPECT_EQ(ImageOf(partner)->Alpha(), 1);
  partner->Fade(0, 0.2f);
  Play(0.3);
  EXPECT_FALSE(partner->IsActive());
}

TEST_F(Live2DTest, OnlyLaterMotionsAreCrossFaded) {
  const auto partner = Make();
  // Switching off and on makes the next motion the first one again: it becomes Current at once.
  // After a frame has passed, another one goes to Next, as the target of a cross-fade.
  partner->Node().SetActive(false);
  partner->Node().SetActive(true);
  partner->PlayAnimation("nod");
  EXPECT_EQ(partner->GetAnimator()->Current().Name(), "nod");
  PlayFrames();
  partner->PlayAnimation("wink");
  EXPECT_EQ(partner->GetAnimator()->Next().Name(), "wink");
}

TEST_F(Live2DTest, BlinkingComesBackAfterAMotionUnlessItLoopsOrWinks) {
  const auto partner = Make();
  const Influence& blinking = partner->GetFigure()->Node().Find<Liveliness>()->blink.influence;
  for (const std::string motion : {"nod", "wink", "idle_basic"}) {
    partner->PlayAnimation(motion);
    // The nod lasts 2 seconds, so blinking is still off at 1.9 and back at 2.1. The wink is over
    // after 1 second and must keep it off all the same, as must the loop, well beyond its 4
    // seconds.
    Play(1.9);
    EXPECT_FALSE(blinking.IsOn());
    Play(motion == "nod" ? 0.2 : 5);
    EXPECT_EQ(blinking.IsOn(), motion == "nod");
  }
}

TEST_F(Live2DTest, MouthsATextInRealTime) {
  const auto partner = Make();
  EXPECT_THAT(partner->ReadText("……好"), ElementsAre(0, FloatEq(0.4f), FloatEq(0.15f)));
  EXPECT_THAT(partner->ReadText(""), ElementsAre());
  EXPECT_THAT(partner->ReadText("晚安呀、再見"), ElementsAre(FloatEq(0.45f), FloatEq(0.2f), FloatEq(0.3f)));
  engine.time.scale = 1.5f;
  const double start = engine.time.real;
  const auto opens = [&] { return Value(partner, "ParamMouthOpenY") > 0.5f; };
  // The last text's times add up to 0.95 seconds. By game time, at a scale of 1.5, they would be
  // over after 0.63 real seconds, so a mouth that still opens after 0.7 goes by real time.
  ASSERT_TRUE(PlayUntil([&] { return engine.time.real - start > 0.7 && opens(); }, 2));
  Play(0.6);
  EXPECT_FALSE(PlayUntil(opens, 1));

  partner->ReadText("一首很長很長的歌");
  partner->PlayAnimation("sp_song", 0);
  Play(0.3);
  // The motion's track holds the mouth at 0.5 throughout, so exactly this value shows that a
  // motion with a mouth of its own overrules the text.
  EXPECT_EQ(Value(partner, "ParamMouthOpenY"), 0.5f);
}

TEST_F(Live2DTest, TheMouthFollowsAVoiceWhichEndsWithItsSpeaker) {
  server.Serve("/late_beep",
               PackLzma(BundleWriter().Add("late_beep", AssetKind::Sound, Beep(3, 1)).Finish()));
  const auto partner = Make();
  const Sound first = partner->PlayVoice("late_beep");
  Play(0.5);
  // The sound is still silent half a second in and loud a second later, so the mouth must follow
  // its volume and not merely the fact that it plays.
  EXPECT_EQ(Value(partner, "ParamMouthOpenY"), 0);
  Play(1);
  EXPECT_GT(Value(partner, "ParamMouthOpenY"), 0.5f);

  const Sound second = partner->PlayVoice("late_beep");
  EXPECT_TRUE(first.IsOver());
  Play(0.5);
  // The first voice left the mouth open; the new one, silent at its start, must have let it close.
  EXPECT_LT(Value(partner, "ParamMouthOpenY"), 0.01f);
  partner->Node().Destroy();
  EXPECT_TRUE(second.IsOver());
}

TEST_F(Live2DTest, BlushesByName) {
  const auto partner = Make();
  // All run on one partner, so each name must also clear what the one before it set: the unknown
  // name at the end takes away both blushes.
  for (const auto& [name, blush] : {std::pair{"tere_hoppe_on", Vec2{1, 0}},
                                    {"tere_mimi_on", {0, 1}},
                                    {"tere_on", {1, 1}},
                                    {"anything", {0, 0}}}) {
    partner->PlayTere(name);
    Play(0.6);
    EXPECT_EQ((Vec2{Value(partner, "ParamCheek"), Value(partner, "ParamTeremimi")}), blush) << name;
  }
}

TEST_F(Live2DTest, LooksAtTheFingerUntilToldOtherwise) {
  const auto partner = Make();
  Service<Input>().Press(0, {-360, 0});
  Play(0.5);
  // A finger is already down, but it counts only once the look function is added.
  EXPECT_EQ(Value(partner, "ParamAngleX"), 0);
  partner->AddLookFunction();
  Play(0.5);
  EXPECT_LT(Value(partner, "ParamAngleX"), -20);
  partner->RemoveLookFunction();
  Play(0.05);
  // So soon after the removal the head is still turned: it eases back instead of jumping.
  EXPECT_LT(Value(partner, "ParamAngleX"), -10);
  Play(0.5);
  EXPECT_NEAR(Value(partner, "ParamAngleX"), 0, 0.1);
}

using Live2dPositions = EngineFixture;

TEST_F(Live2dPositions, DependOnScreenCharacterAndForm) {
  using enum Live2DScene;
  // One file can differ by screen, as noen_adult_main does between training and cooking, and one
  // character by form.
  for (const auto& [file, scene, offset] : {std::tuple{"noen_main", ikusei, -0.22f},
                                            {"noen_adult_main", ikusei, -0.619f},
                                            {"noen_adult_main", cooking, -0.74f},
                                            {"nora_adult_main", ikusei, -0.635f},
                                            {"urda_feast", cooking, -0.518f},
                                            {"urda_feast", home, -0.4f},
                                            {"nora_main", scenarioCardSelect, -0.25f}}) {
    EXPECT_EQ(Live2DManager::GetLive2DYOffset(Live2DManager::CheckIsChild(file), scene, file), offset)
        << file;
  }
}

TEST_F(Live2dPositions, FallBackOnTheDefaultRowAndShiftOnTallScreens) {
  using namespace Live2dPositionController;
  Service<Screen>().SetTall(true);
  // There is no row for tiko, so this is the default 284.7 plus 63 for the tall screen.
  EXPECT_FLOAT_EQ(GetKyaraYPos(CharaId::tiko, true, "WizardRoomMap"), 347.7f);
  // 10 for a character with a row, less 20 on a tall screen.
  EXPECT_EQ(GetKyaraYPos(CharaId::isetin, true, PhonographName), -10);
  EXPECT_EQ(GetKyaraXPos(CharaId::noen, false, "Home"), 53);
  EXPECT_LT(GetKyaraXPos(CharaId::noen, false, ScenarioCardName), 0);
  EXPECT_EQ(GetKyaraYPos(CharaId::isetin, true, "Nowhere"), 0);
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("Nowhere"));
}

}  // namespace
}  // namespace velumen
