/*
 * Plays whole battles in the real scene and checks what is on the screen when they end. A battle
 * comes either from the sample server through Fight or from the debug manager, and it must be in
 * place before OpenScene loads the scene. OpenScene steps the clock until the replay runs and
 * notes the game time, from which PlayToTheEnd measures. Part looks below the current controller,
 * so it needs an open scene.
 */
#include "engine/testing/Player.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/battle/model/MissionData.h"
#include "game/battle/model/MissionDebugManager.h"
#include "game/battle/rig/Digits.h"
#include "game/battle/scene/MissionSceneController.h"
#include "game/battle/workbench/BattleSamples.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/start/Identity.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyMini.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/testing/GameFixture.h"
#include "game/ui/notices/PopupManager.h"

namespace velumen {
namespace {

class MissionSceneTest : public GameFixture {
 protected:
  MissionSceneTest() {
    LogIn();
    UseEmptyScenes({"Home", "HintTalk"});
  }

  void Fight(const std::function<void(Callback<>)>& ask) {
    bool fought = false;
    // Set anew before each fight, so that a long row of battles does not depend on what the
    // earlier ones left over.
    server.EditUser(Util::Uid(), [](Json& user) { user["params"].Set("stamina_mp", 5); });
    ask({this, [&] { fought = true; }});
    // A failed assertion leaves only this helper and not the test that called it, so loops have to
    // ask HasFailure themselves.
    ASSERT_TRUE(PlayUntil([&] { return fought; }));
  }
  void Spar(int rival = 1) {
    Fight([=](Callback<> fought) { FightSampleRival(rival, 1, fought); });
  }
  void Visit(int mp = 1) {
    Fight([=](Callback<> fought) { VisitSampleDisaster(mp, fought); });
  }

  // Puts one Disaster into the pool and reports it as met under the same token, so that a
  // following Visit has something to fight.
  void MeetDisaster() {
    server.EditUser(Util::Uid(), [](Json& user) {
      user.Set("training_data", Json::Parse(R"({"disaster_pool": [{"token": "moth"}]})"));
    });
    ASSERT_EQ(PostAndWait(EventHitDisasterApi("moth")), Outcome::Succeeded);
  }

  void OpenScene() {
    // Holds on to the controller of the scene before. It has to turn empty before the new scene
    // counts; otherwise an old replay that is still running would pass for the new one.
    const Ref<MissionSceneController> last = MissionSceneController::Instance();
    SceneManager::Instance()->LoadScene("Mission");
    const auto is_replaying = [&] {
      return !last && MissionSceneController::Instance() && MissionSceneController::Instance()->IsReplaying();
    };
    // At most 100 steps of 0.1 s, so a set-up that hangs fails after 10 s.
    for (int steps = 0; steps < 100 && !is_replaying(); ++steps) engine.Play(0.1, 0.1);
    ASSERT_TRUE(is_replaying());
    // Up to one step later than the true start, so lengths measured from here are exact only to
    // about 0.1 s.
    began = engine.time.game;
  }

  static Ref<Object> Part(const std::string& path) {
    return MissionSceneController::Instance()->Node().Child(path);
  }

  /// Gives the seconds from the replay's start until a tap goes on.
  double PlayToTheEnd() {
    while (!Part("buttons/touchScreen")->IsActive() && engine.time.game < began + 60) engine.Play(0.1, 0.1);
    // The loop gives up 60 s after the start, so an endless replay shows up as a wrong length and
    // not as a test that hangs.
    return engine.time.game - began;
  }

  // Gives the bar's width as a fraction of 433, so that the two sides of a lane can be added and
  // compared with a ratio of powers.
  static float ShareOf(PositionType position, const char* bar) {
    const std::string gauge = "gaugeView/canvasGroup/gauge" + std::to_string(LaneOf(position));
    return Part(gauge + "/gaugeObject/" + bar)->place.Size().x / 433;
  }

  double began = 0;
};

TEST_F(MissionSceneTest, BattlesOfBothKindsAreReplayedToTheirEndAndTheGaugesAddUp) {
#if __has_feature(address_sanitizer)
  // The address sanitizer slows every battle down, so fewer are fought under it.
  constexpr int kBattles = 36;
#else
  constexpr int kBattles = 300;
#endif
  game.SkipFirstVisits();
  // A fixed seed lets a failing round come back in the next run.
  Service<Random>().Seed(7);
  // Cutting the rivals' figures would take minutes, and a replay has to do without them anyway.
  server.Fail({.how = Failure::Http, .path = "/mission_chara_", .code = 404, .times = Failure::kAlways});
  std::set<std::tuple<ModeType, bool, int>> kinds;

  for (int round = 0; round < kBattles && !HasFailure(); ++round) {
    SCOPED_TRACE(round);
    // Rounds 0, 3, 6 and so on visit a Disaster, the others spar. The rival goes up every three
    // rounds and wraps after six: round 4 gives 1 + 1 = 2, round 17 gives 1 + 5 = 6 and round 19
    // gives 1 + 0 = 1.
    if (round % 3) {
      Spar(1 + round / 3 % 6);
    } else {
      // A Disaster that still stands is visited again, and a new one is met only when none is
      // left. That way its later states come up, too.
      if (!DataManager::mission_select_info().HaveYakusai()) MeetDisaster();
      // Of the visits, only rounds that 4 divides as well, such as 0, 12 and 24, spend 2.
      Visit(round % 4 ? 1 : 2);
    }
    PopupManager::Instance()->Forget();
    OpenScene();
    const MissionData& battle = Battle();
    const double closing = battle.IsDisaster() ? 3 + battle.disaster.DisappearCutInDuration() : 0;
    // Each phase short of three saves 4.3 s: a sparring of two phases should last 34.58 - 4.3 =
    // 30.28 s. A Disaster adds 3 s and its cut-in. The tolerance is two steps of the clock and a
    // little more.
    EXPECT_NEAR(PlayToTheEnd(), 34.58 - 4.3 * (3 - battle.TotalPhaseNum()) + closing, 0.21);
    kinds.emplace(battle.Mode(), battle.IsWin, static_cast<int>(battle.disaster.DisappearCutin()));
    // Back in the camp no blow of the field strikes again.
    for (const Ref<Object>& mini : Part("characters")->Children()) {
      for (const char* magic : {"smokeParticle", "landedParticle", "buffParticle"})
        EXPECT_FALSE(mini->Child("particleParent")->Child(magic)->IsActive()) << magic;
    }
    if (battle.IsDisaster())
      EXPECT_EQ(Part("gaugeView")->FindBelow<Label>()->Text(), Format("HP:{0:#,0}", battle.disaster.afterHP));

    for (const PositionType position : kBattlePositions) {
      // Against a Disaster there are no lanes to add up; its HP was compared above.
      if (battle.IsDisaster()) break;
      // The server's powers have the leader in them. They agree only if the whole log was added up.
      float lane = 0, shown = 0;
      for (const CampType camp : {CampType::Own, CampType::Rival}) {
        int power = 0;
        for (const MissionCharacterInfo& member : battle.GetMemberInfoList(position, camp)) {
          power += member.totalFinalParams();
          shown += member.totalEffectedParams();
        }
        EXPECT_EQ(power + battle.GetLeaderInfo(camp).totalFinalParams(),
                  battle.GetPositionPower(position, camp));
        lane += power;
      }
      // The leaders are left out on both sides of the comparison. If 900 of a lane's 1000 points
      // took effect, the bars together should fill 0.9, give or take 0.15.
      EXPECT_NEAR(ShareOf(position, "ownBar") + ShareOf(position, "rivalBar"), shown / lane, 0.15);
    }
    EXPECT_EQ(TakeErrors(), "");
  }
  // Training gives two of the kinds and the Disaster three, so this fails if the seed or the
  // number of rounds no longer brings all of them up.
  EXPECT_EQ(kinds.size(), 5u) << "won and lost; a Disaster that stays, changes and falls";
}

TEST_F(MissionSceneTest, FastSpeedEndsWithTheTapAndATrainingCannotBeSkipped) {
  game.SkipFirstVisits();
  Spar();
  OpenScene();
  Play(1);
  EXPECT_FALSE(player::CanTouch("skipButton"));
  player::Tap("speedButton");
  EXPECT_EQ(engine.time.scale, 1.5f);
  PlayToTheEnd();
  // The row has one child for each digit, so a score of 12345 needs five.
  EXPECT_EQ(Part("baseCampView/baseCampResultView/score")->FindBelow<DigitRow>()->Node().ChildCount(),
            std::to_string(Battle().FinalScore).size());
  // Fast speed is still on here, as nothing before the tap resets it.
  player::Tap("touchScreen");
  EXPECT_EQ(engine.time.scale, 1);
}

TEST_F(MissionSceneTest, ASkillThatOnlyWeakensSaysWhatTheRivalLoses) {
  UseDebugBattle(ModeType::Training, StartTiming::BattleField).leftMember.Land = {
      .missionCharaId = 14, .activateSkill = true, .weakensRival = true};
  OpenScene();
  Play(4);
  EXPECT_EQ(player::Find("caption")->FindBelow<Label>()->Text(), Localized("BATTLE_RIVAL_POWER"));
  EXPECT_EQ(player::Find("digits")->ChildCount(), 3u);
}

TEST_F(MissionSceneTest, ASkipAtAnyMomentLeadsToTheSameEnd) {
  // The moments are spread over the replay, so that the skip meets different cues and tweens. Each
  // pass opens the scene again and so also shows that a skip leaves nothing behind that would stop
  // the next battle.
  for (const double moment : {0.5, 2.2, 6.2, 10.9, 11.5, 13.3, 15.8, 18.2, 24.0, 27.5}) {
    SCOPED_TRACE(moment);
    UseDebugBattle(ModeType::Disaster, StartTiming::Default, {PositionType::Land}).disaster.endForm =
        DisasterFormType::Third;
    OpenScene();
    engine.Play(moment, 0.1);
    player::Tap("skipButton");
    const double skipped = engine.time.game - began;
    // The length counts from the replay's start, so the moment of the skip is added: a skip at 6.2
    // s should await the tap at 8.9 s.
    EXPECT_NEAR(PlayToTheEnd(), skipped + 2.7, 0.15);
    EXPECT_FALSE(Part("battlefieldView")->IsActive());
    EXPECT_TRUE(Part("baseCampView/baseCampResultView/outcome/winObjects/winChar2")->IsActive());
    for (const Ref<Object>& mini : Part("characters")->Children()) {
      EXPECT_TRUE(mini->Child("body")->IsActive());
      EXPECT_TRUE(Rect::Around({0, -270}, {520, 480}).Contains(mini->place.Local()));
    }
  }
}

TEST_F(MissionSceneTest, ADisasterThatStandsLeadsOnToTheNextVisitAndKeepsTheNoticesForIt) {
  game.SkipFirstVisits();
  Visit();
  // Pretends that the player has just gone up a rank, so that a notice is due and its absence at
  // the end means something.
  DataManager::main_info().last_rank = DataManager::main_info().rank - 1;
  OpenScene();
  EXPECT_FALSE(player::CanTouch("skipButton")) << "its battle has not been seen yet";
  PlayToTheEnd();
  const BattleDisaster& disaster = Battle().disaster;
  EXPECT_EQ(Part("gaugeView")->FindBelow<Label>()->Text(), Format("HP:{0:#,0}", disaster.afterHP));
  player::Tap("touchScreen");
  // Past the last cue after the tap, which comes at 0.3 s.
  Play(0.4);
  EXPECT_EQ(SceneAfterChange(), "HintTalk");
  EXPECT_FALSE(PopupManager::Instance()->PopUpShowing());
}

TEST_F(MissionSceneTest, EmptySlotsStrangersAndDamagedFilesDoNotStopABattle) {
  game.SkipFirstVisits();
  Spar();
  // The data is spoilt between the fight and the scene: a card that is not known, an empty slot,
  // own cards that are gone and a stage without a place. The replay has to run on what is left.
  auto& rival = DataManager::mission_select_info().enemy.at(0).mission_characters;
  rival[0]->card_id = MissionCharaId{9999};
  rival[4] = nullptr;
  DataManager::my_mini().DeleteCards(std::vector{30, 22});
  DataManager::mission_stage_pick_info() = {.weather = 12, .place = -1, .magnification = {}};
  OpenScene();
  // Three phases take 34.58 s, so a battle under 35 s was not held up by the gaps.
  EXPECT_LT(PlayToTheEnd(), 35);

  for (const char* file : {"disaster_cutin_data_", "mission_basic_effect", "mission_yakusai_"}) {
    // These files stay missing for the rest of the test. A missing file must not end the set-up,
    // which breaks off only when a load is given up.
    server.Fail({.how = Failure::Http, .path = file, .code = 404, .times = Failure::kAlways});
  }
  Visit(2);
  OpenScene();
  EXPECT_LT(PlayToTheEnd(), 41);
  // A word where a number belongs must give empty data and not an exception.
  EXPECT_TRUE(DisasterCutInData::Parse(R"({"startData": {"shakeFrame": "soon"}})").ParticleNames().empty());
}

TEST_F(MissionSceneTest, TheFirstBattleWaitsForItsGuideAndKeepsItsSpeed) {
  game.SkipFirstVisits();
  Spar();
  // The general tutorial counts as finished while the battle's own guide is still due, which the
  // assertion below makes sure of.
  TutorialUtil::ClearTutorialData();
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  // OpenScene would fail here, because it waits for a replay that the guide holds back.
  SceneManager::Instance()->LoadScene("Mission");
  Play(5);
  ASSERT_TRUE(Battle().NeedMissionTutorial);
  int taps = 0;
  for (; taps < 10 && !MissionSceneController::Instance()->IsReplaying(); ++taps) {
    player::TapAt({0, 300});
    Play(2);
  }
  EXPECT_EQ(taps, 3);
  // The button is disabled in a guided battle, so the tap goes to its place on the screen and must
  // change nothing.
  player::TapAt(player::PointOf(player::Find("speedButton")));
  EXPECT_EQ(engine.time.scale, 1);
}

TEST_F(MissionSceneTest, AMemberOnTheFieldSpeaksWhenTapped) {
  UseDebugBattle(ModeType::Training, StartTiming::BattleField);
  OpenScene();
  Play(1);
  const Ref<Object> mini = Part("characters")->Child(6);
  player::Tap(mini->Child("serifCanvas/serifButton"));
  EXPECT_NE(mini->Child("serifCanvas/serifs")->Child(1)->FindBelow<Label>()->Text(), "");
}

// The lowest digit comes first, so 120 gives 0, 2, 1, and a negative number gives a single 0. In
// float the logarithm of 9,999,995 rounds up to 7, which would make it eight digits, and for
// INT_MAX a next power of ten would not fit into an int.
TEST(DigitsTest, AreCountedWithoutALogarithm) {
  EXPECT_EQ(DigitsOf(9'999'995).size(), 7u);
  EXPECT_EQ(DigitsOf(INT_MAX).size(), 10u);
  EXPECT_EQ(DigitsOf(120), (std::vector{0, 2, 1}));
  EXPECT_EQ(DigitsOf(-5), std::vector{0});
}

}  // namespace
}  // namespace velumen
