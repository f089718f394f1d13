#pragma once

namespace velumen {

/// What the story lists ask about the event that is on.
namespace RunningEvent {

bool IsReplay();
/// Also while there is none.
bool HasEnded();

}  // namespace RunningEvent

}  // namespace velumen
