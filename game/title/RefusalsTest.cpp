// Whatever goes wrong between the title and home, the player is told, and a second try gets through.

#include "game/core/start/Identity.h"
#include "game/core/start/UserData.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/title/testing/TitleFixture.h"

namespace velumen {
namespace {

using sample::Failure;

// The state in which the player arrives; it decides which requests lie on the way in.
enum class Who { New, BeforeTheDownload, Known, WithNewTerms };

struct Step {
  const char* name;
  Who who;
  const char* path;
  // The scene that the player must reach in the end, in spite of the trouble.
  const char* leads_to = "Home";
};

// One request on the way in for each row, with a player whose way passes through it: only someone
// with new terms, for instance, has the version checked and the terms accepted.
const Step kSteps[] = {
    {"Title", Who::Known, "game/title"},
    {"SignUp", Who::New, "game/signup", "Story"},
    {"FirstHome", Who::New, "game/home", "Story"},
    {"AssetList", Who::BeforeTheDownload, "QxFileAssetList", "Download"},
    {"Version", Who::WithNewTerms, "game/checkAppVersion"},
    {"Terms", Who::WithNewTerms, "game/acceptServiceTerm"},
    {"LogIn", Who::Known, "game/login"},
};

struct Trouble {
  const char* name;
  Failure::How how;
  // Stays 0 for failures that carry no number, such as a dropped connection.
  int code = 0;
};

const Trouble kTroubles[] = {
    {"Maintenance", Failure::Status, 90000},
    {"TooOld", Failure::Status, 90001},
    {"Suspended", Failure::Status, 90004},
    {"UnknownStatus", Failure::Status, 12345},
    {"MerelyRefused", Failure::Status, 20011},
    {"Http500", Failure::Http, 500},
    {"Dropped", Failure::Drop},
    {"AnswerLost", Failure::BreakOff},
    {"Nonsense", Failure::Nonsense},
};

class RefusalsTest : public TitleFixture, public testing::WithParamInterface<Step> {
 protected:
  /// Presses what is in front, and of a dialog the first button, which gives up. Gives whether that leads in.
  bool GetIn() {
    // The limit turns a circle of dialogs into a failed test instead of an endless one.
    for (int deeds = 0; deeds < 40; ++deeds) {
      if (SceneManager::Instance()->actualScene != "Title") return true;
      // Asked first, because the general rule below would press this dialog's first button and so
      // turn the download down.
      if (IsOfferedTheDownload()) {
        Tap("button2");
      } else if (player::CanTouch("defaultName")) {
        FillInAndConfirm();
      } else if (!TapOneOf({"button1", "titleButton", "accept", "startButton"})) {
        // Nothing can be pressed at the moment, so time must pass for a window, a fade or an
        // answer.
        engine.Play(1, 0.1);
      }
    }
    return false;
  }

 private:
  bool IsOfferedTheDownload() {
    // A dialog with an error number may have a second button too; that one must not be taken for
    // the offer.
    return player::CanTouch("button2") && Dialog().errorNum.empty() && Dialog().Button2Text == "OK";
  }

  bool TapOneOf(std::initializer_list<const char*> buttons) {
    // The order counts: a dialog's button is tried before those of the title itself.
    const auto found = std::ranges::find_if(buttons, player::CanTouch);
    if (found != buttons.end()) Tap(*found);
    return found != buttons.end();
  }
};

TEST_P(RefusalsTest, LeaveThePlayerWhereHeCanTryAgain) {
  const Step& step = GetParam();
  if (step.who != Who::New) game.UseSampleAccount();
  if (step.who == Who::WithNewTerms)
    server.Serve("game/title", R"({"status": 0, "service_term": {"id": 2}})");
  // Taken before the first trouble, to be compared after each one.
  const std::string account = Util::Uid() + Util::Did();

  for (const Trouble& trouble : kTroubles) {
    SCOPED_TRACE(trouble.name);
    // The round before has signed up, so the player must be made new again.
    if (step.who == Who::New) Util::DeleteUser();
    if (step.who == Who::BeforeTheDownload) TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_download);
    // The count runs on over the rounds, so only a rise shows that this round really sent the
    // request.
    const int before = Sent(step.path);
    // Set before the title opens, because the scene sends its first request as it starts.
    server.Fail({.how = trouble.how, .path = step.path, .code = trouble.code});
    OpenTitle();
    ASSERT_TRUE(GetIn());
    EXPECT_EQ(SceneAfterChange(), step.leads_to);
    EXPECT_GT(Sent(step.path), before);
    // No refusal may cost a known player the account or put another in its place.
    if (step.who != Who::New) EXPECT_EQ(Util::Uid() + Util::Did(), account);
    TakeErrors();  // of the fatal dialogs
  }
}

// Each step is a test of its own and goes through the nine troubles in turn, which makes 63 ways
// in.
INSTANTIATE_TEST_SUITE_P(OnTheWayIn, RefusalsTest, testing::ValuesIn(kSteps),
                         [](const auto& each) { return each.param.name; });

}  // namespace
}  // namespace velumen
