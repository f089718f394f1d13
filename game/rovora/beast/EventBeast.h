#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "game/rovora/tables/RovoraBeastTable.h"

namespace velumen {

class Image;

/// The row of the tower event that is on, and that of its beast. Both throw during any other event.
const RovoraEventDataInfo& TowerEventData();
const RovoraBeastInfo& EventBeast();
/// The item that opens the doors of that tower.
ItemID TowerKey();

/// "beast_16_idle"
std::string BeastFigureFile(BeastId beast);
void ShowBeastFace(const Ref<Image>& image, BeastId beast);

}  // namespace velumen
