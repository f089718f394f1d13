/*
 * Checks how a run starts and how it fails to start, on a bare scene that holds just the
 * controller and its canvas. The fixture points the open run's spot at a test place whose
 * presenter never finishes loading, so the controller stays in its starting phase until a test
 * ends that phase itself. The tests then log exceptions, damage the save file, ask for a tutorial
 * presenter or switch the build flavour, and look at the windows, the files and the run.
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
#include "game/training/engine/IkuseiPresenter.h"
#include "game/training/engine/IkuseiSceneController.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/debug/IkuseiDebug.h"
#include "game/training/model/debug/IkuseiDebugWindow.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/model/testing/OpenRunFixture.h"
#include "game/training/places/housegarden/MagicalHouseGardenDataManager.h"

namespace velumen::Ikusei {
namespace {

using testing::HasSubstr;

constexpr SpecialCommandId kTestPlace{901};

/// It takes the run up, and never gets as far as showing it.
struct BlindPresenter : IkuseiPresenter {
  RunPointer MakeRun() override { return std::make_unique<MagicalHouseGardenDataManager>(); }
  // The condition never comes true, so the run is never shown and nothing but a test calls
  // `ClearLogMessageReceived`.
  Task LoadResource() override {
    co_await Until([] { return false; });
  }
};
// Registered for `RunKind::Free` alone, by the default argument; the tutorial test relies on that.
const RegisterPresenter<BlindPresenter> registered(kTestPlace);

class TrainingScene : public OpenRunFixture {
 protected:
  TrainingScene() {
    const ResinTable::Info& spot =
        DataManager::resin_table().GetInfo(DataManager::user_training_data().resin_id);
    // Changes the table's own row, because the controller reads the place from there when it
    // starts. It must happen before `Enter`.
    const_cast<ResinTable::Info&>(spot).special_command_id = kTestPlace;
    Service<Templates>().Define("BareRun", R"(
      <IkuseiSceneController size="fill">
        <Object name="canvas" size="fill"/>
      </IkuseiSceneController>)");
  }

  Ref<IkuseiSceneController> Enter() {
    const auto controller = Instantiate<IkuseiSceneController>("BareRun", scene);
    Play(0.3);
    return controller;
  }
  // `Guarded` keeps the exception out of the test and brings it to the log, where the controller
  // listens.
  static void Throw() {
    Guarded("a view", [] { throw std::runtime_error("a view broke"); });
  }
};

TEST_F(TrainingScene, AnExceptionEndsTheRunOnlyWhileItStarts) {
  Ref<IkuseiSceneController> controller = Enter();
  ASSERT_TRUE(controller->Presenter());
  // An entry that is no exception opens no window, even during the start.
  log::Error("only an error");
  controller->ClearLogMessageReceived();
  Throw();
  EXPECT_EQ(DialogCount(), 0);

  // The next controller begins with `is_starting` true again, so the same exception now counts.
  controller->Node().Destroy();
  Enter();
  Throw();
  // The second one must not open a second window.
  Throw();
  Play(0.3);
  EXPECT_EQ(DialogCount(), 1);
  EXPECT_TRUE(IkuseiUtil::HasComeBackFile()) << "until he agrees: closing the app gives it another chance";
  // With the stop refused, giving up leads home without deleting the files.
  server.Fail({.how = Failure::Status, .path = "game/trainingStop", .code = 10016});
  PressDialog(1);
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }));
  EXPECT_TRUE(IkuseiUtil::HasComeBackFile()) << "the server still holds the run open";
  EXPECT_THAT(TakeErrors(), HasSubstr("a view broke"));
}

TEST_F(TrainingScene, ADamagedFileIsRefusedWithTheWindowThatGivesTheRunUp) {
  DataManager::user_training_data().part_num = 3;
  Service<Files>().Write(IkuseiUtil::comebackDataPath(), "damaged");
  Enter();
  EXPECT_THAT(TakeErrors(), HasSubstr("no good file"));
  EXPECT_EQ(Dialog().wintext, Localized("IKUSEI_SCENE_READ_DATA_FAIL_TEXT"));
  PressDialog(1);
  // Here the server accepts, so the file is deleted before the scene changes.
  ASSERT_TRUE(PlayUntil([] { return !DataManager::user_training_data().IsIkusei(); }));
  EXPECT_EQ(SceneAfterChange(), "Home");
  EXPECT_FALSE(IkuseiUtil::HasComeBackFile());
}

TEST_F(TrainingScene, APlaceWithoutAPresenterForTheTutorialEndsInTheWindow) {
  // The place has no presenter for `RunKind::Tutorial`, so `OnStart` throws, and its own listener
  // answers with the window.
  TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_ikusei);
  Enter();
  EXPECT_THAT(TakeErrors(), HasSubstr("no presenter"));
  EXPECT_EQ(DialogCount(), 1);
}

TEST_F(TrainingScene, DebugSwitchesSteerTheRunInDebugBuildsOnly) {
  Service<Templates>().Define("IkuseiDebugObject",
                              R"(<IkuseiDebugObject condition="Cold" startPartNo="5" startTurnNo="15"/>)");
  for (const auto flavour : {ServerListEnv::Flavour::Product, ServerListEnv::Flavour::Debug}) {
    const bool debugs = flavour == ServerListEnv::Flavour::Debug;
    Service<ServerListEnv>().flavour = flavour;
    const Ref<IkuseiSceneController> controller = Enter();
    const IkuseiDataManager* run = &controller->Presenter()->Run();
    EXPECT_EQ(run->debug.Condition, debugs ? ConditionType::Cold : ConditionType::None);
    // Empty in both flavours although the template says 5, while the turn number 15 gets through
    // in the debug flavour.
    EXPECT_EQ(IkuseiDebug::StartPartNo(), std::nullopt);
    EXPECT_EQ(IkuseiDebug::StartTurnNo(), debugs ? std::optional(15) : std::nullopt);

    // The window is made by hand in both flavours, so the product pass shows that its controls
    // leave the run alone even when they can be reached.
    const auto window = Instantiate<IkuseiDebugWindow>(controller->GetCanvasTransform());
    window->Initialize();
    window->Open();
    Play(0.5);
    player::Find("episodeField")->Find<InputField>()->SetText("12");
    player::Find("commuResultDropdwon")->Find<Dropdown>()->SetValue(3);
    player::Tap("skillProbToggle");
    EXPECT_EQ(run->debug.SkillProbability100Percent, debugs);
    EXPECT_EQ(run->debug.EpisodeId, debugs ? 12 : 0);
    EXPECT_EQ(run->debug.CommuResult, debugs ? CommuResultType::Failed : CommuResultType::None);
    // Ends this flavour's controller before the next pass makes its own. `run` must not be used
    // after this.
    controller->Node().Destroy();
  }
}

}  // namespace
}  // namespace velumen::Ikusei
