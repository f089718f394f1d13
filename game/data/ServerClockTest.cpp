/*
 * Checks that the clock follows real time from the last valid answer.
 */
#include "engine/device/DeviceTime.h"
#include "engine/testing/EngineFixture.h"
#include "game/data/ServerClock.h"

namespace velumen {
namespace {

using ServerClockTest = EngineFixture;

TEST_F(ServerClockTest, RunsInRealTimeFromTheLastAnswer) {
  EXPECT_NEAR(DataManager::GetTimeDifference(DeviceTime()).TotalSeconds(), 0, 60);
  engine.Frame(100);
  DataManager::SetServerTime("2026-12-26 12:00:00");
  // The scale must not show: 90 real seconds give 12:01:30, scaled ones would give 12:02:15.
  engine.time.scale = 1.5;
  engine.Frame(90);
  EXPECT_EQ(DataManager::GetAcutalServerTime(), DateTime(2026, 12, 26, 12, 1, 30));
}

TEST_F(ServerClockTest, KeepsRunningWhenAnAnswerHasNoTime) {
  DataManager::SetServerTime(DateTime(2026, 12, 26));
  DataManager::SetServerTime("soon");
  EXPECT_NE(TakeErrors(), "");
  // No frame has run since the valid answer, so the times are exactly equal.
  EXPECT_EQ(DataManager::GetAcutalServerTime(), DateTime(2026, 12, 26));
}

}  // namespace
}  // namespace velumen
