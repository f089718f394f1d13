/*
 * Plays long ways through the game as tests: the newcomer's stretches, and a visit to a sample
 * server that is told beforehand to fail.
 */
#include <gtest/gtest.h>

#include "game/workbench/Stretch.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

using NewcomerWalkTest = testing::TestWithParam<const char*>;

TEST_P(NewcomerWalkTest, ComesToItsEndWithWhatHeHasEarned) {
  // A stretch reports trouble by throwing, so an end without an exception is the whole check.
  EXPECT_NO_THROW(Stretch::All().at(GetParam())->Walk({}));
}

INSTANTIATE_TEST_SUITE_P(Evening, NewcomerWalkTest, testing::Values("new", "new-runs", "new-house"));

TEST(WalkTest, NothingThatFailsBehindTheTitleKeepsHimFromHome) {
  using sample::Failure;
  Visit visit("troubled", {});
  visit.minds_errors = false;
  sample::Server& server = visit.Server();
  const Failure troubles[] = {
      {.how = Failure::Status, .code = 90000},
      {.how = Failure::Status, .code = 12345},
      {.how = Failure::Http, .code = 500},
      {.how = Failure::Drop},
      {.how = Failure::BreakOff},
      {.how = Failure::Nonsense},
  };
  const char* const paths[] = {"QxMasterData", "game/home", "game/tutorialGachaRoll", "home_bg_",
                               "isetin_main"};
  for (const char* path : paths) {
    // Five paths with six troubles each: thirty failures are lined up before the launch.
    for (Failure trouble : troubles) {
      trouble.path = path;
      server.Fail(trouble);
    }
  }
  visit.Launch();
  visit.Register();
  visit.GoOnToHome();
  // Six requests at least for each path, as many as there are troubles for it.
  for (const char* path : paths) EXPECT_GE(server.Requests(path).size(), std::size(troubles)) << path;
}

}  // namespace
}  // namespace velumen
