#pragma once

#include <optional>

namespace velumen {

/// What the story lists ask about the event that is on.
namespace RunningEvent {

bool IsReplay();
/// Also while there is none.
bool HasEnded();
/// The event points that open this story of the tower, if points do.
std::optional<int> PointsFor(int rovora_story_id);

}  // namespace RunningEvent

}  // namespace velumen
