/*
 * Tests the toys through templates built in place, with simulated drags and scripted random
 * numbers. One test follows the number of the board's children to see which copies live on; the
 * other plays time forward past the end of a clip.
 */
#include "engine/draw/Image.h"
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Player.h"
#include "engine/values/Random.h"

namespace velumen {
namespace {

using HomeToysTest = EngineFixture;

TEST_F(HomeToysTest, ACellKeepsTheLastPieceAndADropBesideItLeavesNothing) {
  Service<Templates>().Define("Board", R"(<Canvas>
    <DropMass name="cell" with="Image" size="100" at="0 300"/>
    <ChoiceMass name="piece" with="Image" size="80"/></Canvas>)");
  const Ref<Object> board = Instantiate("Board", scene);

  player::Drag({0, 0}, {200, -200});
  // The cell and the piece: the copy dropped outside is gone.
  EXPECT_EQ(board->ChildCount(), 2u);

  // The cell reaches from 250 to 350 in height, so 320 hits it off its centre, and the copy must
  // snap to 300.
  player::Drag({0, 0}, {20, 320});
  const Ref<Object> first = board->Child(2);
  EXPECT_NEAR(player::PointOf(first).y, 300, 0.01);
  EXPECT_EQ(first->Find<Image>()->Alpha(), 0.5f);

  player::Drag({0, 0}, {0, 300});
  // The second drop destroyed the first copy, which empties the reference. The count stays at 3,
  // as one copy took the place of the other.
  EXPECT_FALSE(first);
  EXPECT_EQ(board->ChildCount(), 3u);
}

TEST_F(HomeToysTest, TheSheepDrawAgainWhenTheirClipIsOver) {
  Service<Templates>().Define("Sheep",
                              R"(<Object with="EffectAnimator HitsujiAnimation" animations="hop hop hop hop">
    <Object name="body"/>
    <EffectState name="hop"><EffectTrack target="body" moves="y" keys="0 0  1 20"/></EffectState></Object>)");
  Service<Templates>().Define("Flock", R"(<HitsujiAnimationController>
    <Sheep name="figure0"/><Sheep name="figure1"/><Object name="hitsujiImage"/><Object name="companionImage"/>
    </HitsujiAnimationController>)");
  // Two draws of two numbers, the clip before the visibility: clip 3 with the companion alone,
  // then clip 0 with both. The name stands four times in `animations` so that index 3 exists.
  Service<Random>().Script({3, 1, 0, 2});
  const Ref<Object> flock = Instantiate("Flock", scene);

  Play(0.5);
  EXPECT_FALSE(flock->Child("hitsujiImage")->IsActive());
  // Now 1.5 in all, past the end of the clip of length 1, so the second pair has been drawn.
  Play(1);
  EXPECT_TRUE(flock->Child("hitsujiImage")->IsActive() && flock->Child("companionImage")->IsActive());
}

}  // namespace
}  // namespace velumen
