/*
 * Tries the widgets in a running engine: each test puts objects into the scene, lets time or
 * touches play and reads what then stands there. Templates are either defined on the spot by Open
 * or instantiated by name.
 */
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/particles/Particles.h"
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Player.h"
#include "game/ui/widgets/PauseWindow.h"
#include "sample/SampleBuiltIn.h"

namespace velumen {
namespace {

class WidgetsTest : public EngineFixture {
 protected:
  WidgetsTest() {
    sample::FillBuiltIn();
    scene->Add<Canvas>();
  }
  Ref<Object> Open(std::string_view xml) {
    Service<Templates>().Define("Tried", xml);
    return Instantiate("Tried", scene);
  }
};

TEST_F(WidgetsTest, AFlipBookLingersOnItsFirstPictureAndGoesOnWhereItStopped) {
  const Ref<Object> book = Open(
      "<ParaParaAnimation imgs='dot_on dot_off dot_lit' speed='0.2'><Image "
      "name='render'/></ParaParaAnimation>");
  const Ref<Image> image = book->FindBelow<Image>();
  // The first picture lasts 1 + 0.2 seconds, the others 0.2. So dot_on stands until 1.2, dot_off
  // until 1.4, dot_lit until 1.6 and dot_on again until 2.8; the looks at 1.1, 1.3, 1.5, 1.7 and
  // 2.9 each keep 0.1 away from a change.
  for (const auto& [seconds, shown] :
       {std::pair{1.1, "dot_on"}, {0.2, "dot_off"}, {0.2, "dot_lit"}, {0.2, "dot_on"}, {1.2, "dot_off"}}) {
    Play(seconds);
    EXPECT_EQ(image->GetSprite().Name(), shown);
  }
  EXPECT_GT(image->Node().place.Anchored().y, 0);
  book->SetActive(false);
  Play(1);
  EXPECT_EQ(image->Node().place.Anchored().y, 0);
  book->SetActive(true);
  // No time has played since the switch: the routine shows its picture at once, and `index` had
  // already moved on to 2.
  EXPECT_EQ(image->GetSprite().Name(), "dot_lit");
}

TEST_F(WidgetsTest, TheTrailFollowsTheFingerAndNothingPilesUp) {
  const Ref<Object> effect = Instantiate("QxTapEffectController", scene);
  PlayFrames();
  for (int tap = 0; tap < 5; ++tap) player::TapAt({-200, 0});
  player::Drag({0, 0}, {100, 200}, 0.2, 0.1);
  EXPECT_GT(player::Find("trail")->Find<Particles>()->Count(), 0u);
  Play(1);
  // Bursts last 0.8 seconds and replaced trails 0.45, so after one second the newest trail alone
  // is left.
  ASSERT_EQ(effect->ChildCount(), 1u);
  EXPECT_NEAR(effect->Child("trail")->place.Local().y, 200, 0.01);
}

TEST_F(WidgetsTest, TwoSourcesWithOneSeedFlyAlikeAndAFaderCountsFromItsStart) {
  // Moves the clock on first, or a start time that was never told could pass for a right one.
  Play(2);
  const Ref<Object> pair =
      Open(R"(<Object><Particles name="a" with="ParticleSeedSetter" mainPar="b" burst="1" speed="50 900"/>
                                           <Particles name="b" with="ParticleFader" burst="1" speed="50 900"/></Object>)");
  Play(0.5);
  const Ref<Particles> a = pair->Child("a")->Find<Particles>(), b = pair->Child("b")->Find<Particles>();
  ASSERT_EQ(a->Count(), 1u);
  // With so wide a range of speeds, unlike seeds would hardly give equal bounds.
  EXPECT_EQ(a->GetMesh().Bounds(), b->GetMesh().Bounds());
  EXPECT_NEAR(b->GetMaterial().Number("_GameTime") - b->GetMaterial().Number("_StartTime"), 0.5, 0.01);
}

TEST_F(WidgetsTest, ThePauseWindowGoesWithItsAnswer) {
  const Ref<PauseWindow> window = Instantiate<PauseWindow>(scene);
  bool restarted = false;
  window->Init({}, {this, [&] { restarted = true; }});
  player::Tap("restartButton");
  EXPECT_TRUE(restarted);
  EXPECT_FALSE(window);
}

}  // namespace
}  // namespace velumen
