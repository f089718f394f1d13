/*
 * Checks that a routine waiting on `Posted` goes on after every ending tried here: an answer, a
 * refusal, a retry dialog answered or taken away, and a new day. A small component posts under a
 * `TouchBlock` and notes the result, while a button in the scene shows whether touches get
 * through. The last test checks the block by itself.
 */
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "game/core/requests/Endpoint.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Posted.h"
#include "game/core/requests/Traits.h"
#include "game/data/ServerClock.h"
#include "game/testing/GameFixture.h"
#include "game/ui/buttons/TouchBlock.h"

namespace velumen {
namespace {

struct StatusEchoApi : Endpoint, dont_show_popup_api {
  StatusEchoApi() : Endpoint("game/scenarioFavorites") {}
  void SetResponse(const Json& answer) override { echo = answer.Get<int>("echo"); }
  int echo = 0;
};

struct Asker : Component {
  Routine Ask() {
    const TouchBlock block;
    const auto reply = co_await Posted(StatusEchoApi());
    // Three values tell the outcomes apart: 0 while the wait lasts, 7 for the served answer, -1
    // for a failure.
    heard = reply ? reply->echo : -1;
  }
  int heard = 0;
};

class PostedTest : public GameFixture {
 protected:
  PostedTest() {
    LogIn();
    UseEmptyScenes();
    server.Serve(kPath, R"({"status": 0, "echo": 7})");
    Service<Templates>().Define("Below", "<MainButton name='below'/>");
    Instantiate("Below", scene);
  }
  void Ask() {
    asker->Start(asker->Ask());
    Play(1);
  }

  static constexpr char kPath[] = "game/scenarioFavorites";
  const Ref<Asker> asker = scene->AddChild("asker")->Add<Asker>();
};

TEST_F(PostedTest, GivesTheFilledRecordAndFreesTheScreen) {
  Ask();
  EXPECT_EQ(asker->heard, 7);
  EXPECT_TRUE(player::CanTouch("below"));
}

TEST_F(PostedTest, ARefusalEndsTheWait) {
  server.Fail({.how = Failure::Status, .path = kPath, .code = 10015});
  Ask();
  EXPECT_EQ(asker->heard, -1);
}

TEST_F(PostedTest, TheRetryDialogCanBeAnsweredThroughTheBlock) {
  server.Fail({.how = Failure::BreakOff, .path = kPath});
  Ask();
  EXPECT_EQ(asker->heard, 0);
  // When button 1 is the one that closing stands for, it is cancel and retry is button 2;
  // otherwise retry is button 1.
  PressDialog(Dialog().closeFuncNo == 1 ? 2 : 1);
  Play(1);
  EXPECT_NE(asker->heard, 0);
}

TEST_F(PostedTest, ADialogThatIsTakenAwayEndsTheWait) {
  server.Fail({.how = Failure::BreakOff, .path = kPath});
  Ask();
  // No button's action runs here, so the wait has to end without either callback being called.
  ErrorManager::Instance()->CloseAllErrorWin();
  Play(1);
  EXPECT_EQ(asker->heard, -1);
}

TEST_F(PostedTest, ANewDayEndsTheWait) {
  Ask();
  DataManager::SetServerTime(DataManager::GetAcutalServerTime().AddDays(1));
  Ask();
  EXPECT_EQ(asker->heard, -1);
  // Only the first `Ask` reached the server; the one after the change of day ended unsent.
  EXPECT_EQ(server.Requests(kPath).size(), 1u);
}

TEST_F(PostedTest, ABlockKeepsTheBackKeyOffAndEndsWithItsOwner) {
  struct Holder : Component {
    TouchBlock block;
  };
  const Ref<Holder> holder = scene->AddChild("holder")->Add<Holder>();
  PlayFrames();
  player::PressKey(Key::Back);
  EXPECT_EQ(DialogCount(), 0);
  EXPECT_FALSE(player::CanTouch("below"));
  // The block is a member of the component, so destroying the node ends it and touches get through
  // again.
  holder->Node().Destroy();
  PlayFrames();
  EXPECT_TRUE(player::CanTouch("below"));
}

}  // namespace
}  // namespace velumen
