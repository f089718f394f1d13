/*
 * Plays training runs through the real scene against the fixture's server and checks what a
 * player, a cut or a refusal leaves behind. A test opens a sample run, skips to the choice of a
 * given turn, enters the scene, then taps named buttons and lets game time pass. The `Training`
 * fixture holds the current presenter, and the tests read the run's state through it, so the scene
 * must be entered before the run is asked. Entering again stands for a restart: the old scene is
 * destroyed and the new one takes the run up from what was saved. Debug switches and scripted dice
 * settle which episode comes and how it falls out.
 */
#include "engine/device/Device.h"
#include "engine/draw/Screen.h"
#include "engine/values/Json.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/sound/AudioManager.h"
#include "game/testing/GameFixture.h"
#include "game/training/engine/IkuseiSceneController.h"
#include "game/training/episodes/ChoiceView.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"
#include "game/ui/tutorials/MiniTutorialController.h"
#include "sample/server/Accounts.h"

namespace velumen::Ikusei {
namespace {

class Training : public GameFixture {
 protected:
  static constexpr SpecialCommandId kPlainPlace = SpecialCommandId::MagicalHouseGarden;

  Training() { UseEmptyScenes({"Title", "Home"}); }

  // Leaves the run waiting at the choice of `turn`, with episodes skipped from there on; a test
  // that wants one names it in `debug.EpisodeId` afterwards. `prepare` is handed to the skipping,
  // so it can change the run before the scene exists.
  void EnterAtChoice(int turn, const std::function<void(IkuseiDataManager&)>& prepare = {}) {
    SampleRun::Open(kPlainPlace);
    SampleRun::SkipToChoice(turn, prepare);
    Enter();
    WaitForChoice();
    Run().debug.SkipEpisode = true;
  }
  /// As after a kill: the scene that is there ends without a word.
  void Enter() {
    // There is no presenter at the first entry of a test; later ones must not leave two scenes
    // running side by side.
    if (presenter) presenter->Node().Destroy();
    presenter = SampleRun::Enter(*scene);
  }
  void WaitForChoice() {
    SampleRun::ReadOnUntil([this] { return presenter->IsChoosing(); });
    Play(0.5);
  }
  // Turn 12 closes the first part, so a single rest from there leads to the part's result.
  void ReachPartResult() {
    EnterAtChoice(12);
    player::Tap("restButton");
    SampleRun::ReadOnUntil([] { return player::CanTouch("nextButton"); });
    Play(2);
  }
  void CloseSpot() const {
    // The finishing date is overwritten in the loaded table itself, which hands out constant
    // entries. It needs an entered scene, as the entry is found by the run's own id.
    const_cast<ResinTable::Info&>(DataManager::resin_table().GetInfo(Run().GetResinId())).finish =
        DateTime(2020, 1, 2);
  }
  /// The turn before the one in which the server has hidden it.
  void RestBeforeDisaster() {
    // `EnterAtChoice` would open the plain place, so its steps are repeated here for another one.
    SampleRun::Open(SpecialCommandId::LimitedSpot);
    server.EditUser(sample::Accounts::kSampleUid,
                    [](Json& user) { user["training_data"]["disaster_pool"][0].Set("token", "moth"); });
    SampleRun::SkipToChoice(2);
    Enter();
    WaitForChoice();
    Run().debug.SkipEpisode = true;
    DataManager::mission_select_info().StopYakusai();
    // The server's account and the client's list must name the same token. The 3 is the turn that
    // the rest at turn 2 leads to.
    DataManager::user_training_data().disasterPool.list = {{"moth", Run().CurrentPartID(), 3}};
    player::Tap("restButton");
  }
  IkuseiDataManager& Run() const { return presenter->Run(); }
  int Actions(KeyActionType type) const { return Run().State().actionNumDic.at(type); }

  Ref<IkuseiPresenter> presenter;
};

TEST_F(Training, AFirstTapChoosesALessonAndTheSecondTakesIt) {
  EnterAtChoice(2);
  const int before = Run().GetCurrentParam(ParamType::Cool);
  player::Tap("commuButton");
  Play(0.5);
  player::Tap("lesson3");
  Play(0.5);
  // A drag from one lesson to another moves the choice without taking either, hence Relax.
  player::Drag(player::PointOf(player::Find("lesson3")), player::PointOf(player::Find("lesson2")));
  EXPECT_EQ(Run().SelectedCommu, ParamType::Relax);
  const Vec2 lesson = player::PointOf(player::Find("lesson3"));
  // The touch is led by hand: it goes down on the lesson, slides 300 away, returns and is lifted
  // there. It may choose the lesson, but only a fresh tap may take it.
  Service<Input>().Press(0, lesson);
  for (const Vec2 at : {lesson + Vec2{0, 300}, lesson}) Play(0.1), Service<Input>().Move(0, at);
  Service<Input>().Release(0, lesson);
  Play(0.1);
  EXPECT_TRUE(presenter->IsChoosing()) << "the touch that chose it slid off and back";
  player::Tap("lesson3");
  // The handler is called directly, past the button, so the presenter itself has to turn it down.
  // The count of rests below would be 2 if it did not.
  presenter->OnClickRestButton();  // too late
  WaitForChoice();
  EXPECT_GT(Run().GetCurrentParam(ParamType::Cool), before);
  EXPECT_EQ(Actions(KeyActionType::Rest), 1) << "that of the first turn";
  EXPECT_EQ(Run().CurrentTurnNo(), 3);
}

TEST_F(Training, TheLessonOfTheLastTurnIsTakenByOneTapButNotByADoubleTapOnTheButtonAboveIt) {
  EnterAtChoice(2);
  player::Tap("commuButton");
  Play(0.5);
  // Measured while the lessons are shown, because the taps below aim at this spot after they have
  // been left.
  const Vec2 lesson = player::PointOf(player::Find("lesson2"));
  presenter->OnClickCommuDetailButton(ParamType::Relax);
  player::Tap("lessonBackButton");
  Play(2);
  // The first tap brings the lessons back, and the second comes 0.15 seconds later on the same
  // spot, now over `lesson2`. It must not count, whereas the single tap a second later must.
  for (int tap = 0; tap < 2; ++tap, Play(0.15)) player::TapAt(lesson);
  EXPECT_TRUE(player::CanTouch("lesson2") && presenter->IsChoosing());
  Play(1);
  player::TapAt(lesson);
  EXPECT_FALSE(presenter->IsChoosing());
}

TEST_F(Training, WhoTapsOnThroughTheTextsInOnePlaceTakesNoLessonUnseen) {
  // The paces range from hasty to leisurely, since a guard that merely ignores quick double taps
  // would let the slower ones through.
  for (const double pace : {0.35, 0.6, 0.85, 1.1}) {
    SCOPED_TRACE(pace);
    EnterAtChoice(2);
    const Vec2 place = player::PointOf(player::Find("commuButton"));
    player::Tap("restButton");
    // Forty seconds of game time: 115 taps at a pace of 0.35, 37 at 1.1. They read the texts away
    // and open the lessons of turn 3, but must stop short of taking one.
    for (double played = 0; played < 40; played += pace) player::TapAt(place), Play(pace);
    EXPECT_TRUE(player::CanTouch("commuGoButton"));
    EXPECT_EQ(Run().CurrentTurnNo(), 3);
    // With the last step of the loop this makes a pause of 1.55 to 2.3 seconds, longer than any
    // pace above, so the next tap counts as meant.
    Play(1.2);  // he looks up
    player::TapAt(place);
    EXPECT_FALSE(presenter->IsChoosing());
  }
}

TEST_F(Training, WhoTapsOnThroughTheTipsOverTheLessonsTakesNoneEither) {
  Service<Screen>().SetTall(true);
  constexpr Vec2 kSlidesCloseButton{0, -512};  // there a lesson lies below it
  for (const double pace : {0.35, 1.1}) {
    EnterAtChoice(2);
    // Without the stored key the tips come up again, which each pass needs.
    Util::Delete(PPKeys::KOBETSU_TUTORIAL);
    player::Tap("commuButton");
    ASSERT_TRUE(PlayUntil([] { return bool(MiniTutorialController::Instance()); }));
    // The same spot closes the tips and then lies over a lesson, so the taps that follow the
    // closing one are those that must do nothing.
    for (double played = 0; played < 20; played += pace) player::TapAt(kSlidesCloseButton), Play(pace);
    EXPECT_FALSE(MiniTutorialController::Instance());
    EXPECT_TRUE(presenter->IsChoosing()) << pace;
  }
}

TEST_F(Training, WithoutPartnersTheLessonsStillShowWhatThePlaceTells) {
  for (const auto& [place, panel] : {std::pair(SpecialCommandId::Omotenashi, "OmotenashiLessonGauge"),
                                     {SpecialCommandId::Report, "ReportLessonInfo"}}) {
    // The old scene has to go before another run is opened, not just when `Enter` replaces it.
    if (presenter) presenter->Node().Destroy();
    SampleRun::Open(place, /*alone=*/true);
    SampleRun::SkipToChoice(2);
    Enter();
    WaitForChoice();
    // Guards the premise: with a partner present the panel would prove nothing about this case.
    ASSERT_TRUE(Run().GetPartnerTypeList().empty());
    player::Tap("commuButton");
    Play(0.5);
    EXPECT_TRUE(player::Find(panel)->IsActive()) << panel;
  }
}

TEST_F(Training, ARunPlaysItselfFromItsOpeningToTheAwakening) {
  SampleRun::Open(SpecialCommandId::Talk);
  // A fixed seed makes the whole run repeatable.
  RunDice().Seed(5);
  Enter();
  WaitForChoice();
  // A window may lie over the first choice; the back key closes it so that the run can play on.
  if (player::CanTouch("closeButton")) player::PressKey(Key::Back);
  SampleRun::PlayByItself(*presenter);
  EXPECT_TRUE(Service<Device>().IsKeptAwake());
  // The file for taking a run up again disappears when the run is over, so its absence marks the
  // end. Up to an hour of game time is allowed.
  ASSERT_TRUE(PlayUntil([] { return !IkuseiUtil::HasComeBackFile(); }, 3600));
  EXPECT_EQ(server.Requests("game/trainingPartEnd").size(), 4u);
  EXPECT_FALSE(Service<Device>().IsKeptAwake());
  SampleRun::ReadOnUntil([] { return player::CanTouch("infoPanel/okButton"); });
  player::Tap("infoPanel/okButton");
  // The number of reward windows depends on the scores, so they are confirmed until no button is
  // left. The 8 seconds give the first one time to appear.
  for (Play(8); player::CanTouch("okButton"); Play(1.5)) player::Tap("okButton");  // rewards for high scores
  SampleRun::ReadOnUntil([] { return player::CanTouch("kakuseiCharaWindowOKButton"); });
  Play(1);
  player::Tap("kakuseiCharaWindowOKButton");
  EXPECT_EQ(SceneAfterChange(), "Home");
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().screen_name, "Ikusei");
}

TEST_F(Training, EveryPlaceBeginsOnTheSceneAndGetsThroughAPart) {
  for (const SpecialCommandId place : RegisteredPlaces()) {
    SCOPED_TRACE(NameOf(place));
    if (presenter) presenter->Node().Destroy();
    server.EditUser(sample::Accounts::kSampleUid, [](Json& user) {  // enough for one more run
      user["params"].Set("stamina_tp", 100);
      user["items"].Set("109", 5);
    });
    SampleRun::Open(place);
    // Starting at turn 10 leaves just the tail of the first part to play, which keeps a pass over
    // every place short.
    SampleRun::SkipToChoice(10);
    Enter();
    WaitForChoice();
    SampleRun::PlayByItself(*presenter);
    ASSERT_TRUE(PlayUntil([&] { return Run().CurrentPartNo() == 2 && presenter->IsChoosing(); }, 600));
    // The scene must not play on by itself while the next place is prepared.
    presenter->SetAuto(false);
  }
}

// Plays the same stretch twice, once in one go and once destroying the scene at each save and
// entering it anew, then compares the final states. Whatever a save leaves out, or a restart does
// twice, shows up as a difference.
TEST_F(Training, CutAtEverySaveAndTakenUpAgainAPartEndsAsTheUncutOne) {
  // The first press of the auto button opens the settings; this marks it as already pressed.
  Util::SaveInt(PPKeys::HAS_CLICKED_IKUSEI_AUTO, 1);
  const auto play = [&](bool cuts) {
    if (presenter) presenter->Node().Destroy();
    SampleRun::Open(kPlainPlace);
    SampleRun::SkipToChoice(7);
    // Auto play would otherwise wait for the player at an answer, and nobody taps here.
    IkuseiSettingInfo{.isStopSelection = false}.Store();
    Util::SaveInt(PPKeys::IKUSEI_AUTO, 1);
    for (int starts = 1;; ++starts) {
      Enter();
      // Both belong to a single start. The sink below holds them by reference, so the scene is
      // destroyed before they go out of scope.
      std::optional<Dice> dice_at_cut;
      std::optional<IkuseiDataStorage> end;
      Run().save_sink = [&](ComebackTimingType next) {
        // Further saves may follow before the scene is destroyed. They are ignored, so that file
        // and dice stay those of one moment.
        if (dice_at_cut || end) return;
        if (next == ComebackTimingType::ShowPartResult) end = Run().State();
        if (!cuts) return;
        // The sink stands in for the usual saving, so the files have to be written here. In the
        // uncut run it merely watches for the end.
        Run().WriteSaveFiles(next);
        // Copied right at the save, because the scene may roll on until it is destroyed.
        dice_at_cut = RunDice();
      };
      // A run taken up exactly at its result has nothing more to play, so its state is taken at
      // once instead of waiting for a save.
      const bool is_at_end = TurnFlow(Run()).Next() == ComebackTimingType::ShowPartResult;
      if (is_at_end) end = Run().State();
      if (!PlayUntil([&] { return dice_at_cut || end; }, 900)) throw std::runtime_error("the run is stuck");
      presenter->Node().Destroy();
      if (end) return std::pair(*end, starts);
      // The next start draws what the uncut run drew at this point; with other dice the two would
      // part for reasons that have nothing to do with saving.
      RunDice() = *dice_at_cut;
    }
  };
  auto [uncut, one] = play(false);
  auto [cut, starts] = play(true);
  // Proves that the run really was cut many times; otherwise the comparison would hold trivially.
  EXPECT_GT(starts, 15);
  EXPECT_FALSE(uncut.occurrenceEpiIdDic.empty()) << "episodes are to be cut as well";
  // The pending notices are left out of the comparison by emptying them on both sides.
  uncut.remainingNoticeList = cut.remainingNoticeList = {};
  EXPECT_TRUE(cut == uncut);
}

TEST_F(Training, AnEpisodeThatIsLeftGoesOnBehindItsAnswerAndGivesItsRewardOnce) {
  EnterAtChoice(2);
  Run().debug.EpisodeId = 20101;
  player::Tap("restButton");
  SampleRun::ReadOnUntil([&] { return !Run().GetCurrentEpisodeSelectionTextList().empty(); });
  // Each reward of an episode adds one entry to this history, so its size tells whether one was
  // given twice.
  const auto gains = [&] {
    return Run().State().paramHistoryDic.at(ParamType::Happy).at(ParamUpType::Episode).size();
  };
  Enter();
  SampleRun::ReadOnUntil([&] { return gains() == 1; });
  // Restarted again, now with the reward already given: the episode must run to its end without
  // adding a second.
  Enter();
  SampleRun::ReadOnUntil([&] { return Run().GetElectionEpisodeList().empty(); });
  EXPECT_EQ(gains(), 1u);
  EXPECT_EQ(Run().State().selectionDic.at(20101).size(), 1u);
}

TEST_F(Training, ATapLeadsOnWhileALineIsHeardAndSwitchingAutoPlayOnDoesNot) {
  EnterAtChoice(2);
  Util::SaveInt(PPKeys::HAS_CLICKED_IKUSEI_AUTO, 1);
  Run().debug.EpisodeId = 20101;
  player::Tap("restButton");
  const auto is_heard = [] { return SampleRun::Views()->live2dCharacter->IsEpisodeVoicePlaying(); };
  SampleRun::ReadOnUntil(is_heard);
  const auto lines = [this] { return Run().Log().GetLogs().size(); };
  const std::size_t first = lines();
  Play(0.5);  // it is typed out
  // Two presses switch auto play on and off again. Neither may lead on to the next line while the
  // voice is still heard.
  for (int taps = 0; taps < 2; ++taps) {
    player::Tap("autoButton");
    Play(0.4);
    EXPECT_TRUE(is_heard() && lines() == first);
  }
  // A tap away from the buttons, by contrast, leads on at once and by exactly one line.
  player::TapAt({0, 100});
  Play(0.2);
  EXPECT_EQ(lines(), first + 1);
}

TEST_F(Training, AnAnswerThatIsPressedBeforeAutoPlayDrawsOneCounts) {
  Util::SaveInt(PPKeys::HAS_CLICKED_IKUSEI_AUTO, 1);
  // Once the answer is pressed while auto play is still on, once after the player has switched it
  // off.
  for (const bool takes_over : {false, true}) {
    SCOPED_TRACE(takes_over);
    if (presenter) presenter->Node().Destroy();
    EnterAtChoice(2);
    Run().SetIkuseiSetting(
        {.isSettingScenarioAuto = false, .isSettingIkuseiAuto = false, .isStopSelection = false});
    presenter->SetAuto(true);
    Run().debug.EpisodeId = 20101;
    player::Tap("restButton");
    SampleRun::ReadOnUntil([] { return player::CanTouch("selectButton0"); });
    // Fixes what auto play would draw. The 2 expected below is the number recorded for
    // `selectButton1`, so it tells the player's press from the drawn answer.
    RunDice().Script({0});
    Play(0.2);  // the answers slide in
    if (takes_over) {
      player::Tap("autoButton");
      // Long enough for auto play to answer if it were still at work.
      Play(2);
    }
    player::Tap("selectButton1");
    Play(0.6);
    EXPECT_EQ(Run().State().currentEpisodeSelectList.at(0).second, 2);
  }
}

TEST_F(Training, WhoTapsOnThroughTheTextsInOnePlaceGivesNoAnswerUnseen) {
  for (const double pace : {0.35, 1.1}) {
    SCOPED_TRACE(pace);
    EnterAtChoice(2);
    Run().debug.EpisodeId = 20101;
    player::Tap("restButton");
    // The middle of the answers, where `selectButton1` lies, as the recorded 2 shows once the
    // player has paused.
    const Vec2 place = player::PointOf(&SampleRun::Views()->choice->Node());
    for (double played = 0; played < 40; played += pace) player::TapAt(place), Play(pace);
    ASSERT_TRUE(player::CanTouch("selectButton1"));
    Play(1.2);  // he looks up
    player::TapAt(place);
    Play(0.1);
    EXPECT_EQ(Run().State().currentEpisodeSelectList.at(0).second, 2);
  }

  EnterAtChoice(2);
  Run().debug.EpisodeId = 20101;
  player::Tap("restButton");
  const Vec2 place = player::PointOf(&SampleRun::Views()->choice->Node());
  // A reference, so the loop sees an answer the moment it is recorded and stops.
  const auto& answers = Run().State().currentEpisodeSelectList;
  // Taps alternate between pauses of 0.8 and 2.5 seconds. The tap after a long pause may bring the
  // answers up, and the one 0.8 seconds later lands on them unseen. The condition is tested after
  // both, so an answer given by the quick tap ends the loop and fails the check below.
  for (int texts = 0; texts < 20 && answers.empty() && !player::CanTouch("selectButton1"); ++texts)
    for (const double pause : {0.8, 2.5}) player::TapAt(place), Play(pause);
  EXPECT_TRUE(player::CanTouch("selectButton1")) << "a calm tap brought them up, and a quicker one followed";
}

TEST_F(Training, AWagerIsWonBelowItsChanceWhichALessonMayRaise) {
  constexpr int kLost = 1, kWon = 2, kPlain = 40303, kByLesson = 40801;
  EnterAtChoice(2);
  // Plays one wager with a given roll and returns the number recorded for it. The episode is unset
  // once its answers are up, so the turns that follow bring no other.
  const auto wager = [&](int episode, int roll) {
    Run().debug.EpisodeId = episode;
    player::Tap("restButton");
    SampleRun::ReadOnUntil([] { return player::CanTouch("selectButton0"); });
    Run().debug.EpisodeId = 0;
    Play(0.5);
    // Scripted just before the tap, so that no earlier draw uses the roll up.
    RunDice().Script({roll});
    player::Tap("selectButton0");
    Play(0.1);
    const int result = Run().State().currentEpisodeSelectList.at(0).second;
    WaitForChoice();
    return result;
  };
  const auto stars = [&] { return Run().GetCurrentParam(ParamType::Happy); };
  const int before = stars();
  // The chance is 60: a roll of 60 loses and 59 wins, as the roll must lie below it.
  EXPECT_EQ(wager(kPlain, 60), kLost);
  EXPECT_EQ(stars(), before);
  EXPECT_EQ(wager(kPlain, 59), kWon);
  EXPECT_GT(stars(), before) << "the script takes the winner's way";
  // Keeps the rolls derived from the parameter below a hundred; at 189 the higher one is 94 + 1 =
  // 95.
  ASSERT_LT(stars(), 190);
  // The chance follows half the parameter. With 101 it lies near 50, so 51 must lose and 48 must
  // win. The parameter is read anew for each call, since a wager may change it.
  EXPECT_EQ(wager(kByLesson, stars() / 2 + 1), kLost);
  EXPECT_EQ(wager(kByLesson, stars() / 2 - 2), kWon);
}

TEST_F(Training, ASecondColdAfterAnEpisodeWantsNoTap) {
  EnterAtChoice(2, [](IkuseiDataManager& run) { run.SetCondition(ConditionType::Cold); });
  constexpr IkuEpiId kEpisode{20101};
  // Raised in the loaded table so that the episode brings the cold to a run that already has one.
  const_cast<IkuEpiTable::Info&>(DataManager::iku_epi_table().GetInfo(kEpisode)).get_cold = 100;
  Run().debug.EpisodeId = ToInt(kEpisode);
  player::Tap("restButton");
  SampleRun::ReadOnUntil([this] { return Run().InEpisode; });
  Run().debug.EpisodeId = 0;
  SampleRun::ReadOnUntil([this] { return Run().GetElectionEpisodeList().empty(); });
  // From here time merely passes, without reading on: within 3 seconds the episode must end by
  // itself.
  EXPECT_TRUE(PlayUntil([this] { return !Run().InEpisode; }, 3));
}

TEST_F(Training, AnEpisodeWithoutAScriptIsPassedOver) {
  EnterAtChoice(2);
  Run().debug.EpisodeId = 987654;
  player::Tap("restButton");
  WaitForChoice();
  // The skipped episode has to be reported with its id, not dropped in silence.
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("987654"));
  EXPECT_TRUE(Run().GetElectionEpisodeList().empty());
  EXPECT_FALSE(Run().InEpisode);
}

TEST_F(Training, ARefusedPartEndCanBeSentAgain) {
  ReachPartResult();
  server.Fail({.how = Failure::Status, .path = "game/trainingPartEnd", .code = 10016});
  player::Tap("nextButton");
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }));
  PressDialog(1);
  Play(0.5);
  // The refusal holds for one request, so the same button must work again and lead into part 2.
  player::Tap("nextButton");
  WaitForChoice();
  EXPECT_EQ(Run().CurrentPartNo(), 2);
}

TEST_F(Training, APartThatTheServerHasTakenIsNotSentAgain) {
  ReachPartResult();
  // With an empty sink the save still names the state before the request, while the server has
  // already moved to part 2.
  Run().save_sink = [](ComebackTimingType) {};  // killed before the answer is saved
  player::Tap("nextButton");
  ASSERT_TRUE(PlayUntil([] { return DataManager::user_training_data().part_num == 2; }));
  // Other music first, so that hearing the result's below proves that the restarted scene went
  // through the result.
  AudioManager::Instance()->PlayBgm(CommonBGM::home);
  Enter();
  EXPECT_TRUE(PlayUntil([] { return AudioManager::Instance()->playBGMName == "result_bgm"; }, 5));
  WaitForChoice();
  EXPECT_EQ(Run().CurrentPartNo(), 2);
  EXPECT_EQ(server.Requests("game/trainingPartEnd").size(), 1u);
}

TEST_F(Training, ARunWhoseSpotHasClosedEndsWithItsResultWhenItIsTakenUp) {
  EnterAtChoice(3);
  CloseSpot();
  // Set before entering, since the scene looks at it when the run is taken up.
  DataManager::homeScreenDisplayInfo().is_show_popup_limited_finished = true;
  Enter();
  SampleRun::ReadOnUntil([] { return player::CanTouch("nextButton"); });
  Play(1);
  EXPECT_FALSE(player::CanTouch("interruptButton"));
  player::Tap("nextButton");
  SampleRun::ReadOnUntil([] { return player::CanTouch("infoPanel/okButton"); });
  EXPECT_EQ(server.Requests("game/trainingPartEnd").size(), 1u);
  EXPECT_FALSE(IkuseiUtil::HasComeBackFile());
}

TEST_F(Training, ThatItsSpotHasClosedIsSaidOfOneRunAlone) {
  EnterAtChoice(3);
  DataManager::homeScreenDisplayInfo().is_show_popup_limited_finished = true;
  Enter();
  // The test does not clear the flag itself. The first entry must have used it up, or the next run
  // would be ended instead of standing at its turn 3.
  presenter->Node().Destroy();
  EnterAtChoice(3);  // another
  EXPECT_EQ(Run().CurrentTurnNo(), 3);
}

TEST_F(Training, TheFirstFreeRunCountsOnceItsResultIsThereEvenIfTheGuideIsNotHeard) {
  ReachPartResult();
  // Deleted after the result is reached, so the guide is due again and is not played through here.
  Util::Delete(PPKeys::KOBETSU_TUTORIAL);
  ASSERT_TRUE(TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei));
  player::Tap("kakuseiButton");
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }));
  PressDialog(2);
  SampleRun::ReadOnUntil([] { return player::CanTouch("infoPanel/okButton"); });
  EXPECT_FALSE(TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei));
}

TEST_F(Training, LeavingASpotThatHasJustClosedLeadsHomeEvenIfItsEndIsRefused) {
  ReachPartResult();
  CloseSpot();
  server.Fail({.how = Failure::Status, .path = "game/trainingPartEnd", .code = 10016});
  player::Tap("interruptButton");
  for (const int button : {2, 1, 1}) {  // the question, the closed spot, the refusal
    ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }));
    PressDialog(button);
  }
  EXPECT_EQ(SceneAfterChange(), "Home");
  // The server refused the end, so the file must remain for a later attempt.
  EXPECT_TRUE(IkuseiUtil::HasComeBackFile());
}

TEST_F(Training, AnItemIsUsedOnceAndTakesNoTurn) {
  EnterAtChoice(2, [](IkuseiDataManager& run) { run.SetStamina(20); });
  for (const char* button : {"itemDirectButton", "useButton", "itemUseButton"}) {
    player::Tap(button);
    Play(0.6);
  }
  WaitForChoice();
  // Taken up again from the save: the item must stay used and the turn must still be the second.
  Enter();
  WaitForChoice();
  EXPECT_EQ(Run().GetUnUseItemNum(), 0);
  EXPECT_EQ(Run().CurrentTurnNo(), 2);
}

TEST_F(Training, TheTurnGoesOnWithoutADisasterThatTheServerRefuses) {
  RestBeforeDisaster();
  server.Fail({.how = Failure::Status, .path = "game/eventHitDisaster", .code = 10016});
  SampleRun::ReadOnUntil([&] { return DialogCount() == 1; });
  PressDialog(1);
  WaitForChoice();
  EXPECT_EQ(Run().CurrentTurnNo(), 3);
}

TEST_F(Training, ADisasterThatWasPutOffCanBeVisitedLater) {
  RestBeforeDisaster();
  SampleRun::ReadOnUntil([] { return player::CanTouch("subjugationButton"); });
  player::Tap("postponeButton");
  WaitForChoice();
  // The fixture provides just the title and home scenes, so the target of this change has to be
  // added first.
  UseEmptyScenes({"HintTalk"});
  player::Tap("disasterAppearingButton");
  EXPECT_EQ(SceneAfterChange(), "HintTalk");
}

TEST_F(Training, ADisasterThatIsDeclinedInVainGivesItsButtonsBack) {
  RestBeforeDisaster();
  // With this setting the scene declines the disaster by itself. That request is refused, and the
  // player then declines by hand.
  Run().SetIkuseiSetting({.isSkipDisasterRank2 = true});
  server.Fail({.how = Failure::Status, .path = "game/eventDisasterStop", .code = 10016});
  SampleRun::ReadOnUntil([&] { return DialogCount() == 1; });
  PressDialog(1);
  Play(0.5);
  player::Tap("discontinueButton");
  PressDialog(2);
  WaitForChoice();
  EXPECT_FALSE(Run().IsDisasterAppearing());
}

TEST_F(Training, AutoPlayKeepsFingersOffTheCommandsAndStopsWhenAsked) {
  Util::SaveInt(PPKeys::HAS_CLICKED_IKUSEI_AUTO, 1);
  EnterAtChoice(2);
  player::Tap("autoButton");
  EXPECT_FALSE(player::CanTouch("restButton"));
  // Short enough for the second press to come before auto play has chosen a command; the 3 seconds
  // after it show that none follows.
  Play(0.4);
  player::Tap("autoButton");
  Play(3);
  EXPECT_TRUE(presenter->IsChoosing());
  EXPECT_EQ(Run().CurrentTurnNo(), 2);
}

TEST_F(Training, AVolumeThatWasSetBeforeATapBesideTheSettingsStays) {
  EnterAtChoice(2);
  const auto volume = [] { return AudioManager::Instance()->GetVolume_BGM(VolumeType::General); };
  // A tap outside the window closes it; the waits let it open before and close after.
  const auto tap_beside = [this] {
    Play(0.6);
    player::TapAt({0, -630});
    Play(0.4);
  };
  TapInTurn({"menuButton", "settingButton"});
  // Pulled far past its left end, the slider stands at zero.
  player::Drag("soundSettingSlider0", {-400, 0});
  ASSERT_EQ(volume(), 0);
  tap_beside();
  TapInTurn({"settingButton"});
  EXPECT_EQ(volume(), 0);
  tap_beside(), tap_beside();  // the menu, too
  TapInTurn({"autoButton"});   // opens them at its first press
  EXPECT_EQ(volume(), 0);
}

TEST_F(Training, TheBackKeyLeavesTheRunWithItsFile) {
  EnterAtChoice(2);
  player::PressKey(Key::Back);
  Play(0.5);
  // Button 1 stays in the run and button 2 further down leaves it, so both answers to the question
  // are covered.
  PressDialog(1);
  Play(0.5);
  ASSERT_TRUE(player::CanTouch("restButton"));
  player::PressKey(Key::Back);
  Play(0.5);
  PressDialog(2);
  EXPECT_EQ(SceneAfterChange(), "Home");
  EXPECT_TRUE(IkuseiUtil::CheckComeBackFile());
}

TEST_F(Training, ATextSpeedOutOfRangeIsNoReasonToLoseTheRun) {
  Util::SaveInt(PPKeys::STORY_TEXT_SPEED, 0);
  EnterAtChoice(2);
  // The odd value is kept as stored; what counts is that the scene reaches its choice with it.
  EXPECT_EQ(Run().GetSetting().textSpeedValue, 0);
}

}  // namespace
}  // namespace velumen::Ikusei
