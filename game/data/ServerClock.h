#pragma once

#include <string_view>

#include "engine/values/DateTime.h"

/// The server's clock, by which everything in the game opens and ends: the time of the last answer, and the
/// real time gone by since. Until the first answer it runs from the device's time. Main thread only.
namespace velumen::DataManager {

/// A text that is no date is logged and leaves the clock running.
void SetServerTime(std::string_view text);
void SetServerTime(DateTime time);

DateTime GetAcutalServerTime();
/// False until the first answer. The device may stand in another time zone than the server.
bool IsServerTimeKnown();

/// How long it is until then; negative once that has passed.
TimeSpan GetTimeDifference(DateTime target);

}  // namespace velumen::DataManager
