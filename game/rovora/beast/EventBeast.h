#pragma once

#include <string>

#include "game/rovora/tables/RovoraBeastTable.h"

namespace velumen {

/// The row of the tower event that is on, and that of its beast. Both throw during any other event.
const RovoraEventDataInfo& TowerEventData();
const RovoraBeastInfo& EventBeast();

/// "beast_16_idle"
std::string BeastFigureFile(BeastId beast);
/// Its face, in the sheet "minitalk_icon_sheet".
std::string BeastIconName(BeastId beast);

}  // namespace velumen
