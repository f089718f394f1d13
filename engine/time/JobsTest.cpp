/*
 * Checks that a job's result reaches the main thread before game time moves on, and that a failed
 * job is logged and still answers, with an empty result.
 */
#include <thread>

#include "engine/testing/EngineFixture.h"
#include "engine/time/Jobs.h"

namespace velumen {
namespace {

using JobsTest = EngineFixture;

TEST_F(JobsTest, TheResultComesOnTheMainThreadWhileTheTestClockStandsStill) {
  std::thread::id worked_on, heard_on;
  // Not a time the test expects, so the 0 below also shows that the callback ran.
  double heard_at = -1;
  RunJob(
      [] {
        std::this_thread::sleep_for(std::chrono::milliseconds(30));
        return std::make_unique<std::thread::id>(std::this_thread::get_id());
      },
      {this, [&](std::optional<std::unique_ptr<std::thread::id>> result) {
         worked_on = *result.value();
         heard_on = std::this_thread::get_id();
         heard_at = engine.time.game;
       }});
  Play(1);
  EXPECT_EQ(heard_on, std::this_thread::get_id());
  EXPECT_NE(worked_on, heard_on);
  EXPECT_EQ(heard_at, 0);
}

TEST_F(JobsTest, WorkThatThrowsIsLoggedAndItsCallerStillHears) {
  // Filled beforehand, so that finding it empty proves the callback was called.
  std::optional<int> heard = 1;
  RunJob([]() -> int { throw std::runtime_error("broken"); },
         {this, [&](std::optional<int> it) { heard = it; }});
  Play(0.1);
  EXPECT_FALSE(heard);
  EXPECT_NE(TakeErrors().find("broken"), std::string::npos);
}

}  // namespace
}  // namespace velumen
