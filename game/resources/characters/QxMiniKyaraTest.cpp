/*
 * Checks how mini characters move, are measured and share their models. Each test starts with a
 * character made through a `MiniKyaraFixer` template, plays the game on for some seconds and
 * compares the animator's state, the pose or the model with what is expected.
 */
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "game/resources/characters/MiniKyaraFixer.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/characters/QxMiniKyaraPosition.h"
#include "game/resources/characters/ShowFigure.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using enum MiniKyaraAnimation;

class MiniKyaraTest : public GameFixture {
 protected:
  void SetUp() override {
    Service<Templates>().Define("Guide", R"(<MiniKyaraFixer figure="mission_chara_24" scale="22"/>)");
    const auto fixer = Instantiate<MiniKyaraFixer>("Guide", scene);
    // The fixer has its character only after the model has loaded. From here on "mission_chara_24"
    // is loaded, which later tests rely on.
    ASSERT_TRUE(PlayUntil([&] { return bool(fixer->Kyara()); }));
    mini = fixer->Kyara();
  }
  // Plays on before it looks, so calls add up: `After(0.2)` and then `After(2)` looks at 2.2
  // seconds.
  std::string_view After(double seconds) {
    Play(seconds);
    return mini->animator()->Current().Name();
  }

  Ref<QxMiniKyara> mini;
};

TEST_F(MiniKyaraTest, WalksUntilStoppedAndGoesOnAfterEachOtherMotion) {
  mini->PlayAnimation(walk);
  for (const auto& [animation, state] : {std::pair{damage, "damage"},
                                         {win, "win"},
                                         {attack, "attack"},
                                         {skill, "skill"},
                                         {lose, "lose"},
                                         {exclusive_leader_skill, "exclusive_leader_skill"}}) {
    mini->PlayAnimation(animation);
    // Stopping a motion that is not `walk` or `run` must change nothing, so its state is still
    // expected below.
    mini->StopAnimation(animation);
    EXPECT_EQ(After(0.2), state);
    EXPECT_EQ(After(2), "walk");
  }
  mini->PlayAnimation(run);
  EXPECT_EQ(After(1), "run");
  mini->StopAnimation(run);
  // The walk flag was never taken back, so walking resumes once running stops.
  EXPECT_EQ(After(1), "walk");
  mini->StopAnimation(walk);
  EXPECT_EQ(After(1), "idle");
}

TEST_F(MiniKyaraTest, TheBeatenStandUpOnlyForAnotherMotion) {
  mini->PlayOutcome(false);
  EXPECT_EQ(After(10), "lose");
  mini->PlayOutcome(true);
  EXPECT_EQ(After(0.2), "win");
  EXPECT_EQ(After(2), "idle");
  // Unlike `PlayOutcome(false)`, this leaves the flag off that keeps a loser down.
  mini->PlayAnimation(lose);
  EXPECT_EQ(After(3), "idle");
}

TEST_F(MiniKyaraTest, HoldsAMomentAtSpeedZero) {
  mini->SetAnimatorSpeed(0);
  // The pose must appear although no time passes in the animator.
  mini->CloseEye();
  Play(1);
  const Rig& rig = mini->GetFigure()->Model()->rig;
  // The value of the parameter is an index into its words.
  EXPECT_EQ(rig.parameters[*rig.FindParameter("lid")].words[mini->GetFigure()->Parameter("lid")], "shut");
}

TEST_F(MiniKyaraTest, BonesAreMeasuredFromTheFeetWithoutTheScale) {
  using Bone = QxMiniKyaraPosition::Bone;
  const auto position = mini->Node().FindBelow<QxMiniKyaraPosition>();
  const float head = position->GetPositionYOfBone(Bone::Head);
  EXPECT_GT(head, position->GetPositionYOfBone(Bone::CenterBody));
  // The measured height is about 5.45, which scale 22 turns into 120. Had the scale been counted
  // already, the product would be far off.
  EXPECT_NEAR(head * 22, 120, 5);
  mini->SetMotionTime("win", 0.2f);
  // Bones follow the pose of the moment, not the one at rest.
  EXPECT_GT(position->GetPositionYOfBone(Bone::Head), head + 1);
}

// Number 24 was loaded by `SetUp`, number 44 was not. The last case has a loaded model but no
// parent.
TEST_F(MiniKyaraTest, ModelsAreSharedAndOnlyLoadedOnesAreThereAtOnce) {
  EXPECT_EQ(InstantiateMiniKyaraDirect(MissionCharaId{24}, scene, 13)->GetFigure()->Model(),
            mini->GetFigure()->Model());
  EXPECT_FALSE(InstantiateMiniKyaraDirect(MissionCharaId{44}, scene, 13));
  EXPECT_FALSE(InstantiateMiniKyaraDirect(MissionCharaId{24}, nullptr, 13));
}

TEST_F(MiniKyaraTest, TheLatestFigureAskedForIsShown) {
  const Ref<Figure> figure = scene->AddChild("cell")->Add<Figure>();
  ShowFigure(figure, "mission_chara_44");
  ShowFigure(figure, "mission_chara_24");
  Play(0.5);
  EXPECT_EQ(figure->Model()->name, "mission_chara_24");
}

}  // namespace
}  // namespace velumen
