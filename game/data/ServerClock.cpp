/*
 * Keeps a server time together with the real time at which it was set, and works out the present
 * from the real time gone by since.
 */
#include "game/data/ServerClock.h"

#include "engine/base/Log.h"
#include "engine/device/DeviceTime.h"
#include "game/data/DataManager.h"

namespace velumen::DataManager {
namespace {

double RealTime() { return Engine::Get().time.real; }

struct ServerClock {
  DateTime server_time = DeviceTime();
  double time_ref = RealTime();  ///< when `server_time` was true
  bool is_known = false;
};

}  // namespace

void SetServerTime(std::string_view text) {
  const std::optional<DateTime> time = DateTime::TryParse(text);
  time ? SetServerTime(*time) : log::Error("error set server time");
}

// Both moments are replaced together, or the elapsed time would be counted from the wrong start:
// 12:00:00 set at real second 100 reads 12:01:30 at 190.
void SetServerTime(DateTime time) { Record<ServerClock>() = {time, RealTime(), /*is_known=*/true}; }

DateTime GetAcutalServerTime() {
  const ServerClock& clock = Record<ServerClock>();
  return clock.server_time.AddSeconds(RealTime() - clock.time_ref);
}

bool IsServerTimeKnown() { return Record<ServerClock>().is_known; }

TimeSpan GetTimeDifference(DateTime target) { return target - GetAcutalServerTime(); }

}  // namespace velumen::DataManager
