/*
 * Plays small effects made from templates and checks their counts, ends, positions and colours
 * against numbers that follow from the attributes. Each test defines its XML under one template
 * name and instantiates it in a scene with a canvas.
 */
#include "engine/draw/Canvas.h"
#include "engine/particles/ParticleEffect.h"
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Snapshot.h"

namespace velumen {
namespace {

class ParticlesTest : public EngineFixture {
 protected:
  Ref<Object> Open(std::string_view xml) {
    if (!scene->Find<Canvas>()) scene->Add<Canvas>();
    Service<Templates>().Define("Effect", xml);
    return Instantiate("Effect", scene);
  }
  Ref<Particles> OpenSource(std::string_view xml) { return Open(xml)->Find<Particles>(); }
};

TEST_F(ParticlesTest, RateBurstAndDelayDoNotDependOnTheFrameRate) {
  for (const double frame : {0.1, 1.0 / 60}) {
    const auto source = OpenSource(R"(<Particles delay="0.5" duration="1" rate="8" burst="5" life="9"/>)");
    engine.Play(0.4, frame);
    EXPECT_EQ(source->Count(), 0);
    engine.Play(1.4, frame);
    // At 1.8 seconds the cycles have run for 1.3: two bursts of 5, and 8 * 1.3 = 10.4, so 10 from
    // the rate.
    EXPECT_EQ(source->Count(), 2 * 5 + 10);
  }
}

TEST_F(ParticlesTest, WithoutLoopingTheCycleFinishesAndTheObjectGoesWithItsLastParticle) {
  const Ref<Object> root = Open(R"(<Particles rate="20" life="0.2" atEnd="destroy">
                                     <Particles delay="0.5" burst="1" life="2"/></Particles>)");
  const ParticleEffect effect(root);
  EXPECT_EQ(effect.Duration(), 1.5f);
  Play(1.2);
  effect.SetLooping(false);
  // Now at 1.9. The root's second cycle runs until 2, while the child's first ended at 1.5 and was
  // its last.
  Play(0.7);
  EXPECT_TRUE(root->Find<Particles>()->IsEmitting());
  Play(0.5);
  ASSERT_TRUE(root) << "the child's particle lives until 2.5";
  EXPECT_FALSE(root->Find<Particles>()->IsAlive());
  Play(0.2);
  EXPECT_FALSE(root);
}

TEST_F(ParticlesTest, StopLetsThemLiveOnAndPauseKeepsThem) {
  const auto source = OpenSource(R"(<Particles rate="10" life="1" prewarm="true"/>)");
  PlayFrames();
  // Prewarming plays one life of 1 second at rate 10.
  EXPECT_EQ(source->Count(), 10);
  source->Pause();
  Play(3);
  EXPECT_EQ(source->Count(), 10);
  source->Play();
  source->Stop();
  Play(0.5);
  // With no more births, those that were older than half a second have died.
  EXPECT_EQ(source->Count(), 5);
  Play(0.6);
  EXPECT_FALSE(source->IsAlive());
}

TEST_F(ParticlesTest, HoldsItsLastFrame) {
  const auto source =
      OpenSource(R"(<Particles looping="false" atEnd="hold" burst="1" speed="100" direction="0"/>)");
  Play(3);
  ASSERT_EQ(source->Count(), 1);
  // One second at speed 100. The particle's life is 1 as well, but it dies only when older than
  // that, so it is still there.
  EXPECT_NEAR(source->GetMesh().Bounds().Centre().x, 100, 0.1);
}

TEST_F(ParticlesTest, ATrailStaysWhereTheSourceHasBeen) {
  const auto source = OpenSource(R"(<Particles spacing="10" staysBehind="true" width="2"/>)");
  // This first step marks where the trail begins; without it the move would leave nothing.
  PlayFrames();
  source->Node().place.SetAnchoredX(105);
  PlayFrames();
  EXPECT_EQ(source->Count(), 10);
  // The first particle is at 10 in the world, the object at 105, and half the width is 1.
  EXPECT_NEAR(source->GetMesh().Bounds().min.x, 10 - 105 - 1, 0.01);
}

TEST_F(ParticlesTest, AnEffectTakesColourOrderAndScaleFromOutside) {
  const Ref<Object> root = Open(R"(<Object scale="4">
      <Particles order="2" burst="1" width="10" alphaCurve="0 1 0"/>
      <Image size="100" color="#0000ff" layer="UI" order="11"/></Object>)");
  const auto source = root->FindBelow<Particles>();
  source->SetSprite(Sprite("square", PlainPicture(2, 2, {})));
  ParticleEffect(root).SetStartColor(Color::Hex(0xff0000));
  PlayFrames();
  EXPECT_EQ(Snapshot().At({0, 0}), "#0000ff");
  // Twice, to show that the base replaces the one before: 10 + 2 stays 12, which is above the
  // image's 11.
  for (int times = 0; times < 2; ++times) ParticleEffect(root).SetBaseOrder(Layer::UI, 10);
  EXPECT_EQ(source->GetOrder().number, 12);
  // A width of 10 at scale 4 reaches 20 from the middle, so 18 is inside and 22 outside.
  EXPECT_EQ(Snapshot().At({18, 0}), "#ff0000");
  EXPECT_EQ(Snapshot().At({22, 0}), "#0000ff");
}

}  // namespace
}  // namespace velumen
