#pragma once

#include <optional>

namespace velumen::Ikusei {

class IkuseiDataManager;
struct DebugSwitches;

/// What a tester forces in a run: by the `IkuseiDebugWindow` if there is one, or else by what stands in
/// IkuseiDebugObject.xml. In the players' build everything is off.
namespace IkuseiDebug {

DebugSwitches Switches();
/// From now on the run obeys the switches, also when they change.
void Steer(IkuseiDataManager& run);

/// Where the turn engine begins the run, and each part. None if it is not set, or there is no such one.
std::optional<int> StartPartNo();
std::optional<int> StartTurnNo();

}  // namespace IkuseiDebug

}  // namespace velumen::Ikusei
