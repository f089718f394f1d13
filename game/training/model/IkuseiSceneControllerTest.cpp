/*
 * Runs the scene controller with a small template and a presenter that takes up the run but draws
 * nothing. The fixture points the open run's place at that presenter, and each test enters the
 * scene and then looks at the windows, the logged errors or the run. Covered are failures during
 * and after the start, the choice of face pictures, and the debug switches in two build flavours.
 */
#include "engine/controls/Dropdown.h"
#include "engine/storage/Files.h"
#include "engine/templates/Templates.h"
#include "engine/text/InputField.h"
#include "game/core/start/ServerListEnv.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSceneController.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/debug/IkuseiDebug.h"
#include "game/training/model/debug/IkuseiDebugWindow.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/model/testing/OpenRunFixture.h"
#include "game/training/places/MagicalHouseGardenDataManager.h"

namespace velumen::Ikusei {
namespace {

using testing::HasSubstr;

// A place number for these tests, under which the presenter below is registered.
constexpr SpecialCommandId kTestPlace{901};

/// It takes the run up, and shows nothing.
struct BlindPresenter : IkuseiPresenter {
  void Initialize(const Ref<Object>&) override {
    // Puts the run where the tests can reach it; it stays empty when no presenter is initialized.
    Service<RunPointer>() =
        TakeUpRun(Service<Dice>(), [] { return std::make_unique<MagicalHouseGardenDataManager>(); });
  }
  void ChangeStillScreen(bool) override {}
  void OnClickStillOffButton() override {}
  void OnClickStillOnButton() override {}
};
// Registered for a free run only, the default kind, which the tutorial test relies on.
const RegisterPresenter<BlindPresenter> registered(kTestPlace);

class TrainingScene : public OpenRunFixture {
 protected:
  TrainingScene() {
    const ResinTable::Info& spot =
        DataManager::resin_table().GetInfo(DataManager::user_training_data().resin_id);
    // The table hands out constant rows, so the cast changes the row in place. The controller then
    // finds the test place through its normal lookup.
    const_cast<ResinTable::Info&>(spot).special_command_id = kTestPlace;
    Service<Templates>().Define("BareRun", R"(
      <IkuseiSceneController size="fill" faceIcons="f1 f2" coldFaceIcons="c1 c2" adultFaceIcon="a5 c5 a6 c6">
        <Object name="canvas" size="fill"/>
      </IkuseiSceneController>)");
  }

  Ref<IkuseiSceneController> Enter() {
    const auto controller = Instantiate<IkuseiSceneController>("BareRun", scene);
    Play(0.3);
    return controller;
  }
  // The exception is caught and logged by the guard, so the test goes on and the controller hears
  // of it through the log.
  static void Throw() {
    Guarded("a view", [] { throw std::runtime_error("a view broke"); });
  }

  RunPointer& run = Service<RunPointer>();
};

TEST_F(TrainingScene, AnExceptionEndsTheRunOnlyWhileItStarts) {
  Ref<IkuseiSceneController> controller = Enter();
  ASSERT_TRUE(run);
  // Logged while the run still starts, but it is no exception, so no window may follow.
  log::Error("only an error");
  controller->ClearLogMessageReceived();
  Throw();
  EXPECT_EQ(DialogCount(), 0);

  // The first controller has finished starting for good; a new one is needed to be in the starting
  // state again.
  controller->Node().Destroy();
  Enter();
  Throw();
  // The second exception must not add a window to the first, hence the count of 1 below.
  Throw();
  Play(0.3);
  EXPECT_EQ(DialogCount(), 1);
  EXPECT_TRUE(IkuseiUtil::HasComeBackFile()) << "until he agrees: closing the app gives it another chance";
  PressDialog(1);
  EXPECT_FALSE(IkuseiUtil::HasComeBackFile());
  EXPECT_THAT(TakeErrors(), HasSubstr("a view broke"));
}

TEST_F(TrainingScene, ADamagedFileIsRefusedWithTheWindowThatGivesTheRunUp) {
  DataManager::user_training_data().part_num = 3;
  Service<Files>().Write(IkuseiUtil::comebackDataPath(), "damaged");
  Enter();
  EXPECT_THAT(TakeErrors(), HasSubstr("no good file"));
  EXPECT_EQ(Dialog().wintext, Localized("IKUSEI_SCENE_READ_DATA_FAIL_TEXT"));
  PressDialog(1);
  // The run ends only when the stop request has been answered, so frames are played until then.
  ASSERT_TRUE(PlayUntil([] { return !DataManager::user_training_data().IsIkusei(); }));
  EXPECT_EQ(SceneAfterChange(), "Home");
}

TEST_F(TrainingScene, APlaceWithoutAPresenterForTheTutorialEndsInTheWindow) {
  TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_ikusei);
  // The lookup for the tutorial gives null, so the controller has no presenter, and the click must
  // pass without effect.
  Enter()->OnClickStillOnButton();
  Play(1);
  EXPECT_FALSE(run);
  EXPECT_THAT(TakeErrors(), HasSubstr("no presenter"));
  EXPECT_EQ(DialogCount(), 1);
}

TEST_F(TrainingScene, FaceIcons) {
  const Ref<IkuseiSceneController> controller = Enter();
  // With two names in each plain list, characters 0 and 3 fall outside on either side. Characters
  // 2 and 7 lie just beyond the grown-up pair's range or further from it, and must give an empty
  // name even though 2 has a plain face.
  const std::tuple<int, bool, bool, const char*> cases[] = {
      {1, false, false, "f1"}, {2, true, false, "c2"}, {0, false, false, ""}, {3, true, false, ""},
      {5, false, true, "a5"},  {6, true, true, "c6"},  {2, false, true, ""},  {7, false, true, ""}};
  for (const auto& [chara, cold, adult, icon] : cases)
    EXPECT_EQ(controller->GetFaceIcon(CharaId{chara}, cold, adult), icon) << chara;
}

TEST_F(TrainingScene, DebugSwitchesSteerTheRunInDebugBuildsOnly) {
  Service<Templates>().Define("IkuseiDebugObject",
                              R"(<IkuseiDebugObject condition="Cold" startPartNo="5" startTurnNo="15"/>)");
  // The same steps run in both flavours: with Product the switches must leave the run as it was,
  // with Debug they must reach it.
  for (const auto flavour : {ServerListEnv::Flavour::Product, ServerListEnv::Flavour::Debug}) {
    const bool debugs = flavour == ServerListEnv::Flavour::Debug;
    Service<ServerListEnv>().flavour = flavour;
    const Ref<IkuseiSceneController> controller = Enter();
    EXPECT_EQ(run->debug.Condition, debugs ? ConditionType::Cold : ConditionType::None);
    // Part 5 is not taken over in either flavour, while turn 15 is taken in the debug one.
    EXPECT_EQ(IkuseiDebug::StartPartNo(), std::nullopt);
    EXPECT_EQ(IkuseiDebug::StartTurnNo(), debugs ? std::optional(15) : std::nullopt);

    // The window opens in both flavours, so what is tested is that its entries have no effect on
    // the run in Product, not that it is absent.
    const auto window = InstantiateChildObject<IkuseiDebugWindow>(Template::Named("IkuseiDebugWindow"),
                                                                  controller->GetCanvasTransform());
    window->Initialize();
    window->Open();
    Play(0.3);
    player::Find("episodeField")->Find<InputField>()->SetText("12");
    player::Find("commuResultDropdwon")->Find<Dropdown>()->SetValue(3);
    player::Tap("skillProbToggle");
    EXPECT_EQ(run->debug.SkillProbability100Percent, debugs);
    EXPECT_EQ(run->debug.EpisodeId, debugs ? 12 : 0);
    EXPECT_EQ(run->debug.CommuResult, debugs ? CommuResultType::Failed : CommuResultType::None);
    // Removes this controller before the next flavour enters the scene with its own.
    controller->Node().Destroy();
  }
}

}  // namespace
}  // namespace velumen::Ikusei
