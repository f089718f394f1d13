#pragma once

#include <string>

#include "game/data/player/missions/MissionStagePickInfo.h"

namespace velumen {

// Empty for a number that has no name.

std::string PlaceNameOf(const MissionStagePickInfo& stage);
std::string WeatherNameOf(const MissionStagePickInfo& stage);

}  // namespace velumen
