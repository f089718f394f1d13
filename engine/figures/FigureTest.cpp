/*
 * Runs a small puppet from its text through bundle, model and animator, and checks what comes out:
 * pixels, bone places, the count of changes and the logged errors. `Show` builds the puppet on the
 * fixture's canvas for each of these tests. The last test needs no engine and measures the quads
 * of one picture.
 */
#include <gtest/gtest.h>

#include "engine/draw/Canvas.h"
#include "engine/figures/Figure.h"
#include "engine/figures/Liveliness.h"
#include "engine/figures/testing/Puppet.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Snapshot.h"

namespace velumen {
namespace {

// The hand comes before the arm that it hangs on.
constexpr const char* kPuppet = R"({
  "view": [-100, -100, 200, 200],
  "parameters": {"Reach": [0, 0, 2], "prop": ["none", "wand"], "ParamEyeLOpen": [0, 1, 1]},
  "parts": [
    {"name": "hand", "on": "arm", "at": [80, -20, 40, 40], "pivot": [100, 0], "by": {"Reach": {"x": 50}}},
    {"name": "wand", "on": "arm", "at": [90, -10, 20, 20], "when": {"prop": "wand"}},
    {"name": "arm"}],
  "motions": {"lower": {"tracks": {"arm": [[0], [1, 90]], "prop": [[0, "none"], [1, "wand"]], "tail": [[0]]}}}
})";

class FigureTest : public EngineFixture {
 protected:
  Ref<Figure> Show(const std::string& json) {
    const Ref<Figure> figure = canvas->Node().AddChild("puppet")->Add<Figure>();
    figure->SetModel(FigureModel::Open(*Bundle::Open(PuppetBundle("puppet", json)), "puppet"));
    return figure;
  }
  Ref<Canvas> canvas = scene->Add<Canvas>();
};

TEST_F(FigureTest, PartsFollowTheirJointsAndShowWhenTheirWordComes) {
  const Ref<Figure> figure = Show(kPuppet);
  // The colour of a spot that nothing covers yet, to compare with later.
  const std::string nothing = Snapshot().At({0, -100});
  EXPECT_EQ(Snapshot().At({100, 0}), "#ff0000");

  figure->GetAnimator()->Play("lower");
  // A little longer than the motion, whose last keys are at 1 second.
  Play(1.1);
  const Snapshot lowered;
  EXPECT_EQ(lowered.At({100, 0}), nothing);
  // The arm has turned by 90 degrees, so what was at (100, 0) now hangs at (0, -100). The wand
  // comes later in the list and covers the hand there, but reaches only 10 units from its middle
  // against the hand's 20, so at -115 the hand shows.
  EXPECT_EQ(lowered.At({0, -100}), "#00ff00");
  EXPECT_EQ(lowered.At({0, -115}), "#ff0000");
}

TEST_F(FigureTest, ABoneIsWhereItsPartIsAtOnce) {
  const Ref<Figure> figure = Show(kPuppet);
  figure->SetOrigin({0, 20}, 0.5f);
  const Ref<Object> hand = figure->Bone("hand");
  EXPECT_EQ(hand->place.Local(), (Vec2{50, 10}));
  figure->SetParameter("Reach", 5);  // beyond its range
  figure->GetAnimator()->Play("lower", 0, 1);
  // Reach stops at 2 and pushes the pivot from 100 to 200. Turned down, that is (0, 200) in the
  // model, and (20 - 200) * 0.5 = -90 on the object. No frame runs in between, so the bone must
  // follow within the calls.
  EXPECT_NEAR(hand->place.Local().x, 0, 0.01);
  EXPECT_NEAR(hand->place.Local().y, -90, 0.01);
  EXPECT_NEAR(hand->place.Angle(), -90, 0.01);
  // The motion has a track of this name, but there is no such part.
  EXPECT_FALSE(figure->Bone("tail"));
}

TEST_F(FigureTest, OneThatHasComeToRestIsNotDrawnAgain) {
  Show(kPuppet)->GetAnimator()->Play("lower");
  Play(1.1);
  const std::uint64_t changes = engine.changes.Count();
  Play(1);
  EXPECT_EQ(engine.changes.Count(), changes);
}

TEST_F(FigureTest, BlinksOnlyWhileItsHabitHasTheSay) {
  const Ref<Figure> figure = Show(kPuppet);
  const Ref<Liveliness> life = figure->Node().Add<Liveliness>();
  const auto shut = [&] { return figure->Parameter("ParamEyeLOpen") < 0.1f; };
  // The longest wait is 6 seconds and a blink takes 0.18, so 7 are bound to contain one.
  EXPECT_TRUE(PlayUntil(shut, 7));
  life->blink.influence.Switch(false);
  // The influence needs a full second to fade out; before that a blink would still show in part.
  Play(1);
  EXPECT_FALSE(PlayUntil(shut, 7));
}

TEST_F(FigureTest, ADamagedOneIsLoggedByNameAndShowsNothing) {
  const std::string view = R"({"view": [0, 0, 9, 9], )";
  // In turn: text that breaks off, a view without width, parts that hang on each other, a number
  // too large for a float, an unknown parameter, a parameter without values, a range upside down,
  // a track without keys and keys that go back in time.
  for (const std::string& json : std::vector<std::string>{
           "{",
           R"({"view": [0, 0, 0, 9], "parts": []})",
           view + R"("parts": [{"name": "a", "on": "b"}, {"name": "b", "on": "a"}]})",
           view + R"("parts": [{"name": "a", "pivot": [1e300, 0]}]})",
           view + R"("parts": [{"name": "a", "by": {"Unknown": {"x": 1}}}]})",
           view + R"("parts": [], "parameters": {"A": []}})",
           view + R"("parts": [], "parameters": {"A": [1, 0, -1]}})",
           view + R"("parts": [{"name": "a"}], "motions": {"m": {"tracks": {"a": []}}}})",
           view + R"("parts": [{"name": "a"}], "motions": {"m": {"tracks": {"a": [[1], [0]]}}}})",
       }) {
    EXPECT_TRUE(Show(json)->GetMesh().Quads().empty());
    EXPECT_THAT(TakeErrors(), testing::HasSubstr("'puppet' is damaged")) << json;
  }
}

TEST(Cutouts, CoverAllThatIsSeenAndLittleElse) {
  constexpr int kSide = 600;
  Picture diagonal{kSide, kSide, Bytes(4 * kSide * kSide, 0)};
  // A line one pixel wide from corner to corner, so at any height y it is seen at x = y.
  for (int i = 0; i < kSide; ++i) diagonal.pixels.replace(4 * (i * kSide + i), 4, 4, '\xff');
  const std::vector<Quad> quads = CutOut({diagonal}).at(0).quads;

  float area = 0, covered_down_to = 0;
  for (const auto& [top_left, top_right, bottom_right, bottom_left] : quads) {
    // Each band must begin no lower than the last one ended, or a gap would open.
    EXPECT_LE(top_left.at.y, covered_down_to);
    EXPECT_LE(top_left.at.x, std::max(top_left.at.y, 0.0f));
    EXPECT_GE(bottom_right.at.x, std::min(bottom_right.at.y, 1.0f));
    covered_down_to = bottom_left.at.y;
    area += (top_right.at.x - top_left.at.x) * (bottom_left.at.y - top_left.at.y);
  }
  EXPECT_GT(covered_down_to, 1);
  // 600 rows make 13 bands, each about as wide as two bands' stretch of the line, roughly a sixth
  // of the picture. A single rectangle would have an area of 1.
  EXPECT_LT(area, 0.25f);
}

}  // namespace
}  // namespace velumen
