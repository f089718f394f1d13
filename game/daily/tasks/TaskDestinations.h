#pragma once

#include "game/data/tables/rewards/IraiTable.h"

// Where a task is worked on.
namespace velumen {

bool HasTaskDestination(IraiType type);
/// A tutorial has to come first, and the row says so.
bool IsTaskDestinationLocked(IraiType type);

/// Notes the place within its screen, and has home switch there. False if the player may not go yet, and the
/// task window is to stay.
bool GoToTaskDestination(const IraiTable::Info& task);

}  // namespace velumen
