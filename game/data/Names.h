#pragma once

#include <string>

#include "game/data/KuniType.h"
#include "game/data/MissionRanks.h"

namespace velumen::DataManager {

/// "S+"
std::string GetKyaraRankStr(MissionCharaRank rank);
/// In the player's language; empty if it has none.
std::string GetCountryName(KuniType country);

}  // namespace velumen::DataManager
