/*
 * Picks the source of a run's debug switches, copies them into the run, and checks the start
 * numbers set in the debug object.
 */
#include "game/training/model/debug/IkuseiDebug.h"

#include "game/training/model/IkuseiTrace.h"
#include "game/training/model/debug/IkuseiDebugObject.h"
#include "game/training/model/debug/IkuseiDebugWindow.h"

namespace velumen::Ikusei::IkuseiDebug {

namespace {

constexpr int kParts = 4;

// Turns an unset or impossible number into none: with `most` 4, both 0 and 5 give none, while 4
// stays.
std::optional<int> FromOneTo(int most, int number) {
  return number >= 1 && number <= most ? std::optional(number) : std::nullopt;
}

}  // namespace

DebugSwitches Switches() {
  if (!IkuseiUtil::IsDebugOrEditor()) return {};
  if (const auto window = IkuseiDebugWindow::Instance()) return window->Switches();
  const auto object = IkuseiDebugObject::Instance();
  return object ? object->switches : DebugSwitches();
}

void Steer(IkuseiDataManager& run) {
  // The run holds a copy of the switches, so each change has to be copied again. The callback
  // refers to the run and must not fire after its end.
  const auto take_over = [&run] { run.debug = Switches(); };
  take_over();
  if (const auto object = IkuseiDebugObject::Instance()) object->OnWindowChanged.Add(&run, take_over);
}

std::optional<int> StartPartNo() {
  const auto object = IkuseiDebugObject::Instance();
  return object ? FromOneTo(kParts, object->startPartNo) : std::nullopt;
}

std::optional<int> StartTurnNo() {
  const auto object = IkuseiDebugObject::Instance();
  return object ? FromOneTo(kSerialsPerPart, object->startTurnNo) : std::nullopt;
}

}  // namespace velumen::Ikusei::IkuseiDebug
