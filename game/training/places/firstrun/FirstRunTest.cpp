/*
 * Tests the first run at three depths. The script alone is asked for its answers about the free
 * turns and the parameters; then whole runs are played in the scene by PlayOn, which taps whatever
 * is offered until a condition holds, and are checked against the run's state, the server's
 * requests and the scene that follows. The last test takes the first free run and its tips. Begin
 * must come before anything that uses the presenter.
 */
#include "engine/draw/CanvasGroup.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/testing/GameFixture.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/places/firstrun/FirstRunScript.h"
#include "game/training/workbench/SampleRun.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen::Ikusei {
namespace {

TEST(FirstRunScript, TheFreeTurnsAnswerToWhatWasChosen) {
  using enum ParamType;
  struct Case {
    ParamType seventh, eighth;  // None: a rest
    bool eighth_fails;
    // 0 stands for no praise: it equals neither 8 nor 9, so both turns expect false.
    int praised_in;
    bool must_rest;
  };
  for (const Case& each : {Case{Cool, Cool, true, 0, true},
                           {Cool, None, true, 9, false},
                           {None, Cool, false, 8, false},
                           {None, None, false, 8, false}}) {
    FirstRunScript script;
    script.NoteAction(7, each.seventh);
    script.NoteAction(8, each.eighth);
    EXPECT_EQ(script.ResultOfLesson(8) == CommuResultType::Failed, each.eighth_fails);
    for (const int turn : {8, 9}) EXPECT_EQ(script.IsPraiseTurn(turn), turn == each.praised_in);
    // Both sides are truth values: where must_rest is false, any other list of commands passes.
    EXPECT_EQ(script.Commands(9) == std::vector{CommandType::Rest}, each.must_rest);
  }
}

TEST(FirstRunScript, NamesTheHighestAndLowestParameterUnlessAllAreEqual) {
  FirstRunScript script;
  // The second value, 9, is Happy's and the fourth, 1, is Cool's; the three fives are passed over.
  EXPECT_EQ(script.GetTopAndBottomParam({5, 9, 5, 1, 5}), std::pair(ParamType::Happy, ParamType::Cool));
  EXPECT_EQ(script.GetTopAndBottomParam({5, 5, 5, 5, 5}), std::nullopt);
}

class FirstRun : public GameFixture {
 protected:
  FirstRun() { UseEmptyScenes({"Title", "Home"}); }

  void Begin(SpecialCommandId place) {
    SampleRun::Open(place);
    SampleRun::SkipToChoice(5);  // as after a kill
    TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_ikusei);
    presenter = SampleRun::Enter(*scene);
  }
  static bool IsOffered(const char* name) {
    return player::CanTouch(name) && player::Find(name)->Find<QxButton>()->IsEnabled();
  }
  /// While she speaks they are grey, or a tap on one would seem lost.
  void ExpectLitCommandsAnswer() const {
    const ActionButtonsView& commands = *SampleRun::Views()->actionButtons;
    // Outside a choice, or while the group takes no touches, a lit button proves nothing, so the
    // check is left out.
    if (!presenter->IsChoosing() || !CanvasGroup::AllowsInteraction(commands.Node())) return;
    for (const CommandType command : {CommandType::Commu, CommandType::Rest}) {
      const QxButton& button = *commands.ButtonOf(command);
      if (button.IsEnabled()) EXPECT_TRUE(player::CanTouch(button.Node().name)) << button.Node().name;
    }
  }
  /// In a hurry: he presses the first that is offered, and else taps.
  void PlayOn(const char* favourite, const std::function<bool()>& is_there) {
    for (int deeds = 0; !is_there(); ++deeds, Play(0.2)) {
      ExpectLitCommandsAnswer();
      ASSERT_LT(deeds, 4000) << "stuck in turn " << Run().CurrentTurnNo();
      const char* names[] = {
          favourite,   "commuGoButton",  "commuButton",   "restButton", "seeButton",
          "statusTab", "seeCloseButton", "selectButton0", "okButton",   "kakuseiCharaWindowOKButton"};
      // The order of the names is the order of preference: the favourite wins whenever it is
      // offered, and otherwise restButton is reached only if no lesson button is.
      const auto offered = std::ranges::find_if(names, IsOffered);
      player::TapAt(offered == std::end(names) ? Vec2{0, 100} : player::PointOf(player::Find(*offered)));
    }
  }
  void Awaken(int dialog_button) {
    Play(0.5);
    player::Tap("kakuseiButton");
    Play(0.5);
    PressDialog(dialog_button);
  }
  void PlayToTheEnd(const char* favourite, int rests) {
    EXPECT_EQ(Run().CurrentTurnNo(), 1);
    // A failed ASSERT in PlayOn ends just that function; without this wrapper the checks below
    // would go on with a run that is stuck.
    ASSERT_NO_FATAL_FAILURE(PlayOn(favourite, [] { return IsOffered("kakuseiButton"); }));
    EXPECT_FALSE(player::CanTouch("nextButton"));
    EXPECT_EQ(Run().GetPartResultInfo().turn_count, 11);
    EXPECT_EQ(Run().State().actionNumDic.at(KeyActionType::Rest), rests);
    EXPECT_EQ(Run().State().occurrenceEpiIdDic.size(), 1u);
    EXPECT_TRUE(Run().HasCharacteristic(CharacteristicId{1}));
    EXPECT_GE(Run().GetPossessCharacteristicIdList().size(), 2u) << "a partner has given one";
    EXPECT_EQ(Run().DropNumN() + Run().DropNumR(), 0);
    // The first answer must leave kakuseiButton in place, as the second call taps it again.
    Awaken(1);
    Awaken(2);
    PlayOn(favourite, [] { return IsOffered("kakuseiCharaWindowOKButton"); });
    EXPECT_EQ(TutorialUtil::TutorialValue(), TutorialUtil::flag_home2);
    EXPECT_EQ(server.Requests("game/tutorialTrainingEnd").size(), 1u);
    player::Tap("kakuseiCharaWindowOKButton");
    EXPECT_EQ(SceneAfterChange(), "Home");
  }
  IkuseiDataManager& Run() const { return presenter->Run(); }

  Ref<IkuseiPresenter> presenter;
};

TEST_F(FirstRun, InTheGardenOneWhoNeverRestsIsMadeTo) {
  Begin(SpecialCommandId::MagicalHouseGarden);
  // Lessons are pressed first, so the 2 rests come where no lesson was on offer.
  PlayToTheEnd("commuButton", 2);
}

TEST_F(FirstRun, AtHiramekiOneWhoAlwaysRestsComesThroughAsWell) {
  Begin(SpecialCommandId::Hirameki);
  PlayToTheEnd("restButton", 4);
}

TEST_F(FirstRun, AnIdlePlayerIsRemindedAndMayLookAroundButNotLeave) {
  const float usual_wait = IkuseiUtil::TextWaitTimeInAuto();
  Begin(SpecialCommandId::MagicalHouseGarden);
  PlayOn("commuButton", [this] { return Run().CurrentTurnNo() == 7 && IsOffered("restButton"); });
  for (const char* name : {"seeButton", "seeCloseButton", "commuButton", "lessonBackButton"}) {
    Play(1);
    player::Tap(name);
  }
  // The last tap was just now: after 59 seconds rest is still offered, and by 64 her reminder has
  // made it unavailable.
  Play(59);
  EXPECT_TRUE(IsOffered("restButton"));
  EXPECT_FALSE(player::CanTouch("menuButton"));
  Play(5);
  EXPECT_FALSE(IsOffered("restButton")) << "she speaks";
  player::TapAt({});
  Play(3);
  EXPECT_TRUE(IsOffered("restButton"));

  presenter->Node().Destroy();
  Play(0.1);
  EXPECT_EQ(IkuseiUtil::TextWaitTimeInAuto(), usual_wait);
}

using FirstFreeRun = GameFixture;

TEST_F(FirstFreeRun, ExplainsItselfOnceAndGivesAutoPlayBack) {
  SampleRun::Open(SpecialCommandId::MagicalHouseGarden);
  SampleRun::SkipToChoice(9);
  // Forgets which tips were shown, so the scene, entered next, explains itself anew.
  Util::Delete(PPKeys::KOBETSU_TUTORIAL);
  const Ref<IkuseiPresenter> presenter = SampleRun::Enter(*scene);
  IkuseiDataManager& run = presenter->Run();
  ASSERT_TRUE(PlayUntil([&] { return presenter->IsChoosing(); }));
  SampleRun::PlayByItself(*presenter);
  ASSERT_TRUE(PlayUntil([] { return bool(MiniTutorialController::Instance()); }, 120));
  // Auto play is off while a tip is up, and must be on again once the part is over.
  EXPECT_FALSE(run.IsAuto);
  // Taps through whatever tip is open until the part changes; 2000 deeds at 0.4 seconds give it
  // 800 seconds.
  for (int deeds = 0; run.CurrentPartNo() == 1; ++deeds, Play(0.4)) {
    ASSERT_LT(deeds, 2000);
    for (const char* name : {"next", "closeButton", "tapCatcher"}) {
      if (player::CanTouch(name)) player::TapAt(player::PointOf(player::Find(name)));
    }
  }
  EXPECT_TRUE(run.IsAuto);
  EXPECT_TRUE(run.CanShowNotYetTips().empty());
  EXPECT_TRUE(run.State().showKobetsuTutorialPartResultTips);
}

}  // namespace
}  // namespace velumen::Ikusei
