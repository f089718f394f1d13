/*
 * Plays small effects built from template text and looks at what they do to one ring, which stands
 * at x 7 unless a track moves it. One test follows the states through their transitions, a trigger
 * and a restart; the other feeds in faulty tracks.
 */
#include <gtest/gtest.h>

#include "engine/animation/EffectAnimator.h"
#include "engine/draw/Image.h"
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"

namespace velumen {
namespace {

class EffectAnimatorTest : public EngineFixture {
 protected:
  Ref<EffectAnimator> Open(const std::string& states) {
    Service<Templates>().Define(
        "Effect",
        R"(<Object with="EffectAnimator"><Image name="ring" at="7 0" size="9"/>)" + states + "</Object>");
    return Instantiate<EffectAnimator>("Effect", scene);
  }
};

TEST_F(EffectAnimatorTest, MovesTheObjectsOfItsTemplateFromStateToState) {
  const auto effect = Open(R"(
    <EffectState name="appear" then="turn">
      <EffectTrack target="ring" moves="x" keys="0 -100  1 0"/>
      <EffectTrack target="ring" moves="alpha" keys="0 0  1 1"/>
    </EffectState>
    <EffectState name="turn" loop="true"><EffectTrack target="ring" moves="angle" keys="0 0  4 360" even="true"/></EffectState>
    <EffectState name="leave"><EffectTrack target="ring" moves="active" keys="0 1  0.5 0"/></EffectState>)");
  const Ref<Object> ring = effect->Node().Child("ring");
  EXPECT_EQ(ring->place.Anchored().x, -100);
  EXPECT_EQ(ring->Find<Image>()->Alpha(), 0);
  Play(2);
  // The state "turn" has no track for x, so the ring is back at the template's 7. One of the two
  // seconds went to "appear", which leaves one of four for turning: 360 / 4 = 90 degrees.
  EXPECT_EQ(ring->place.Anchored().x, 7);
  EXPECT_NEAR(ring->place.Angle(), 90, 2);

  effect->SetTrigger("leave");
  // Stops short of the key at 0.5; the next 0.2 seconds pass it.
  Play(0.4);
  EXPECT_TRUE(ring->IsActive());
  Play(0.2);
  EXPECT_FALSE(ring->IsActive());

  // Switching off and on begins again with the first state.
  effect->Node().SetActive(false);
  effect->Node().SetActive(true);
  EXPECT_TRUE(ring->IsActive());
  EXPECT_EQ(ring->place.Anchored().x, -100);
}

TEST_F(EffectAnimatorTest, AFaultyTrackIsNamedAndLeftOut) {
  for (const std::string track : {R"(target="nothing" keys="0 1")", R"(target="ring" keys="0 1 2")"}) {
    Open(R"(<EffectState name="only"><EffectTrack moves="x" )" + track + "/></EffectState>");
    PlayFrames();
    EXPECT_THAT(TakeErrors(), testing::HasSubstr("a track needs"));
  }
}

}  // namespace
}  // namespace velumen
