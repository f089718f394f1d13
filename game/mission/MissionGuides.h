#pragma once

#include "game/data/Ids.h"

namespace velumen {

/// The twins who take turns in leading through the first battle.
inline constexpr MissionCharaId kElderMissionGuide{44}, kYoungerMissionGuide{54};

}  // namespace velumen
